/*
 * Looks for a QR code in the camera's picture at intervals, or once in a photo from the album.
 * Both roads meet in read(), which hands the first text found to the command and leaves the page.
 * setScanning() says whether the camera's picture is to be read, and updateCapture() alone sets
 * the timer for it. Without a camera the same overlay serves the album only.
 */
#include "shell/scan/QRCodeScanMdt.h"

#include "runtime/app/Application.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/display/Screen.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/navigation/Alert.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/lists/Panels.h"

using rt::PhotoPicker;
using rt::Value;
using Names = NotificationName;

namespace {

constexpr int framesPerSecond = 15;

}  // namespace

QRCodeScanMdt::QRCodeScanMdt()
    : UIBaseMdt(NAME, {.isPermanentLifecycle = false, .fullScreenLoading = false}, {}, {}, NAME) {}

void QRCodeScanMdt::loadUi() {
    setBackground({}, {});
    Panels::showWaiting();
    ControlsMovie::load(
        ControlsMovie::urlOf("scanQRCode"), _defaultAssetGroup,
        _entry.bind([this](const ControlsMovie::Ptr& controls) { controlsLoaded(controls); }));
}

void QRCodeScanMdt::controlsLoaded(const ControlsMovie::Ptr& controls) {
    endIndicator();
    // Without its controls the page would have no way out, so it leaves by itself.
    if (!controls) return sendNotification(Names::PAGE_BACK);
    beginPageLog();
    _camera = rt::Camera::getDefault();
    if (_camera) return showOverlay(controls);

    // The album is still there. The overlay waits, since it would cover the panel.
    setBackground(BackgroundDef::BG_EXERCISE, {});
    const auto message = std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, ERROR_MSG_CAMERA);
    message->setOtherFun(MessageVo::FUN_KEY_PANEL_CLOSE,
                         _entry.bind([=, this](const Value&) { showOverlay(controls); }));
    sendNotification(Names::SHOW_WARN_MSG_PANEL, message);
}

void QRCodeScanMdt::showOverlay(const ControlsMovie::Ptr& controls) {
    // The overlay has to exist before the camera starts and scanning is set, as both use it.
    _overlay.emplace(*KidoraFacade::getInstance().shellSprite(), controls);
    controls->onTap("btnBack", [this] { sendNotification(Names::PAGE_BACK); });
    controls->onTap("btnAlbum", [this] { openAlbum(); });
    controls->setFrame("hint", _camera ? 1 : 2);
    if (_camera) startCamera();
    setScanning(true);
}

void QRCodeScanMdt::startCamera() {
    _camera->on(rt::Camera::FRAME, _entry, [this] { _overlay->showPicture(_camera->picture()); });
    _camera->on(rt::Camera::ACTIVITY, _entry, [this] { updateCapture(); });
    const auto start = [this] { _camera->start(rt::Screen::current().pixels(), framesPerSecond); };
    // Started now and again at each activation. The timer is not set here; the ACTIVITY handler
    // does that.
    start();
    // It must not look on behind another app.
    rt::application().on(rt::Application::DEACTIVATE, _entry, [this] {
        _camera->stop();
        updateCapture();
    });
    rt::application().on(rt::Application::ACTIVATE, _entry, start);
}

void QRCodeScanMdt::disposeViewsAndData() {
    // The handlers on _entry use the camera and the overlay, so they are cut off before either
    // goes.
    _entry.restart();
    _capturing.restart();
    if (_camera) std::exchange(_camera, nullptr)->dispose();
    _overlay.reset();
    UIBaseMdt::disposeViewsAndData();
}

void QRCodeScanMdt::setScanning(bool isScanning) {
    // Without a camera this stays false, which lets updateCapture() and capture() use _camera
    // unchecked. In the album the reading pauses, but the camera is not stopped here.
    _isScanning = isScanning && _camera;
    if (_isScanning)
        _overlay->startLine();
    else
        _overlay->stopLine();
    updateCapture();
}

void QRCodeScanMdt::updateCapture() {
    // Drops a pending reading first, so that repeated calls leave at most one. Each call starts
    // the full 1500 ms again.
    _capturing.restart();
    if (_isScanning && _camera->isActive())
        rt::clock().after(TIMER_INTERVAL, _capturing, [this] { capture(); });
}

void QRCodeScanMdt::capture() {
    const QImage& picture = _camera->picture();
    // Just the part within the window is read. A miss sets the next reading; after a hit nothing
    // follows, as the page is being left.
    if (!read(picture.copy(ScanOverlay::scanRectOf(picture.size())), "camera_qrcod_bmd"))
        updateCapture();
}

void QRCodeScanMdt::openAlbum() {
    // Asked before scanning is halted, since without a picker nothing would resume it.
    if (!PhotoPicker::isAvailable()) return;
    setScanning(false);
    PhotoPicker::open(_entry, [this](const PhotoPicker::Pick& pick) { picked(pick); });
}

void QRCodeScanMdt::picked(const PhotoPicker::Pick& pick) {
    if (pick.status != PhotoPicker::OK) {
        // Cancelling is an ordinary choice and is not logged; scanning resumes in either case.
        if (pick.status != PhotoPicker::DID_CANCEL) log("image_picker_error", pick.status);
        return setScanning(true);
    }
    if (read(pick.picture, "image_picker_scan_bmd")) return;
    // Scanning waits for the button of the alert.
    const auto goOn = _entry.bind([this] { setScanning(true); });
    const Alert alert{
        .title = "提示", .content = IMAGE_PICKER_SCAN_FAIL_MSG, .buttons = {{"确定", goOn}}};
    sendNotification(Names::SHOW_ALERT, alert.body());
}

bool QRCodeScanMdt::read(const QImage& picture, const QString& road) {
    QStringList texts;
    try {
        texts = _scanner.scan(picture);
    } catch (const rt::Error& error) {
        // A scanner error is logged and then counts as a picture without a code.
        log(road + "_error", error.what());
    }
    if (texts.isEmpty()) return false;
    log(road + "_success", texts.first());
    sendNotification(Names::CMD_CHECK_QRCODE_OPERATE, texts.first());
    sendNotification(Names::PAGE_BACK);
    return true;
}

void QRCodeScanMdt::log(const QString& type, const QString& data) {
    facade().proxy<LogStashProxy>()->logInfo(
        LOG_INFO_TYPE_QRCODE_SCAN, Value::object({{"event_type", type}, {"event_data", data}}));
}
