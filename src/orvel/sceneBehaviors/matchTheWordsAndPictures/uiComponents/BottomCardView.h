#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/ImageCardView.h"
#include "orvel/sceneBehaviors/matchTheWordsAndPictures/uiComponents/TopCardView.h"

namespace orvel::matchTheWordsAndPictures {

/// A picture of the lower row.
class BottomCardView : public cardMatching::ImageCardView {
public:
    static constexpr double BOTTOM_Y = 280;

    /// Its place among the answers; a picture without a word has none.
    std::optional<int> positionIndex;

    /// Once it has its block.
    void setImagePath(const QString& path) {
        mTurnsGrey = false;
        mBg->setX((MARGIN - mBg->width()) / 2);
        sides[BEFORE].point = getItem<rt::MovieClip>("pointMC");
        sides[BEFORE].point->setY(-TopCardView::POINT_DISTANCE);
        setSkeletonMovie(path);
    }
};

}  // namespace orvel::matchTheWordsAndPictures
