#pragma once

#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"
#include "testing/Errors.h"

#include <QString>
#include <QStringList>
#include <gmock/gmock.h>

#include <functional>
#include <memory>

class QOpenGLContext;
class QOffscreenSurface;

namespace testing_support {

/// A screen whose time stands still. Trees are built, measured and touched without any drawing.
class ScreenTest : public testing::Test {
protected:
    void addToStage(const rt::DisplayObject::Ptr& object) { screen.stage()->addChild(object); }
    /// Press and release at a point of the stage.
    void tap(QPointF point);
    void drag(QPointF from, QPointF to, int steps = 5);
    /// Press and release in the middle of an object.
    void tap(const rt::DisplayObject& object);
    /// Press and release on the named button of an alert or another native view.
    void press(const QString& name);
    /// The named object at any depth of a container; null when there is none.
    static rt::DisplayObject::Ptr find(const QString& name, const rt::Sprite& in);
    /// Lets time pass and counts the frames that are drawn meanwhile.
    int framesDuring(qint64 ms);

    rt::ManualClock clock;
    rt::Screen screen{QSize(1024, 768)};
};

/// The same with a real graphics processor, so that pictures can be looked at.
class DrawingTest : public ScreenTest {
protected:
    DrawingTest();
    ~DrawingTest() override;

    /// The colour (0xRRGGBB) that the pupil sees at a point of the screen.
    quint32 colorAt(int x, int y);

private:
    std::unique_ptr<QOffscreenSurface> _surface;
    std::unique_ptr<QOpenGLContext> _context;
};

/// Collects log lines ("warn: …") while it lives.
class LogCapture {
public:
    explicit LogCapture(rt::LogLevel level = rt::LogLevel::Debug);
    ~LogCapture();
    QStringList lines;

private:
    int _target;
};

/// A zip archive of these files.
QByteArray zipOf(const std::vector<std::pair<QString, QByteArray>>& files);

/// The archive with one byte of its largest member changed; its directory is still whole.
QByteArray withFlippedByte(QByteArray zip);

/// Called once for the whole program.
void failTestsThatLeaveErrors();

/// Runs the event loop until the condition holds; false after the time-out.
bool waitUntil(const std::function<bool()>& condition, int timeoutMs = 10000);

}  // namespace testing_support

std::ostream& operator<<(std::ostream& out, const QString& text);
/// Without these gtest shows texts as lists of characters.
void PrintTo(const QString& text, std::ostream* out);
void PrintTo(const QByteArray& text, std::ostream* out);
