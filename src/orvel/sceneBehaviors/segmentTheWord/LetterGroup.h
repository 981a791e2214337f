#pragma once

#include "orvel/sceneBehaviors/segmentTheWord/Slots.h"
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/IBox.h"
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/Letter.h"

namespace orvel::segmentTheWord {

/// The letters that make one sound of a word. They move together and keep their gaps.
class LetterGroup {
public:
    using List = std::vector<std::unique_ptr<LetterGroup>>;
    using MakeLetter = std::function<Letter::Ptr(QChar)>;

    /// In their correct slots. Gaps that make no word are dropped, and so are empty components.
    static List of(const QuestionVO& question, const MakeLetter& makeLetter);
    /// Gives them other slots on the question row.
    static void scatter(const List& groups);

    LetterGroup(QuestionComponentVO::Ptr component, const Offsets& offsets,
                const MakeLetter& makeLetter);
    ~LetterGroup();

    const QuestionComponentVO::Ptr component;
    std::vector<Letter::Ptr> letters;
    /// Those that it lies in.
    std::vector<std::shared_ptr<IBox>> boxList;

    /// From its first letter to its last, gaps included.
    int visualLetterCount() const { return _offsets.back() + 1; }
    bool isContinue() const;
    /// In its own slots, or in those of a group that looks and sounds the same.
    bool isRight() const;

    void active() { eachLetter(&Letter::active); }
    void reset() { eachLetter(&Letter::reset); }
    void moToCorrectPos() { eachLetter(&Letter::moToCorrectPos); }
    void highLight() { eachLetter(&Letter::highLight); }
    void removeHighLight() { eachLetter(&Letter::removeHighLight); }

    void wrong();
    void empty();
    void full();

private:
    bool isLike(const LetterGroup& other) const;
    void eachLetter(void (Letter::*call)());

    Offsets _offsets;
    Starts _rightStarts;
};

}  // namespace orvel::segmentTheWord
