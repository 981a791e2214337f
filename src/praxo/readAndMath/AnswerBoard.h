#pragma once

#include "praxo/common/view/RollingArea.h"
#include "praxo/readAndMath/ChoiceItem.h"
#include "praxo/reading/BlankText.h"
#include "runtime/gestures/FingerFollower.h"

namespace praxo::readAndMath {

/// The passage, whose blanks take the words of the list. A press on a word gives it back.
class AnswerBoard : public RollingArea {
public:
    static constexpr int NONE = reading::BlankText::NONE;
    /// After a blank was filled and none is empty, and after one was emptied.
    static inline const QString EX_FINISH = "EX_FINISH";
    static inline const QString EX_NOT_FINISH = "EX_NOT_FINISH";

    /// The words that belong in the blanks of such a passage.
    static QStringList keysOf(const reading::Cells& cells);

    AnswerBoard(const rt::DisplayObject::Ptr& thumb, const rt::DisplayObject::Ptr& track);

    /// A word has left its blank.
    std::function<void(const ChoiceItem::Ptr&)> onBackItem;

    void createTemp(rt::TextureAtlas::Ptr atlas, const reading::Cells& cells);
    const reading::BlankText& passage() const { return *_passage; }
    /// For each blank its key, and its word, which is empty while it has none.
    QStringList rightVec() const;
    QStringList answer() const;

    /// Of the blanks under the word that are not locked, the one nearest to its middle. It glows
    /// until the next call or change.
    int getBlockOnTouch(const ChoiceItem& item);
    void clearGlow() { _passage->highlight(NONE); }
    int getFirstEmptyBlock() const;
    /// A word that it held goes back.
    void fill(int blank, const ChoiceItem::Ptr& item);
    void adjustScrollVer(int blank);

    /// Whether all words are right. Those that are, are marked and locked.
    bool checkRight();
    void showAnswer();
    /// Empties the blanks that are not locked, and tells nobody.
    void resetData();
    void setUnTouch() { _passage->setTouchable(false); }

private:
    bool isLocked(int blank) const { return _words[size_t(blank)] && _words[size_t(blank)]->right; }
    void back(int blank);

    rt::TextureAtlas::Ptr _atlas;
    reading::BlankText::Ptr _passage;
    std::vector<ChoiceItem::Ptr> _words;  // for each blank; null while it is empty
    rt::FingerFollower _finger;
};

}  // namespace praxo::readAndMath
