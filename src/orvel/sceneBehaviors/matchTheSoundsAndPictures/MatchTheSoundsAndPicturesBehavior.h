#pragma once

#include "orvel/sceneBehaviors/pointMatching/BaseMatchBehavior.h"

namespace orvel::matchTheSoundsAndPictures {

/// A row of horns above a row of pictures.
class MatchTheSoundsAndPicturesBehavior : public pointMatching::BaseMatchBehavior {
public:
    MatchTheSoundsAndPicturesBehavior() : BaseMatchBehavior(Qt::Horizontal) {}

private:
    Places placesFor(int questions) const override;
    Item::Ptr makeBlock(const QuestionStemVO::Ptr& stem) override;
    void onBlockTapped(Item& block, Item& horn) override;
    void onReset(const rt::Value& restoreData) override;

    Item* _lastTapped = nullptr;
};

}  // namespace orvel::matchTheSoundsAndPictures
