#pragma once

#include "orvel/sceneBehaviors/matching/ConnectionLineBehavior.h"

namespace orvel::matchSentence {

/// Sentences cut in two at a bar: the first halves on the left, the second on the right.
class MatchSentenceBehavior : public matching::ConnectionLineBehavior {
private:
    void onInitChildren() override;
    void updateChildrenLayout() override;
    void resetAllToInitStatus() override;

    rt::TextField::Ptr addHalf(Item::Role role, const QuestionVO::Ptr& question);
    rt::TextField::Ptr addRow(const QuestionVO::Ptr& question);
    bool hasRoomToSpare() const;
    double rowY(size_t row, double height) const;
    void layoutItems();

    std::vector<rt::DisplayObject::Ptr> mAnswerItems;
};

}  // namespace orvel::matchSentence
