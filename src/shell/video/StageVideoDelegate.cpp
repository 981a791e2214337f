/*
 * Runs the player window as a chain of player events and short delays. playVideo() starts a
 * stream, its first picture leads through videoStart() to the opened window, and its end or a
 * switch button leads through playAfterWaiting() to the next playVideo(). Timers and listeners
 * hang on lifetimes, and restarting one drops what was bound to it; _pending holds the delays that
 * start or leave a video. The play list is shared with the owner, and its index moves on while the
 * old stream is still open.
 */
#include "shell/video/StageVideoDelegate.h"

#include "runtime/app/Application.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/display/LastTap.h"
#include "runtime/display/Steps.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/KidoraFacade.h"

namespace {

// ms
constexpr qint64 startDelay = 200;
constexpr qint64 switchDelay = 400;
constexpr qint64 backKeyDelay = 200;
constexpr qint64 lockTime = 1000;
constexpr qint64 controlsTime = 2500;

constexpr double fadeSeconds = 1.5;

enum PlayFrame { Paused = 1, Playing = 2 };
enum CycleFrame { RepeatOne = 1, PlayAll = 2 };
enum SwitchFrame { HasOthers = 1, Alone = 2 };

}  // namespace

// The player keeps a reference to the surface, which is therefore declared first: it is built
// before the player and destroyed after it.
StageVideoDelegate::StageVideoDelegate(VideoPlaySetting& setting)
    : _setting(setting), _video(std::make_shared<StageVideoPlayer>(_surface)) {
    _video->on(StageVideoPlayer::PLAY_START, _life, [this] { videoStart(); });
    _video->on(StageVideoPlayer::PLAY_COMPLETE, _life, [this] {
        // The end may have been on its way as the pupil paused, left or went on.
        if (!_isPause && !_isReplaced) playComplete();
    });
    _video->on(StageVideoPlayer::VIDEO_DELETED, _life, [this] { videoPlayFail(); });
    _surface.onTap = [this] { showController(); };
}

// Loading and player events end first, so that neither calls back during the closing. The controls
// go last because closeVideoWindow() still has to take their view off the layer.
void StageVideoDelegate::destory() {
    _loading.end();
    _life.end();
    closeVideo();
    closeVideoWindow();
    _controls.reset();
}

// ---- The controls

void StageVideoDelegate::loadUI(const QString& url) {
    if (url.isEmpty()) throw rt::ArgumentError("the controls of a video need an address");
    // Drops the callback of an earlier load, so that only the latest one sets the controls.
    _loading.restart();
    ControlsMovie::load(url, AssetsConstant::GROUP_COMMON,
                        _loading.bind([this](const auto& controls) { loadComplete(controls); }));
}

// A failed load sets the controls to null, so uiLoaded() is false and loadUI() can be tried again.
void StageVideoDelegate::loadComplete(const ControlsMovie::Ptr& controls) {
    _controls = controls;
    if (controls) {
        controls->onTap("btnPlay", [this] { pauseVideo(); });
        controls->onTap("btnCycle", [this] { playModeChange(); });
        controls->onTap("btnPre", [this] { switchVideo(-1); });
        controls->onTap("btnNext", [this] { switchVideo(1); });
        controls->onTap("btnFull", [this] { quitFullScreen(); });
        hideController();
        initView();
    }
    dispatchEventWith(controls ? EVENT_INITIALIZE_COMPLETE : EVENT_INITIALIZE_FAIL);
}

void StageVideoDelegate::initView() {
    // The controls may arrive before or after the window opens. Both paths call this, and it acts
    // once the two are there.
    if (!_controls || !_surface.showsVideo()) return;
    hideController();
    KidoraFacade::getInstance().shellSprite()->addChild(_controls->view());
    setBtnPlay();
    setBtnCycle();
    setSwitchBtn();
}

void StageVideoDelegate::setBtnPlay() {
    if (_controls) _controls->setFrame("btnPlay", _isPause ? Paused : Playing);
}

