/*
 * Keeps a list, its cover picture and the analytics in step with the player window. prepare()
 * locks the list and sees that the controls are loaded, then play() starts or resumes a video, and
 * the window's events drive the rest. Leaving and failing both end in quitFullScreen(), which
 * unlocks the list and tells the owner. The key kept there decides whether the next play() resumes
 * or begins anew.
 */
#include "shell/video/VideoShow.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/utils/UMAnalyticsRunner.h"

using Window = StageVideoDelegate;

namespace {

void changePage(const QString& from, const QString& to) {
    UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_PAGE_END, from);
    UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_PAGE_BEGIN, to);
}

}  // namespace

// _defaultCover is declared after _options and so is read from the options already moved in,
// before any cover replaces the picture.
VideoShow::VideoShow(VideoPlaySetting& setting, std::shared_ptr<Window> window, Options options)
    : _setting(setting),
      _window(std::move(window)),
      _options(std::move(options)),
      _defaultCover(_options.loadingPic->texture()) {
    _options.loadingPic->setVisible(false);
    _options.loadingPic->setPosition(0, 0);
    shellui::UIHelper::scaleToFitScreen(*_options.loadingPic);
    _window->on(Window::EVENT_INITIALIZE_FAIL, _life, [this] { initFail(); });
    _window->on(Window::EVENT_VIDEO_LOAD_WAITING, _life, [this] { videoLoadWaiting(); });
    _window->on(Window::EVENT_VIDEO_LOAD_COMPLETE, _life, [this] { videoLoadComplete(); });
    _window->on(Window::EVENT_QUIT_FULL_SCREEN, _life, [this] { quitFullScreen(); });
    _window->on(Window::EVENT_VIDEO_ERROR, _life, [this] { videoError(); });
}

VideoShow::~VideoShow() {
    // The window is shared and may live longer than this, so it is shut down here, while the play
    // list is still there.
    _window->destory();
}

void VideoShow::prepare(const std::function<void()>& onReady) {
    _lock = rt::TouchLock(_options.list);
    Panels::playClick();
    // With the controls loaded, the callback runs before prepare() returns.
    if (_window->uiLoaded()) return onReady();
    Panels::showWaiting();
    // Drops the callback of an earlier call, so that only the latest one runs. After a failed load
    // uiLoaded() stays false, and the next call loads again.
    _preparing.restart();
    _window->on(Window::EVENT_INITIALIZE_COMPLETE, _preparing, onReady);
    _window->loadUI(VideoControlsUrl);
}

void VideoShow::initFail() {
    Panels::closeWaiting();
    Panels::tell(PLAYER_ERROR, _options.panel);
    _lock.release();
}

void VideoShow::play(const QString& key) {
    changePage(_options.listPage, _options.playPage);
    // An unknown key gives -1, for which the window finds no address and reports an error.
    _setting.curtPlayIndex = int(_setting.keyList.indexOf(key));
    // The kept key is used up whatever comes next. Only the same video resumes; for another one
    // the paused video is closed and the new one starts from its beginning.
    if (std::exchange(_leftKey, {}) == key) return _window->resumePlay();
    _window->closeVideo();
    _window->playVideo();
}

void VideoShow::closeVideo() {
    _leftKey.clear();
    _window->closeVideo();
}

void VideoShow::videoLoadWaiting() {
    const auto& store = KidoraFacade::getInstance().proxy<LoadProxy>()->assetManager();
    const QString key = _setting.getCurtPlayVideo();
    const QString& group = AssetsConstant::GROUP_MV_COVER;
    const bool hasCover = store->isAvailable(key, group);
    // The default has to be set again, or a video without a cover would show the cover of the one
    // before.
    _options.loadingPic->setTexture(hasCover ? store->getTexture(key, group) : _defaultCover);
    _options.loadingPic->setVisible(true);
}

void VideoShow::videoLoadComplete() {
    const auto database = KidoraFacade::getInstance().proxy<DBProxy>();
    // Without a current user nothing is stored, but the cover still goes.
    if (const User::Ptr user = database->currentUser()) {
        const QString key = _setting.getCurtPlayVideo();
        user->setLastMvInfo(QString::number(_options.courseOf(key)), key);
        database->updateUser(user, false);
    }
    // Whether the cover is visible also tells quitFullScreen() if the window is between two
    // videos.
    _options.loadingPic->setVisible(false);
    Panels::closeWaiting();
}

void VideoShow::quitFullScreen() {
    // Between two videos, the one that is open is not the current one any more.
    const bool canGoOn = _window->isPause() && !_options.loadingPic->visible();
    // Null makes the next play() begin anew, even for the same key.
    _leftKey = canGoOn ? _setting.getCurtPlayVideo() : QString();
    _options.loadingPic->setVisible(false);
    changePage(_options.playPage, _options.listPage);
    _lock.release();
    // Comes last, so that the owner finds the list unlocked and the kept key settled.
    _options.onQuit();
}

void VideoShow::videoError() {
    // Read before quitFullScreen(), whose callback may let the owner change the play list.
    const QString key = _setting.getCurtPlayVideo();
    // From now on the window passes over this video when it looks for a neighbour.
    _setting.downloadedMap[key] = false;
    KidoraFacade::getInstance().proxy<LocalStorageProxy>()->mvDelegate().updateMvState(
        _options.courseOf(key), key, false, MvStorageDelegate::HASH_OUTDATE);
    quitFullScreen();
    // The waiting sign from prepare() may still be up, since videoLoadComplete() does not come for
    // a video that fails to start.
    Panels::closeWaiting();
    Panels::tell(VIDEO_ERROR, _options.panel);
}
