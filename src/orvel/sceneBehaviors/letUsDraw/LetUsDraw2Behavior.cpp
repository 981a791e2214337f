/*
 * Turns a grey picture to colour once the board reports that its parts are done. The background
 * lies behind the content twice, grey below and coloured above with an alpha of 0. finish() fades
 * the coloured one in and hides the tray, then cheer() plays a sound and hands over to the reward.
 */
#include "orvel/sceneBehaviors/letUsDraw/LetUsDraw2Behavior.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw2/SkBoneContainer.h"
#include "orvel/views/SceneCommonUIConst.h"
#include "plumo/UIHelper.h"
#include "runtime/display/Filter.h"

namespace orvel::letUsDraw {
namespace {

constexpr QPointF SPEAKER{22, 77};
constexpr double FADE_SECONDS = 0.4;

}  // namespace

ComponentBuilderMap LetUsDraw2Behavior::getComponentBuilderMap() {
    return {{"SoundView", plumo::Factory::builderOf<SoundView>()}};
}

void LetUsDraw2Behavior::onReady() {
    ColouringPage::onReady();
    showModuleView();
    addBackgrounds();
    _speaker = mModuleView->getItem<SoundView>("speaker");
    _speaker->setPosition(SPEAKER);
    const auto board = makeView<SkBoneContainer>(question(), shine(), _speaker);
    setUp(board, question().questionStem->text, "inUsePen");
    // Later children lie on top, so the speaker comes over the board and the tray over both.
    mModuleView->addChild(_speaker);
    mModuleView->addChild(_tray);
    _tray->setObjsToArraw({_resetButton, _speaker});
    board->on(SkBoneContainer::DRAW_COMPLETE_EVENT, _life, [this] { finish(); });
}

void LetUsDraw2Behavior::addBackgrounds() {
    using plumo::UIHelper;
    const rt::Texture::Ptr texture = stemBackground();
    if (!texture) return;
    const auto add = [&] {
        const auto image = std::make_shared<rt::Image>(texture);
        // The larger ratio fills the screen and lets the rest overhang: of 1.2 and 1.5 it takes
        // 1.5.
        image->setScale(std::max(UIHelper::screenWidth / image->width(),
                                 UIHelper::screenHeight / image->height()));
        // Goes in just below the content, so the second image lands above the first.
        mSceneView->addChildAt(image, mSceneView->getChildIndex(mSceneContentView.get()));
        return image;
    };
    add()->setFilter(shellui::greyFilter());
    _coloured = add();
    _coloured->setAlpha(0);
}

void LetUsDraw2Behavior::onRestart() {
    if (_coloured) _coloured->setAlpha(0);
    _speaker->setVisible(true);
}

void LetUsDraw2Behavior::finish() {
    _speaker->setVisible(false);
    proceed([this] {
        steps()
            .startTween(_coloured, FADE_SECONDS, {{"alpha", 1}})
            .await(hidingTray())
            .then([this] { cheer(); })
            .run();
    });
}

void LetUsDraw2Behavior::cheer() {
    // The proceed() below ends the steps under way, maybe with the fade not quite done, so its end
    // value is set here.
    if (_coloured) _coloured->setAlpha(1);
    proceed([this] {
        steps()
            .lock(mModuleView)
            .hear(Effect::FINISHED, PageSteps::WhenCut::GoOn)
            .then([this] { playReward(mModuleView); })
            .run();
    });
}

}  // namespace orvel::letUsDraw
