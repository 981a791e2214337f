/*
 * Shows a video on a plane of screen size that takes turns with the app's root view.
 * setGpuLayerMode() swaps the two, and attach() gives the plane its stream. They may come in
 * either order, as both end in onPicture(), which raises the frame rate once a picture is there
 * and the plane shows. The app's own rate is kept meanwhile and set again when the app returns.
 */
#include "shell/video/VideoSurface.h"

#include "clientlib/mobile/EnvUtil.h"
#include "runtime/app/Application.h"
#include "runtime/display/Screen.h"
#include "shell/core/KidoraFacade.h"

namespace {

const QString modelWithOwnBackKey = "X98 3G(HKC2)";
constexpr int backKeyPriority = 100;
constexpr quint32 backdropColor = 0x3D3560;
/// At the app's own rate, which may be as low as a video's, two pictures often fall into one frame.
/// Frames without a new picture are not drawn.
constexpr int videoFrameRate = 60;

}  // namespace

VideoSurface::VideoSurface()
    : _plane(std::make_shared<rt::Sprite>()),
      _picture(std::make_shared<rt::VideoImage>(QRectF({}, rt::Screen::current().pixels()),
                                                Qt::KeepAspectRatio)),
      _app(KidoraFacade::rootView()) {
    const QSize screen = rt::Screen::current().pixels();
    _plane->setName("video");
    // Fills the strips that stay free when the picture keeps its aspect ratio.
    _plane->addChild(std::make_shared<rt::Quad>(screen.width(), screen.height(), backdropColor));
    _plane->addChild(_picture);
    // The handler is looked up at each tap, so it can be set later or left empty.
    _taps.add(_plane, [this] {
        if (onTap) onTap();
    });
}

VideoSurface::~VideoSurface() {
    // Brings back the app and its frame rate if the video still shows.
    setGpuLayerMode(true);
    _plane->dispose();
}

void VideoSurface::attach(const std::shared_ptr<rt::VideoStream>& stream) {
    // Ends the listener on the former stream; with null, none takes its place.
    _attachment.restart();
    _picture->attach(stream);
    if (stream) stream->on("frame", _attachment, [this] { onPicture(); });
    onPicture();
}

void VideoSurface::setGpuLayerMode(bool isOn) {
    // True stands for the app and false for the video. Asking for false while the video shows, or
    // for true while the app does, changes nothing.
    if (isOn != showsVideo()) return;
    if (const auto app = _app.lock()) app->setVisible(isOn);
    if (isOn) {
        restoreFrameRate();
        return _plane->removeFromParent();
    }
    // Index 0 puts the plane beneath the controls, which are added to the same sprite.
    KidoraFacade::getInstance().shellSprite()->addChildAt(_plane, 0);
    onPicture();
}

void VideoSurface::raiseFrameRate() {
    rt::Screen& screen = rt::Screen::current();
    const bool isInBackground = screen.frameRate() == 0;
    // This runs for each picture. At 24 the first call keeps 24 and sets 60, and later ones return
    // here, so the kept rate is not overwritten with 60. A rate of 0 is left alone.
    if (isInBackground || screen.frameRate() == videoFrameRate) return;
    _appFrameRate = screen.frameRate();
    screen.setFrameRate(videoFrameRate);
}

void VideoSurface::restoreFrameRate() {
    const int rate = std::exchange(_appFrameRate, 0);
    // A rate that something else has set in the meantime, such as 0 in the background, stays. The
    // kept rate is cleared above, so a second call does nothing.
    if (rate > 0 && rt::Screen::current().frameRate() == videoFrameRate)
        rt::Screen::current().setFrameRate(rate);
}

void VideoSurface::onPicture() {
    if (showsVideo() && _picture->texture()) raiseFrameRate();
}

void VideoSurface::listenToApplication(const rt::Lifetime& life, const Notices& notices) {
    rt::Application& app = rt::application();
    app.on(rt::Application::DEACTIVATE, life, notices.deactivate);
    app.on(rt::Application::ACTIVATE, life, notices.activate);
    // On other models the key is not listened for, and the backKey notice is never called.
    if (EnvUtil::deviceModel() != modelWithOwnBackKey) return;
    // Holds its own copy of the callback, as the notices may be gone when a key is pressed.
    const auto keyDown = [backKey = notices.backKey](rt::KeyEvent& event) {
        if (event.key != Qt::Key_Back) return;
        event.preventDefault();
        // Together with the raised priority this keeps listeners further down the order from
        // acting on the same press.
        event.stopImmediatePropagation();
        backKey();
    };
    app.on(rt::events::KEY_DOWN, life, keyDown, backKeyPriority);
}
