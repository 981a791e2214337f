#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/pictures/CountAnimationPlayer.h"
#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"

namespace orvel {

/// A picture with things to count.
class CountAnimationView : public PageView {
public:
    /// A thing was counted; the data is the name of its armature.
    static inline const QString COUNT_ANIMATION_CLICKED = "COUNT_ANIMATION_CLICKED";

    explicit CountAnimationView(const QRectF& area);

    /// Once, when it is initialised. The area stays empty when the picture is not loaded.
    void setImagePath(const QString& path);
    virtual void reset();

    void dispose() override;

protected:
    virtual CountAnimationPlayer::Ptr makePlayer(const rt::Armature::Ptr& main);

private:
    const BackgroundSprite::Ptr mView = std::make_shared<BackgroundSprite>();
    CountAnimationPlayer::Ptr mPlayer;
};

}  // namespace orvel
