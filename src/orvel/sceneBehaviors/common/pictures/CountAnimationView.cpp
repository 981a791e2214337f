/*
 * Fits a picture into an area, leaves the taps on it to a player and passes on the name of the
 * thing that was counted. The player exists once setImagePath() has found its picture; before
 * that, reset() does nothing.
 */
#include "orvel/sceneBehaviors/common/pictures/CountAnimationView.h"

namespace orvel {

CountAnimationView::CountAnimationView(const QRectF& area) {
    mView->setPosition(area.topLeft());
    mView->setSize(area.width(), area.height());
}

void CountAnimationView::setImagePath(const QString& path) {
    const MainArmature picture = MainArmature::of(*mViewAssetsBundlePlugin, path);
    if (!picture.armature) return;
    picture.showBackgroundOn(*mView);
    mView->addChild(picture.armature->display());
    addChild(mView);

    mPlayer = makePlayer(picture.armature);
    mPlayer->on(CountAnimationPlayer::ANIMATION_START, _life, [this](rt::Event& event) {
        dispatchEventWith(COUNT_ANIMATION_CLICKED, false, event.data.as<rt::Armature>()->name());
    });
}

// Called from setImagePath() and not from the constructor, so a subclass's override takes effect.
CountAnimationPlayer::Ptr CountAnimationView::makePlayer(const rt::Armature::Ptr& main) {
    return std::make_shared<CountAnimationPlayer>(main);
}

void CountAnimationView::reset() {
    if (mPlayer) mPlayer->reset();
}

void CountAnimationView::dispose() {
    // Stops the animations before the base class disposes of the view.
    if (mPlayer) std::exchange(mPlayer, nullptr)->stop();
    PageView::dispose();
}

}  // namespace orvel
