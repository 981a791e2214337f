// The processor time of a frame while the pupil draws 200 strokes across the rebus page's board,
// without the graphics processor's share.

#include "CountingGpu.h"
#include "Times.h"
#include "pupil/pages/families/Rebus.h"
#include "pupil/tablet/Tablet.h"
#include "pupil/ways/Runs.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"

#include <benchmark/benchmark.h>

namespace {

constexpr int strokes = 200;
constexpr int framesOfStroke = 20;
constexpr int lastStrokes = 20;
constexpr qint64 frameMs = 20;
constexpr double allowedMs = 4;

/// Lines through the middle of the board, each turned a little further.
QPointF pointOf(int stroke, int frame) {
    // Runs evenly from -260 in frame 0 to 260 in frame 19, the last of a stroke; dividing by 20
    // instead of 19 would stop short of the end.
    const double reach = 260 * (2.0 * frame / (framesOfStroke - 1) - 1);
    // The stroke's number serves as an angle in radians, so every stroke crosses (271, 271), and
    // its points stay between 11 and 531 on both axes.
    return {271 + reach * std::cos(stroke), 271 + reach * std::sin(stroke)};
}

rt::TouchPhase phaseOf(int frame) {
    if (frame == 0) return rt::TouchPhase::Began;
    return frame + 1 < framesOfStroke ? rt::TouchPhase::Moved : rt::TouchPhase::Ended;
}

void drawStrokes(benchmark::State& state) {
    const int scale = int(state.range(0));
    rt::ManualClock clock;
    rt::Screen screen(QSize(1024, 768) * scale);
    scripted::Tablet tablet(clock);
    ways::signInAtOnce(tablet);
    rt::Logger::setLevel(rt::LogLevel::None);
    ways::openModule(tablet, "LB_QAP_RBS_v2");
    tablet.pupil.tap("btnPics");
    ways::rebus::takePen(tablet.pupil, "penRed");
    const QPointF corner = ways::rebus::onBoard(tablet.pupil, {});
    screen.setGpu(std::make_shared<CountingGpu>());
    // One frame before the loop, so that whatever the first one has to prepare is not charged to
    // the first stroke.
    screen.render();

    std::vector<double> frames;
    for (auto _ : state)
        for (int i = 0; i < strokes * framesOfStroke; ++i) {
            const int frame = i % framesOfStroke;
            const double start = processorMs();
            // The points are in units of the stage, the touch in pixels of the scaled screen.
            screen.touch(0, phaseOf(frame), (corner + pointOf(i / framesOfStroke, frame)) * scale);
            clock.advance(frameMs);
            screen.render();
            frames.push_back(processorMs() - start);
            // Comes after the time is taken, so that its work counts for no frame.
            tablet.pupil.pace().settle();
        }

    // The last 400 of the 4,000 frames. Set beside the worst of all, they show whether a frame
    // grows dearer as strokes pile up.
    const auto last = std::span(frames).last(lastStrokes * framesOfStroke);
    const QString name = QString("at %1x, worst frame of ").arg(scale);
    figures::tell(name + "all strokes", std::ranges::max(frames), "ms", figures::under(allowedMs));
    figures::tell(name + "the last strokes", std::ranges::max(last), "ms",
                  figures::under(allowedMs));
    if (!tablet.pupil.canTouch("btnDrawBack")) state.SkipWithError("nothing was drawn");
}
BENCHMARK(drawStrokes)
    ->ArgName("scale")
    ->Arg(1)
    ->Arg(2)
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}  // namespace
