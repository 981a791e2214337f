/*
 * Shows the video of a work in a pop-up with its own controls and a share code, then tells its
 * opener how the pupil left. Showing goes in steps, each begun by the callback of the one before:
 * background, controls, then Parts with the player, and at last the source, which is the given url
 * or a stored copy. The player reports through events, and the buttons lead to play, pause and
 * leave. Callbacks bound to _entry use _parts unchecked, so dropParts restarts _entry before it
 * frees Parts.
 */
#include "shell/library/LibraryStageVideoMdt.h"

#include "clientlib/mobile/MobileNativeInfo.h"
#include "runtime/app/Application.h"
#include "runtime/base/Clock.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/core/model/packages/LibraryVideoStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/library/LibraryMdt.h"
#include "shell/library/LibraryStageVideoPlayer.h"
#include "shell/library/WorkVideoView.h"
#include "shell/lists/Panels.h"

using rt::Value;
using Player = LibraryStageVideoPlayer;
using Stay = WorkVideoView::Stay;

namespace {

const QString MSG_BUFFERING = "视频缓冲中...";
const QString MSG_NO_FILE = "视频文件未找到！";
const QString MSG_ERROR = "视频播放出错了！";

constexpr qint64 showDelay = 300;  // ms
constexpr double secondsRepeated = 1;

}  // namespace

struct LibraryStageVideoMdt::Parts {
    Parts(const ControlsMovie::Ptr& controls, const QString& shareCode)
        : view(controls, shareCode), player(std::make_shared<Player>(surface)) {}
    // The player keeps a reference to the surface, so the surface is declared first and destroyed
    // last. destroy detaches the video while the surface still exists, even if the player pointer
    // is shared elsewhere.
    ~Parts() { player->destroy(); }

    VideoSurface surface;
    WorkVideoView view;
    std::shared_ptr<Player> player;
    RemoteResRequest::Ptr download;
    /// Since she last pressed play.
    bool hasSoughtBack = false;
    // Holds the delayed clearing of the message, so that an error can cancel it.
    rt::Lifetime showing;
};

LibraryStageVideoMdt::LibraryStageVideoMdt()
    : UIBaseMdt(NAME,
                {.isPopup = true,
                 .isPermanentLifecycle = false,
                 .fullScreenLoading = false,
                 .backgournd = BackgroundDef::BG_EXERCISE},
                {}, {}, NAME) {}

LibraryStageVideoMdt::~LibraryStageVideoMdt() = default;

void LibraryStageVideoMdt::showComponent() {
    dropParts();
    setBackground(_cfg.backgournd, Value::callback(_entry.bind([this] { loadUi(); })), true);
}

void LibraryStageVideoMdt::loadUi() {
    Panels::showWaiting();
    ControlsMovie::load(ControlsMovie::urlOf("libraryVideoUI"), NAME,
                        _entry.bind([this](const auto& controls) { loadUiComplete(controls); }));
}

void LibraryStageVideoMdt::loadUiComplete(const ControlsMovie::Ptr& controls) {
    Panels::closeWaiting();
    // _parts is still null here, which leave and dropParts allow.
    if (!controls) return leave(Exit::Close);
    _parts = std::make_unique<Parts>(controls, _payload["qrCode"].text());
    listenToPlayer();
    listenToPupil();
    _parts->view.setTextMsg(MSG_BUFFERING);
    _parts->view.showPlaying(true);
    // Comes last, because a stored video can start at once, and the listeners and the buffering
    // text must be in place by then.
    chooseSource();
}

void LibraryStageVideoMdt::listenToPlayer() {
    Player& player = *_parts->player;
    player.on(Player::EVENT_VIDEO_READY, _entry, [this] {
        // The buffering text stays for 300 ms after the ready event.
        rt::clock().after(showDelay, _parts->showing, [this] {
            _parts->surface.setGpuLayerMode(false);
            _parts->view.setTextMsg({});
        });
    });
    for (const auto& [type, text] : {std::pair(Player::EVENT_VIDEO_ERROR, MSG_ERROR),
                                     std::pair(Player::EVENT_VIDEO_NOT_FOUND, MSG_NO_FILE)})
        player.on(type, _entry, [this, text = text] {
            // Cancels a clearing that is still due and would wipe out the error text.
            _parts->showing.restart();
            _parts->view.setTextMsg(text);
        });
    player.on(Player::EVENT_VIDEO_COMPLETE, _entry, [this] {
        _parts->view.showPlaying(false);
        _parts->view.showController(Stay::ForGood);
    });
}

