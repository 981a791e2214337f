#pragma once

#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/QuestionWordsContainer.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::unscrambleTheWord {

/// The scrambled letters of a text and the boxes for them, between which the pupil taps and drags
/// the blocks. Its page gives the rows their y.
class LetterBoard : public PageView {
public:
    using Ptr = std::shared_ptr<LetterBoard>;

    /// A block has been put down; bubbles.
    static inline const QString FILL_DONE = "FILL_DONE";

    struct Sizes {
        int block, wordGap;
        /// Of the answer row; a wider one asks for a smaller scale.
        double widthLimit;
    };

    /// Once, after init().
    void build(const QString& text, bool isWordApart, const Sizes& sizes);
    WordsContainer& questionRow() const { return *_questionRow; }
    WordsContainer& answerRow() const { return *_answerRow; }
    double scaleFactor() const { return _scaleFactor; }
    /// Scales the rows and centres each on the page.
    void scaleRows(double scale);

    /// False leaves a finger alone.
    std::function<bool()> mayGrab;
    bool isHeld() const { return _finger.held() != nullptr; }
    /// A held block goes back to where it was taken.
    void letGo();
    bool isFull() const { return _answerRow->isFull(); }

    /// Of a full board: locks the right letters, marks the wrong ones, and answers whether there
    /// are none.
    bool doCheck();
    /// The wrong letters of the last check blink with this, and go home with that.
    void showAndHideBlocks(bool isShown);
    void resetByCheck();
    void doReset();

private:
    using Grip = rt::FingerFollower::Grip;

    void followFinger();
    void pickUp(const CharBlockView::Ptr& block);
    bool comesFromAnswer(const CharBlockView& block) const;
    CharBoxView* targetOf(const CharBlockView& block) const;
    void highlight(CharBoxView* box);
    void onTap(const CharBlockView::Ptr& block);
    void putDown(const CharBlockView::Ptr& block, CharBoxView* target);

    QuestionWordsContainer::Ptr _questionRow;
    AnswerWordsContainer::Ptr _answerRow;
    QString _reference;
    double _scaleFactor = 1;
    std::vector<CharBlockView::Ptr> _wrongBlocks;
    CharBoxView* _highlighted = nullptr;
    rt::FingerFollower _finger;
};

}  // namespace orvel::unscrambleTheWord