void StageVideoDelegate::setBtnCycle() {
    _controls->setFrame("btnCycle", _setting.isPlayAll ? PlayAll : RepeatOne);
}

void StageVideoDelegate::setSwitchBtn() {
    // If the search forwards finds no other downloaded video, the search backwards finds none
    // either, so one look serves both buttons.
    const int frame = neighbour(1) == _setting.curtPlayIndex ? Alone : HasOthers;
    _controls->setFrame("btnPre", frame);
    _controls->setFrame("btnNext", frame);
}

void StageVideoDelegate::showController() {
    rt::LastTap::current().changeMeaning();
    if (!_controls || _inputLock.isHeld()) return;
    // A second tap hides the controls again. They are not shown over the app either.
    if (showsController() || !_surface.showsVideo()) return hideController();
    const rt::Sprite::Ptr& view = _controls->view();
    view->setVisible(true);
    view->setAlpha(0);
    // The fade and the countdown start together: of the 2.5 seconds, 1.5 go into the fade and
    // about one is left at full strength.
    rt::Steps(_fade).tween(view, fadeSeconds, {{"alpha", 1}}).run();
    hideControllerLater();
}

void StageVideoDelegate::showForMoreTime() {
    if (showsController()) hideControllerLater();
}

void StageVideoDelegate::hideControllerLater() {
    // The earlier countdown must go, or it would hide the controls too soon after a button was
    // used.
    _countdown.restart();
    rt::clock().after(controlsTime, _countdown, [this] { hideController(); });
}

void StageVideoDelegate::hideController() {
    _countdown.restart();
    _fade.restart();
    if (_controls) _controls->view()->setVisible(false);
}

void StageVideoDelegate::lockByDelayTime() {
    // An earlier timer would release the new lock before its time. The lock of 1000 ms outlasts
    // the 400 ms before the next video is started.
    _lockTime.restart();
    _inputLock = rt::TouchLock(_controls->view());
    rt::clock().after(lockTime, _lockTime, [this] { _inputLock.release(); });
}

// ---- One video

void StageVideoDelegate::playVideo() {
    // From here on the end of a video counts again; playAfterWaiting() had it ignored for the old
    // one.
    _isReplaced = false;
    const QString url = _setting.getCurtPlayVideoUrl();
    // The address is also empty when the index lies outside the list, for instance -1 for an
    // unknown key.
    if (url.isEmpty()) return videoPlayFail();
    _video->play(url);
}

void StageVideoDelegate::videoStart() {
    addNativeEventListener();
    _isPause = false;
    // Leaving the app before the first picture may have gone unheard, as the listeners are only
    // added above. The pause flag has to be cleared before this, because handleDeactivate() pauses
    // only what does not count as paused.
    const bool hasLeftMeanwhile = !rt::application().isActive();
    if (hasLeftMeanwhile) handleDeactivate();
    // The delay belongs to _pending, so closing the window or going on to another video in the
    // meantime keeps the window from opening.
    rt::clock().after(startDelay, _pending, [this] {
        dispatchEventWith(EVENT_VIDEO_LOAD_COMPLETE);
        _surface.setGpuLayerMode(false);
        initView();
    });
}

void StageVideoDelegate::videoPlayFail() {
    closeVideo();
    // closeVideo() leaves this flag alone. It must be false before the event goes out, or
    // VideoShow would remember the broken video as one to go on with.
    _isPause = false;
    closeVideoWindow();
    dispatchEventWith(EVENT_VIDEO_ERROR);
}

void StageVideoDelegate::pauseVideo() {
    rt::LastTap::current().changeMeaning();
    if (_isPause)
        _video->resume();
    else
        _video->pause();
    _isPause = !_isPause;
    setBtnPlay();
    showForMoreTime();
}

void StageVideoDelegate::quitFullScreen() {
    // The video is paused at most once, and the flag left at true is what lets resumePlay() go on
    // later. Listeners are told last, when the app already shows again.
    if (!std::exchange(_isPause, true)) _video->pause();
    closeVideoWindow();
    dispatchEventWith(EVENT_QUIT_FULL_SCREEN);
}

