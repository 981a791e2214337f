/*
 * Declares a line-matching page that adds a speaker and answer columns to its base.
 */
#pragma once

#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/matching/ConnectionLineBehavior.h"

namespace orvel::listenAndMatch {

/// Two rows of pictures, and a speaker that tells which belong together.
class ListenAndMatchBehavior : public matching::ConnectionLineBehavior {
private:
    void onInitChildren() override;
    void updateChildrenLayout() override;
    void resetAllToInitStatus() override;

    void addSpeaker();
    void addPicture(Item::Role role, const QuestionVO::Ptr& question);
    void addColumn(const QuestionVO::Ptr& question);
    double columnX(size_t column, double width, double marginShare) const;
    void layoutItems();

    Speaker _speaker;
    // One for each question, in question order. Its size serves as the column count for the
    // pictures too, so it must be filled before layout.
    std::vector<rt::DisplayObject::Ptr> mAnswerItems;
};

}  // namespace orvel::listenAndMatch
