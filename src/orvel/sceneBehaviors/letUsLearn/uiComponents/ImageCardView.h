/*
 * Puts a thumbnail of a card's picture on the small square form of the list card, leaving choice
 * and touches to CardView.
 */
#pragma once

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/letUsLearn/CardVO.h"
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/CardView.h"

namespace orvel::letUsLearn {

class ImageCardView : public CardView {
public:
    ImageCardView() : CardView(SIZE) {}

    /// Once, when it is initialised. The thumbnail never moves.
    void setCardVO(const CardVO& card) {
        const auto thumbnail = movieOf(card.imagePath);
        // Without a picture the card stays blank, but keeps its place in the column and can still
        // be chosen.
        if (!thumbnail) return;
        // It lies above the white ground, which has to receive the touches.
        thumbnail->setTouchable(false);
        stretchInto(*thumbnail, THUMBNAIL);
        addChild(thumbnail);
    }

private:
    static constexpr QSizeF SIZE{80, 80};
    static constexpr QRectF THUMBNAIL{5, 5, 71, 71};
};

}  // namespace orvel::letUsLearn
