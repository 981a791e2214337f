#pragma once

#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"
#include "orvel/sceneBehaviors/common/uiComponents/SkeletonView.h"

namespace orvel::cardMatching {

/// A card with a picture, which plays when the card is chosen and is grey while it is wrong.
class ImageCardView : public BaseCardView {
public:
    void setSkeletonMovie(const QString& path);
    /// Among the answers, where a tap plays the picture.
    void setIsPlayAnimation(bool playsOnTap);
    void reset() override;

protected:
    void show(Look look) override;

    bool mTurnsGrey = true;

private:
    SkeletonView::Ptr _picture;
    rt::Lifetime _taps;
};

}  // namespace orvel::cardMatching
