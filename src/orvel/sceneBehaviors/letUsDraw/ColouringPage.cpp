/*
 * Runs what the colouring pages share: the board, the pencil tray, the reset button and the
 * closing reward. Events from the tray give the board its colour or stop it from taking strokes.
 * The page's steps go through proceed(), which keeps the latest in the bookmark for
 * onEnterTransitionDidFinish() to begin anew. The reset button halts the board at once, but tray
 * and board start afresh only after the reset sound.
 */
#include "orvel/sceneBehaviors/letUsDraw/ColouringPage.h"

#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"
#include "orvel/views/SceneCommonUIConst.h"

namespace orvel::letUsDraw {

rt::Texture::Ptr ColouringPage::stemBackground() const {
    return MainArmature::backgroundOf(*mViewAssetsBundlePlugin, question().questionStem->imagePath);
}

plumo::SUSkeletonMovie::Ptr ColouringPage::shine() const {
    return mModuleView->getItem<plumo::SUSkeletonMovie>("shine");
}

void ColouringPage::setUp(ColouringBoard::Ptr board, const QString& colorNames,
                          const QString& inUseItem) {
    _resetButton = addResetButton([this] { onResetButton(); });
    _board = std::move(board);
    mModuleView->addChild(_board);
    addTray(colorNames, inUseItem);
}

void ColouringPage::addTray(const QString& colorNames, const QString& inUseItem) {
    const auto emptySlot = mModuleView->getItem<rt::Image>("emptyBg");
    emptySlot->removeFromParent();
    mModuleView->getItem("pencil")->removeFromParent();
    _tray = makeView<PencilContainer>(colorNames, mModuleView->getItem("pencilContainerBg"),
                                      emptySlot->texture(),
                                      mModuleView->getItem<plumo::SUSkeletonMovie>(inUseItem));
    _tray->on(PencilContainer::PENCIL_PICKED_EVENT, _life,
              [this](rt::Event& event) { _board->setDrawerColor(quint32(event.data.toNumber())); });
    _tray->on(PencilContainer::PENCIL_DROPPED_EVENT, _life, [this] { _board->onPencilDropped(); });
    mModuleView->addChild(_tray);
}

void ColouringPage::onEnter() {
    PageBehavior::onEnter();
    // The board starts on the first entry alone; later ones leave its state for resume().
    if (!std::exchange(_hasBegun, true)) _board->reset();
}

void ColouringPage::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    if (!std::exchange(_wasLeft, false)) return;
    _bookmark.resume();
    _board->resume();
}

void ColouringPage::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _wasLeft = true;
}

// Calls the base's onReset() and not the page's own, which would set _wasLeft although the page
// stays open.
void ColouringPage::onResetButton() {
    // Silences the page and ends the steps of all its views.
    PageBehavior::onReset({});
    _board->halt();
    proceed([this] {
        steps()
            .lockScene()
            .hear(Effect::RESET, PageSteps::WhenCut::GoOn)
            .then([this] { restart(); })
            .run();
    });
}

void ColouringPage::restart() {
    // Cleared first, or coming back to the page would play the reset sound and restart it once
    // more.
    _bookmark.clear();
    _tray->reset();
    onRestart();
    _board->reset();
}

void ColouringPage::proceed(Bookmark::Step step) {
    cancelSteps();
    _bookmark.begin(std::move(step));
}

std::function<void(rt::Steps::Done)> ColouringPage::hidingTray() {
    return [this](const rt::Steps::Done& done) {
        // Listens before hide() is called, so the event can't be missed, and only until a reset,
        // which cuts the waiting step as well.
        _tray->on(PencilContainer::HIDE_COMPLETE_EVENT, untilReset(), [done] { done(); });
        _tray->hide();
    };
}

void ColouringPage::playReward(const rt::DisplayObject::Ptr& locked) {
    proceed([this, locked] {
        steps()
            .lock(locked)
            .await([this](const rt::Steps::Done& done) {
                reward().show(*mModuleView, Reward::Ends::WithMovie, done);
            })
            .then([this] { _bookmark.clear(); })
            .run();
    });
}

}  // namespace orvel::letUsDraw
