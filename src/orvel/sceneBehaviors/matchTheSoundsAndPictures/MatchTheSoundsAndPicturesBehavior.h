/*
 * Matches sounds to pictures through the hooks of the shared matching base, and remembers the
 * tapped picture to stop it in time.
 */
#pragma once

#include "orvel/sceneBehaviors/pointMatching/BaseMatchBehavior.h"

namespace orvel::matchTheSoundsAndPictures {

/// A row of horns above a row of pictures.
class MatchTheSoundsAndPicturesBehavior : public pointMatching::BaseMatchBehavior {
private:
    Places placesFor(int questions) const override;
    pointMatching::RightAnswerBgView::Ptr makeBackings(int questions, QPointF step) override;
    Item::Ptr makeHorn(const QuestionStemVO::Ptr& stem) override;
    Item::Ptr makeBlock(const QuestionStemVO::Ptr& stem) override;
    void onBlockTapped(Item& block, Item& horn) override;
    void onReset(const rt::Value& restoreData) override;

    // Not owned. Null when no picture has been tapped, after a second tap on it, and after a
    // reset.
    Item* _lastTapped = nullptr;
};

}  // namespace orvel::matchTheSoundsAndPictures
