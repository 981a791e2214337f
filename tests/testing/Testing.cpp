/*
 * Lets tests drive a screen under a manual clock: touches go straight to the screen, frames are
 * counted while the clock is advanced, and colours are read from a snapshot. A listener installed
 * once checks around each test that no errors are left. The other helpers capture log lines, build
 * and damage zip archives, wait in the real event loop and print Qt texts for gtest.
 */
#include "testing/Testing.h"

#include <QBuffer>
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QOffscreenSurface>
#include <QOpenGLContext>
#include <quazip.h>
#include <quazipfile.h>

#include <stdexcept>

namespace testing_support {

namespace {

// The start hook empties what was left before, so a test answers for its own errors alone. gtest
// calls end hooks in reverse order of the listeners, so a failure found here counts before the
// printer reports the result.
class ErrorWatch : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { takeErrors(); }
    void OnTestEnd(const testing::TestInfo&) override {
        EXPECT_THAT(takeErrors(), testing::IsEmpty());
    }
};

}  // namespace

void failTestsThatLeaveErrors() {
    testing::UnitTest::GetInstance()->listeners().Append(new ErrorWatch);
}

void ScreenTest::tap(QPointF point) {
    drag(point, point, 0);
}

void ScreenTest::drag(QPointF from, QPointF to, int steps) {
    const double scale = screen.contentScaleFactor();
    screen.touch(0, rt::TouchPhase::Began, from * scale);
    // With no steps, as in tap(), no time passes and no move is sent. Five steps from 0 to 100
    // give 20, 40, 60, 80 and 100 and take 100 ms.
    for (int i = 1; i <= steps; ++i) {
        clock.advance(20);
        screen.touch(0, rt::TouchPhase::Moved, (from + (to - from) * i / steps) * scale);
    }
    screen.touch(0, rt::TouchPhase::Ended, to * scale);
}

void ScreenTest::tap(const rt::DisplayObject& object) {
    tap(object.getBounds(object.base()).center());
}

void ScreenTest::press(const QString& name) {
    const auto button = find(name, *screen.nativeStage());
    ASSERT_TRUE(button) << name;
    // Measured in the native stage and sent without the content scale that drag() applies.
    const QPointF middle = button->getBounds(screen.nativeStage().get()).center();
    screen.touch(0, rt::TouchPhase::Began, middle);
    screen.touch(0, rt::TouchPhase::Ended, middle);
}

rt::DisplayObject::Ptr ScreenTest::find(const QString& name, const rt::Sprite& in) {
    // A direct child wins over a deeper object of the same name.
    if (const auto child = in.getChildByName(name)) return child;
    for (const auto& child : in.children())
        if (const auto sprite = std::dynamic_pointer_cast<rt::Sprite>(child))
            if (const auto found = find(name, *sprite)) return found;
    return nullptr;
}

int ScreenTest::framesDuring(qint64 ms) {
    int frames = 0;
    screen.setDrawHandler([&] {
        ++frames;
        screen.render();
    });
    clock.advance(ms);
    // The handler refers to the local counter, so it must go before this method returns.
    screen.setDrawHandler(nullptr);
    return frames;
}

DrawingTest::DrawingTest()
    : _surface(std::make_unique<QOffscreenSurface>()),
      _context(std::make_unique<QOpenGLContext>()) {
    _surface->create();
    if (!_context->create() || !_context->makeCurrent(_surface.get()))
        throw std::runtime_error("no OpenGL here; run the test through tools/with-display");
    screen.setGpu(rt::createOpenGlGpu());
}

DrawingTest::~DrawingTest() {
    // The screen belongs to the base class and outlives the context, so it lets go of the GPU
    // while the context still exists.
    screen.setGpu(nullptr);
}

quint32 DrawingTest::colorAt(int x, int y) {
    return screen.snapshot().pixel(x, y) & 0xFFFFFF;
}

LogCapture::LogCapture(rt::LogLevel level) {
    _target = rt::Logger::addTarget([this, level](const rt::LogRecord& record) {
        if (record.level >= level)
            lines += rt::Logger::nameOf(record.level) + ": " + record.message;
    });
}

LogCapture::~LogCapture() {
    rt::Logger::removeTarget(_target);
}

QByteArray zipOf(const std::vector<std::pair<QString, QByteArray>>& files) {
    QBuffer content;
    QuaZip zip(&content);
    if (!zip.open(QuaZip::mdCreate)) throw std::runtime_error("cannot write a zip archive");
    for (const auto& [name, data] : files) {
        QuaZipFile file(&zip);
        if (!file.open(QIODevice::WriteOnly, QuaZipNewInfo(name)) || file.write(data) < 0)
            throw std::runtime_error("cannot write into a zip archive");
    }
    // Writes the archive's directory; the bytes are not complete before this.
    zip.close();
    return content.data();
}

QByteArray withFlippedByte(QByteArray zip) {
    const QByteArray memberMark("PK\3\4");
    qsizetype middle = 0, longest = 0;
    // Measures the gaps between neighbouring marks. Marks at 0, 100 and 500 give gaps of 100 and
    // 400, so the byte at (100 + 500) / 2 = 300 is inverted.
    for (qsizetype at = 0, next; (next = zip.indexOf(memberMark, at + 1)) > 0; at = next)
        if (next - at > longest) std::tie(middle, longest) = std::pair((at + next) / 2, next - at);
    zip[middle] = char(~zip[middle]);
    return zip;
}

bool waitUntil(const std::function<bool()>& condition, int timeoutMs) {
    QElapsedTimer timer;
    timer.start();
    while (!condition()) {
        if (timer.elapsed() > timeoutMs) return false;
        QCoreApplication::processEvents(QEventLoop::AllEvents | QEventLoop::WaitForMoreEvents, 10);
    }
    return true;
}

}  // namespace testing_support

std::ostream& operator<<(std::ostream& out, const QString& text) {
    return out << '"' << text.toStdString() << '"';
}

void PrintTo(const QString& text, std::ostream* out) {
    *out << text;
}

void PrintTo(const QByteArray& text, std::ostream* out) {
    *out << '"' << text.toStdString() << '"';
}
