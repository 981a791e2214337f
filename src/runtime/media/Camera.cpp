/*
 * Delivers pictures cut to a wanted size, from a real device or from a posed view. A Capture works
 * in the media thread and hands its frames to the main thread, where show() keeps them and sends
 * the events; a posed view is polled on the clock instead. Both ways hang on _life, which stop()
 * restarts, so that nothing from an earlier start() still arrives.
 */
#include "runtime/media/Camera.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Device.h"
#include "runtime/base/Logger.h"
#include "runtime/media/MediaThread.h"
#include "runtime/media/VideoPicture.h"

#include <QCamera>
#include <QDeadlineTimer>
#include <QMediaCaptureSession>
#include <QMediaDevices>
#include <QVideoFrame>
#include <QVideoSink>

#include <atomic>

namespace rt {

namespace {

QImage& posedView() {
    static QImage view;
    return view;
}

QImage fitted(const QImage& picture, QSize size) {
    if (picture.isNull()) return {};
    // Covers the size and cuts the rest evenly: 640x480 for 300x300 becomes 400x300 and loses 50
    // at the left and right.
    const QImage large =
        picture.scaled(size, Qt::KeepAspectRatioByExpanding, Qt::SmoothTransformation);
    const QSize excess = large.size() - size;
    return large.copy({QPoint(excess.width() / 2, excess.height() / 2), size});
}

QCameraDevice bestDevice() {
    for (const QCameraDevice& device : QMediaDevices::videoInputs())
        if (device.position() == QCameraDevice::BackFace) return device;
    return QMediaDevices::defaultVideoInput();
}

}  // namespace

/// Lives in the camera's thread, and tells in the main thread what happens.
class Camera::Capture : public QObject {
public:
    QSize size;
    int msBetweenFrames = 0;
    std::function<void(const QImage&)> onFrame;
    std::function<void(const QString& reason)> onError;

    void open(const QCameraDevice& device) {
        auto* session = new QMediaCaptureSession(this);
        auto* camera = new QCamera(device, this);
        auto* sink = new QVideoSink(this);
        session->setCamera(camera);
        session->setVideoSink(sink);
        connect(sink, &QVideoSink::videoFrameChanged, this, &Capture::sendFrame);
        connect(camera, &QCamera::errorOccurred, this,
                [this](QCamera::Error, const QString& reason) {
                    // Takes a copy of the callback, because this object may be gone when the main
                    // thread gets to it.
                    later([report = onError, reason] { report(reason); });
                });
        camera->start();
    }

private:
    void sendFrame(const QVideoFrame& frame) {
        // The exchange must come last: it marks a frame as under way, and only a frame that is
        // really sent clears the mark again. Frames that come while the main thread is still busy
        // with one are dropped, not queued.
        if (!frame.isValid() || !_pause.hasExpired() || _isFrameUnderWay->exchange(true)) return;
        _pause.setRemainingTime(msBetweenFrames);
        later([report = onFrame, isUnderWay = _isFrameUnderWay,
               picture = fitted(pictureOf(frame), size)] {
            *isUnderWay = false;
            report(picture);
        });
    }

    QDeadlineTimer _pause;
    // Shared with the call under way, which may outlive this object.
    std::shared_ptr<std::atomic_bool> _isFrameUnderWay = std::make_shared<std::atomic_bool>(false);
};

Camera::Ptr Camera::getDefault() {
    const bool exists = !posedView().isNull() || (clock().isRealTime() && !bestDevice().isNull());
    return exists ? std::make_shared<Camera>() : nullptr;
}

Camera::~Camera() {
    stop();
}

void Camera::pose(const QImage& view) {
    posedView() = view;
}

void Camera::start(QSize size, int framesPerSecond) {
    stop();
    if (!device().allowsCamera) return;
    if (posedView().isNull()) return startDevice(size, framesPerSecond);
    clock().every(1000 / framesPerSecond, _life, [this, size, seen = std::make_shared<qint64>(0)] {
        const qint64 view = posedView().cacheKey();
        // The key changes with the image, so that a view is shown once. Taking the pose away
        // changes it too: then the picture is empty, and show() reports the camera as inactive.
        if (std::exchange(*seen, view) != view) show(fitted(posedView(), size));
    });
}

void Camera::startDevice(QSize size, int framesPerSecond) {
    _capture = new Capture;
    _capture->size = size;
    _capture->msBetweenFrames = 1000 / framesPerSecond;
    _capture->onFrame = _life.bind([this](const QImage& picture) { show(picture); });
    _capture->onError = _life.bind([this](const QString& reason) {
        Logger("Camera").warn("the camera has failed: {0}", {reason});
        setActive(false);
    });
    // The fields are set before the move, while no other thread sees the object. open() then runs
    // in the new thread, because the children that it makes must belong to the thread of their
    // parent.
    moveToMediaThread(*_capture, "camera");
    QMetaObject::invokeMethod(
        _capture, [capture = _capture.data(), device = bestDevice()] { capture->open(device); });
}

void Camera::show(const QImage& picture) {
    if (!picture.isNull()) _picture = picture;
    setActive(!picture.isNull());
    // Asks again, because a listener to the activity may have stopped the camera.
    if (_isActive) dispatchEventWith(FRAME);
}

void Camera::setActive(bool isActive) {
    if (std::exchange(_isActive, isActive) != isActive)
        dispatchEventWith(ACTIVITY, false, isActive);
}

void Camera::stop() {
    _life.restart();
    // Set directly and not through setActive(), which would send an event.
    _isActive = false;
    // Capture lives in another thread and must be deleted there.
    if (_capture) std::exchange(_capture, nullptr)->deleteLater();
}

void Camera::dispose() {
    stop();
    _picture = {};
    EventDispatcher::dispose();
}

}  // namespace rt
