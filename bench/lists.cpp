// The processor time of a frame while a list of 50 homework, one of 60 units and libraries of 12
// and 200 books turn through all of their pages, with the laying out of texts but without drawing.

#include "pupil/ways/Lists.h"

#include "Times.h"
#include "pupil/tablet/Tablet.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Runs.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"
#include "runtime/text/TextField.h"

#include <benchmark/benchmark.h>

#include <numeric>

using rt::Value;

namespace {

constexpr int homeworkNum = 50;
constexpr int unitNum = 60;
// Also the number of units that turnUnits() expects on a page.
constexpr int unitsInGroup = 6;
constexpr int booksOnPage = 6;
constexpr double allowedMs = 4;

// The app's time between two frames, so 50 frames make a second. It passes on the manual clock,
// not in real time.
constexpr qint64 frameMs = 20;
constexpr int dragFrames = 15;
constexpr int restFrames = 60;
// The finger moves this far in each frame, 450 over the 15 frames of a drag.
constexpr double dragStep = 30;

Value manyHomework() {
    Value homeworks = Value::list();
    for (int id = 0; id < homeworkNum; ++id) {
        Value units = Value::list(), ranks = Value::list();
        for (int i = 0; i < 4; ++i) {
            units.append(Value::object({{"unit", QString("Unit %1 Animals").arg(id + i)},
                                        {"unit_mobile_on", true},
                                        {"finish_rate", id + i}}));
            ranks.append(
                Value::object({{"type", (id + i) % 6}, {"name", QString("王小雨%1").arg(id)}}));
        }
        // The day is 10 + id % 20 and so stays between 10 and 29, with two digits and valid for
        // each id: 45 gives 15.
        homeworks.append(
            Value::object({{"id", id},
                           {"course_id", 11},
                           {"course_name", "你好英语"},
                           {"clazz", QString("三年级%1班").arg(id)},
                           {"created_at", QString("2015-03-%1 08:00:00").arg(10 + id % 20)},
                           {"score", 2 * id},
                           {"homework_units", units},
                           {"rank", ranks},
                           {"recommend_unit", Value::object()}}));
    }
    return Value::object({{"sum", homeworkNum}, {"homeworks", homeworks}});
}

Value manyUnits() {
    Value units = Value::list();
    for (int id = 0; id < unitNum; ++id) {
        // Whole division puts six units in a row into one group: 0 to 5 into Module 0, and 54 to
        // 59 into Module 9, which turnUnits() looks for at the end.
        const int group = id / unitsInGroup;
        units.append(Value::object(
            {{"id", id + 1},
             {"name", QString("On the farm %1").arg(id)},
             {"finish_rate", id},
             {"unit_group",
              Value::object({{"id", group}, {"name", QString("Module %1").arg(group)}})}}));
    }
    return units;
}

// Asks each visible text for its bounds, so that the layout is worked out although nothing is
// drawn. A hidden object is left out with all that it contains.
void layOutTexts(rt::DisplayObject& object) {
    if (!object.visible()) return;
    if (auto* text = dynamic_cast<rt::TextField*>(&object))
        text->textBounds();
    else if (const auto* sprite = dynamic_cast<rt::Sprite*>(&object))
        for (const rt::DisplayObject::Ptr& child : sprite->children())
            layOutTexts(*child);
}

class Swiper {
public:
    explicit Swiper(int books) {
        // The books are in place before the app signs in, so it cannot meet a library without
        // them.
        ways::stockLibrary(tablet, books);
        ways::signInAtOnce(tablet);
        // Writing log lines would otherwise count as time of the frames.
        rt::Logger::setLevel(rt::LogLevel::None);
    }
    Swiper(const QString& path, const Value& answer) {
        tablet.server.setFault(path, school::Fault::content(answer.toJson()));
        ways::signInAtOnce(tablet);
        rt::Logger::setLevel(rt::LogLevel::None);
    }

    /// To the right (1) or to the left (-1), until the pages rest.
    void turn(int direction) {
        const auto finger = [&](int frame) {
            // The path lies around the middle: dragFrames / 2 is 7, so a turn to the right runs
            // from 302 to 752.
            return QPointF(512 + direction * dragStep * (frame - dragFrames / 2), 420);
        };
        // A turn has 76 frames: 0 to 15 with the finger down, then 60 in which the pages come to
        // rest. The first also touches down, and the sixteenth moves before it lifts, so the drag
        // ends at its full length.
        for (int frame = 0; frame <= dragFrames + restFrames; ++frame) {
            const double start = processorMs();
            if (frame == 0) _screen.touch(0, rt::TouchPhase::Began, finger(frame));
            if (frame <= dragFrames) _screen.touch(0, rt::TouchPhase::Moved, finger(frame));
            if (frame == dragFrames) _screen.touch(0, rt::TouchPhase::Ended, finger(frame));
            _clock.advance(frameMs);
            layOutTexts(*_screen.stage());
            _frames.push_back(processorMs() - start);
        }
        // Lies outside the measured frames.
        tablet.pupil.pace().settle();
    }

    void report(benchmark::State& state, const QString& list, const QString& lastPage) {
        const double all = std::accumulate(_frames.begin(), _frames.end(), 0.0);
        // The time is given in seconds, so the mean in milliseconds is divided by 1000. Only the
        // worst frame, told below, has a limit.
        state.SetIterationTime(all / double(_frames.size()) / 1e3);
        figures::tell(list + ", worst frame", std::ranges::max(_frames), "ms",
                      figures::under(allowedMs));
        // The last page must be on show at the end, or the frames would be those of a list that
        // stood still.
        if (!tablet.pupil.texts().contains(lastPage)) state.SkipWithError("the pages did not turn");
    }

private:
    rt::ManualClock _clock;
    rt::Screen _screen{QSize(1024, 768)};
    std::vector<double> _frames;

public:
    // Must stay below _clock, as members are constructed in the order of their declaration and
    // this one is given the clock.
    scripted::Tablet tablet{_clock};
};

void turnHomework(benchmark::State& state) {
    for (auto _ : state) {
        Swiper swiper("/all_homework_list", manyHomework());
        ways::openHomework(swiper.tablet.pupil);
        // One homework fills a page, so 50 need 49 turns. This list turns to the right, the other
        // two to the left.
        for (int page = 1; page < homeworkNum; ++page)
            swiper.turn(1);
        swiper.report(state, "50 homework", "三年级49班");
    }
}
BENCHMARK(turnHomework)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

void turnUnits(benchmark::State& state) {
    for (auto _ : state) {
        Swiper swiper("/unit_list", manyUnits());
        ways::openCourse(swiper.tablet.pupil);
        // 60 units make 10 pages, and so 9 turns.
        for (int page = 1; page < unitNum / unitsInGroup; ++page)
            swiper.turn(-1);
        swiper.report(state, "60 units", "Module 9");
    }
}
BENCHMARK(turnUnits)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

void turnBooks(benchmark::State& state) {
    const int books = int(state.range());
    for (auto _ : state) {
        Swiper swiper(books);
        ways::openLibrary(swiper.tablet.pupil);
        // Turns once for each page after the first, a part-filled one included: 12 books need 1
        // turn, 200 need 33, with two books on the last page.
        for (int shown = booksOnPage; shown < books; shown += booksOnPage)
            swiper.turn(-1);
        swiper.report(state, QString("%1 books").arg(books), QString("Book %1").arg(books));
    }
}
BENCHMARK(turnBooks)
    ->Arg(12)
    ->Arg(200)
    ->Unit(benchmark::kMillisecond)
    ->UseManualTime()
    ->Iterations(1);

}  // namespace