void LibraryStageVideoMdt::listenToPupil() {
    WorkVideoView& view = _parts->view;
    view.onTap("btnLibPlay", [this] { play(); });
    view.onTap("btnLibPause", [this, &view] {
        pause();
        view.showController(Stay::ForAWhile);
    });
    view.onTap("btnLibClose", [this] { leave(Exit::Close); });
    view.onTap("btnLibChange", [this] { leave(Exit::Change); });
    view.onTap("btnLibShare", [this, &view] {
        pause();
        view.showShare();
    });
    // Closing the share card starts the video even if it was paused before sharing.
    view.onShareClosed = [this] { play(); };
    VideoSurface::listenToApplication(_entry, {.deactivate = [this] { pause(); },
                                               .activate = [this] { handleActivate(); },
                                               .backKey = [this] { leave(Exit::BackKey); }});
}

void LibraryStageVideoMdt::chooseSource() {
    const QString url = _payload["videoUrl"].text();
    // Only a rebus with a url goes through the store; any other video plays straight from its url.
    if (_payload["module"].text() != LibraryBook::MODULE_REBUS || url.isEmpty())
        return realPlay(url);
    LibraryVideoStorageDelegate& videos =
        facade().proxy<LocalStorageProxy>()->libraryVideoDelegate();
    // Joins the error listener from listenToPlayer: that one shows the text, this one makes the
    // store forget the video that failed.
    _parts->player->on(Player::EVENT_VIDEO_ERROR, _entry,
                       [&videos, url] { videos.forgetVideo(url); });
    const QString stored = videos.getVideoLocalPath(url);
    const int state = videos.checkDownloadState(LibraryBook::COURSE_ID, url);
    if (state == LocalStorageProxy::DL_STATE_OK || state == LocalStorageProxy::DL_STATE_NEW)
        return realPlay(stored);
    // The path was worked out before loading, so the end of the download can play from it. Until
    // then the buffering text stays.
    _parts->download =
        videos.loadVideo(url, _entry.bind([this, stored](qint64) { realPlay(stored); }), {},
                         _entry.bind([this](const auto&) { _parts->view.setTextMsg(MSG_ERROR); }));
}

void LibraryStageVideoMdt::realPlay(const QString& url) {
    _parts->player->setVideoSource(url);
    // A download may end while the app is in the background.
    if (rt::application().isActive()) _parts->player->play();
    // Asks the player, because in the background nothing was started. handleActivate does not
    // start it either, so the pupil then has to press play.
    _parts->view.showPlaying(_parts->player->isPlaying());
    MobileNativeInfo::systemIdleModeKeepWake();
}

void LibraryStageVideoMdt::play() {
    _parts->hasSoughtBack = false;
    _parts->player->play();
    _parts->view.showPlaying(true);
    _parts->view.showController(Stay::ForAWhile);
}

void LibraryStageVideoMdt::pause() {
    _parts->player->pause();
    _parts->view.showPlaying(false);
}

// Steps back one second on the return to the app: 12.5 becomes 11.5, and 0.4 becomes 0 through the
// clamp in seek. hasSoughtBack allows this once until the next play, so switching to and fro does
// not walk back through the video. It stays paused, with the controls open.
void LibraryStageVideoMdt::handleActivate() {
    if (!std::exchange(_parts->hasSoughtBack, true))
        _parts->player->seek(_parts->player->currentTime() - secondsRepeated);
    _parts->view.showController(Stay::ForGood);
}

void LibraryStageVideoMdt::leave(Exit exit) {
    // Copied first, as it is read after onClose. Closing comes before the report because the
    // library may answer CHANGE_LIBRARY by starting a book at once.
    const Value payload = _payload;
    onClose();
    const bool isChange = exit == Exit::Change;
    const Value callback = payload[isChange ? "editCallback" : "closeCallback"];
    // The close and change buttons report to the library if its mediator is registered, otherwise
    // to the payload's callback. The back key uses closeCallback alone.
    if (exit != Exit::BackKey && facade().hasMediator(LibraryMdt::NAME))
        sendNotification(isChange ? LibraryMdt::CHANGE_LIBRARY : LibraryMdt::CLOSE_VIDEO);
    else if (callback.isFunction())
        callback.call(isChange ? Value::Arguments{payload["module"]} : Value::Arguments{});
}

void LibraryStageVideoMdt::dropParts() {
    _entry.restart();
    if (_parts && _parts->download)
        sendNotification(NotificationName::STOP_CURT_REMOTE_LOAD, _parts->download);
    _parts.reset();
}

void LibraryStageVideoMdt::onClose() {
    dropParts();
    UIBaseMdt::onClose();
    // Ends the keep-awake mode set by realPlay.
    MobileNativeInfo::systemIdleModeNormal();
}
