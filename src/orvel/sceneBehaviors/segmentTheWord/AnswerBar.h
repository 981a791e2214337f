#pragma once

#include "orvel/sceneBehaviors/segmentTheWord/LetterGroup.h"
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/AnswerBox.h"
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/TipLetter.h"

namespace orvel::segmentTheWord {

/// Where a group would land.
struct DragTestVo {
    /// All its slots are in the row and agree with the tips; and all are free too.
    bool canForcePut = false, canDirectPut = false;
    /// In the order of its letters, up to the first that is refused.
    std::vector<int> putIndices{};
    /// Those that it would push out.
    std::vector<LetterGroup*> shouldReplaceGroup{};
};

/// The row of boxes, one for each letter, and what lies in them.
class AnswerBar : public PageView {
public:
    /// Lays out empty boxes for these groups.
    void reset(const LetterGroup::List& groups, double scale, double gap, double totalWidth);
    std::vector<double> getDesignX() const;

    /// For a held letter that would go into the box at a point of the stage. The boxes that its
    /// group would take light up until clearAllRelate() or the next test.
    DragTestVo testAllRelate(QPointF global, const Letter& activeLetter);
    void clearAllRelate();
    /// The leftmost free place; empty when there is none.
    std::vector<int> tryGetBestIndex(const LetterGroup& group) const;

    /// The letters fly there.
    void putToAnswer(LetterGroup& group, const std::vector<int>& putIndices);
    /// The letters stay where they are.
    void clearGroup(LetterGroup& group);

    bool isFinish() const;
    std::vector<LetterGroup*> getWrongBox() const;
    /// From now on the box of a key letter takes no other.
    void showTip();

private:
    struct Slot {
        AnswerBox::Ptr box{};
        TipLetter::Ptr tip{};
        Letter* held = nullptr;
    };

    static constexpr double ITEM_WIDTH = Letter::SIZE - 10;

    void addSlot(const Letter& letter, double x, double scale);
    DragTestVo test(const LetterGroup& group, int start) const;

    std::vector<Slot> _slots;
};

}  // namespace orvel::segmentTheWord
