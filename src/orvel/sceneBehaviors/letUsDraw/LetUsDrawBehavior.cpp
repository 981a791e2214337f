/*
 * Joins the board of cards to the tray. The board's events tell the tray when the pencil may be
 * seen, and its last one hides the tray and then brings the reward.
 */
#include "orvel/sceneBehaviors/letUsDraw/LetUsDrawBehavior.h"

#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkMovieContainer.h"

namespace orvel::letUsDraw {

void LetUsDrawBehavior::onReady() {
    ColouringPage::onReady();
    showModuleView();
    if (const rt::Texture::Ptr background = stemBackground()) {
        mSceneContentView->setBackgroundTexture(background);
        mSceneContentView->setBackgroundVisible(true);
    }
    // The item leaves the module view, as only its texture is needed.
    const auto takeTexture = [this](const QString& name) {
        const auto item = mModuleView->getItem<rt::Image>(name);
        item->removeFromParent();
        return item->texture();
    };
    const SkShowItem::Grounds grounds{takeTexture("itemBg"), takeTexture("itemBg2")};
    const auto board =
        makeView<SkMovieContainer>(question(), grounds, mModuleView->getItem("bBoard"), shine());
    setUp(board, question().questionStem->text, "inUsePen");

    // A copy, so adding the reset button leaves the board's own list alone.
    std::vector<rt::DisplayObject::Ptr> buttons = board->showItems();
    buttons.push_back(_resetButton);
    _tray->setObjsToArraw(buttons);
    _tray->setRectToShowPencil(board->rectToShowPencil());
    board->on(SkMovieContainer::SHOW_PENCIL_EVENT, _life, [this] { _tray->setShowPencil(true); });
    board->on(SkMovieContainer::HIDE_PENCIL_EVENT, _life, [this] { _tray->setShowPencil(false); });
    board->on(SkMovieContainer::DRAW_END_EVENT, _life, [this] { finish(); });
}

// playReward() replaces this step in the bookmark, so coming back during the reward doesn't hide
// the tray a second time.
void LetUsDrawBehavior::finish() {
    proceed(
        [this] { steps().await(hidingTray()).then([this] { playReward(mModuleView); }).run(); });
}

}  // namespace orvel::letUsDraw
