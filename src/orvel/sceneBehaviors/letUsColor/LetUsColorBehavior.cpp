/*
 * Sets up the colouring page: it builds the brush and palettes, gives the palette container the
 * questions and the picture, and leaves the colouring itself to that container. The container gets
 * its questions in onReady, but its brush handler is called only when the page transition has
 * finished.
 */
#include "orvel/sceneBehaviors/letUsColor/LetUsColorBehavior.h"

#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"

namespace orvel::letUsColor {

ComponentBuilderMap LetUsColorBehavior::getComponentBuilderMap() {
    const plumo::Builder palette = CustomPlumoViewFactory<LetsColorPaletteView>(mEntity);
    return {{"brushView", CustomPlumoViewFactory<LetsColorBrush>(mEntity)},
            {"paletteView1", palette},
            {"paletteView2", palette},
            {"paletteView3", palette},
            {"paintSprite", CustomPlumoViewFactory<LetsColorPaletteContainer>(mEntity)}};
}

void LetUsColorBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    mPaletteContainer = mModuleView->getItem<LetsColorPaletteContainer>("paintSprite_1");
    mPaletteContainer->mQuestions = exercise().questions;
    mPaletteContainer->setTouchable(false);
    mModuleView->addChild(adopted(mPaletteContainer));
    // Only the first question supplies a picture.
    if (!exercise().questions.empty())
        addPicture(exercise().questions.front()->questionStem->imagePath);
}

void LetUsColorBehavior::addPicture(const QString& path) {
    const MainArmature picture = MainArmature::of(*mViewAssetsBundlePlugin, path);
    // Without an armature the page opens with no picture, and the container gets no skeleton
    // player.
    if (!picture.armature) return;
    mPaletteContainer->setQuestionSkeletonPlayer(
        std::make_unique<LCQuestionSkeletonAnimation>(picture.armature));
    picture.showBackgroundOn(*mSceneContentView);
    // Index 0 puts the picture beneath the other children of the content view.
    mSceneContentView->addChildAt(picture.armature->display(), 0);
}

void LetUsColorBehavior::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    mPaletteContainer->onBrushClickHandler();
}

}  // namespace orvel::letUsColor
