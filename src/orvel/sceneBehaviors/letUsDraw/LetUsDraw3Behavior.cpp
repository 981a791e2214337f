/*
 * Joins the board to the tray: the tray hides when all is drawn, and the reward waits until the
 * board's closing sound has ended.
 */
#include "orvel/sceneBehaviors/letUsDraw/LetUsDraw3Behavior.h"

#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw3/SkDrawContainer.h"

namespace orvel::letUsDraw {

void LetUsDraw3Behavior::onReady() {
    ColouringPage::onReady();
    showModuleView();
    const auto board = makeView<SkDrawContainer>(
        mModuleView->getItem("upBg"), mModuleView->getItem("downBg"), shine(), question());
    // No colour names are given, so each pencil gets its slot's usual colour.
    setUp(board, {}, "inUsePencil");
    _tray->setObjsToArraw({_resetButton});
    _tray->setRectToShowPencil(board->getRectToShowDraw());
    board->on(SkDrawContainer::ON_DRAW_ALL_COMPLETE, _life, [this] { _tray->hide(); });
    board->on(SkDrawContainer::ON_PLAY_COMPLETE_SOUND_END, _life,
              [this] { playReward(mSceneView); });
}

}  // namespace orvel::letUsDraw
