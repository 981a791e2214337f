#pragma once

#include "runtime/base/EventDispatcher.h"

#include <QImage>
#include <QPointer>

namespace rt {

/// The tablet's camera, the one at its back where there are two. While a test steps through time
/// there is only the one that it poses.
///
/// Sends "activity" (data: whether pictures come) and "frame" for each new picture.
class Camera : public EventDispatcher {
public:
    using Ptr = std::shared_ptr<Camera>;

    static inline const QString ACTIVITY = "activity";
    static inline const QString FRAME = "frame";

    /// Null on a machine without one.
    static Ptr getDefault();
    ~Camera() override;

    /// Pictures are cut and scaled to the size. One that the system refuses never becomes active.
    void start(QSize size, int framesPerSecond);
    /// Sends nothing more.
    void stop();
    bool isActive() const { return _isActive; }
    /// The latest; empty before the first.
    const QImage& picture() const { return _picture; }
    void dispose() override;

    /// From now on the machine has a camera that sees this; with an empty picture, no longer.
    static void pose(const QImage& view);

private:
    class Capture;

    void startDevice(QSize size, int framesPerSecond);
    void show(const QImage& picture);
    void setActive(bool isActive);

    QPointer<Capture> _capture;
    QImage _picture;
    bool _isActive = false;
    Lifetime _life;
};

}  // namespace rt