void StageVideoDelegate::resumePlay() {
    // Does nothing unless the video counts as paused. The surface has to show before initView(),
    // which otherwise returns at once, and the listeners are added anew because closeVideoWindow()
    // ended them.
    if (!std::exchange(_isPause, false)) return;
    _surface.setGpuLayerMode(false);
    initView();
    _video->resume();
    addNativeEventListener();
}

void StageVideoDelegate::closeVideo() {
    _video->closeVideo();
}

void StageVideoDelegate::closeVideoWindow() {
    // Also cancels a next video that is still waiting to start.
    _pending.restart();
    _notices.restart();
    hideController();
    _surface.setGpuLayerMode(true);
    if (_controls) _controls->view()->removeFromParent();
}

// ---- From one to the next

void StageVideoDelegate::playModeChange() {
    rt::LastTap::current().changeMeaning();
    _setting.isPlayAll = !_setting.isPlayAll;
    setBtnCycle();
    showForMoreTime();
}

int StageVideoDelegate::neighbour(int direction) const {
    const int count = int(_setting.urlList.size());
    for (int distance = 1; distance < count; ++distance) {
        // Adding the count keeps the index from going below 0: with 5 videos, from index 0
        // backwards, (0 - 1 + 5) % 5 is 4. The loop stops short of a full round, so the current
        // index comes back when no other video is downloaded.
        const int index = (_setting.curtPlayIndex + direction * distance + count) % count;
        if (_setting.checkDownloaded(_setting.keyList.value(index))) return index;
    }
    return _setting.curtPlayIndex;
}

void StageVideoDelegate::switchVideo(int direction) {
    const int index = neighbour(direction);
    if (index == _setting.curtPlayIndex) return hideController();
    // The index moves before the waiting is announced, since VideoShow looks up the cover of the
    // current video at that moment.
    _setting.curtPlayIndex = index;
    lockByDelayTime();
    playAfterWaiting();
}

void StageVideoDelegate::playComplete() {
    // With a single downloaded video the index stays, and the same video begins again, just as it
    // does when isPlayAll is off.
    if (_setting.isPlayAll) _setting.curtPlayIndex = neighbour(1);
    playAfterWaiting();
}

void StageVideoDelegate::playAfterWaiting() {
    // Until playVideo() clears this, a late end of the old video cannot move the list on a second
    // time.
    _isReplaced = true;
    _pending.restart();
    showWaiting();
    rt::clock().after(switchDelay, _pending, [this] {
        closeVideo();
        _isPause = false;
        playVideo();
    });
}

void StageVideoDelegate::showWaiting() {
    dispatchEventWith(EVENT_VIDEO_LOAD_WAITING);
    _surface.setGpuLayerMode(true);
    hideController();
    // The stream rests while the app shows, but _isPause keeps its value.
    if (!_isPause) _video->pause();
}

// ---- The app around it

void StageVideoDelegate::addNativeEventListener() {
    // videoStart() runs for each video while the listeners of the last one may still be there;
    // without the restart each notice would arrive twice.
    _notices.restart();
    VideoSurface::listenToApplication(_notices, {.deactivate = [this] { handleDeactivate(); },
                                                 .activate = [this] { handleActivate(); },
                                                 .backKey = [this] { handleBackKey(); }});
}

void StageVideoDelegate::handleDeactivate() {
    // Nothing resumes the video when the app comes back: it stays paused until the pupil plays it.
    if (!std::exchange(_isPause, true)) _video->pause();
}

void StageVideoDelegate::handleActivate() {
    if (!_isPause) return;
    setBtnPlay();
    showController();
}

void StageVideoDelegate::handleBackKey() {
    // With the listeners gone, a second press during the delay cannot ask to leave again.
    _notices.restart();
    // Its end would lead on to the next one.
    handleDeactivate();
    rt::clock().after(backKeyDelay, _pending, [this] { quitFullScreen(); });
}
