/*
 * Turns the steps of a pretend child into touches, keys and sound for the current screen, and lets
 * time on the manual clock pass between them. A step on a thing first waits until sight finds a
 * point where a finger meets it, then puts the finger down, slides and lifts it. The waits all run
 * through comesTrue(), which also looks for errors collected meanwhile and ends the step by
 * giveUp(). Points are kept in units of the app's stage and become pixels only on their way to the
 * screen. _fingers holds the fingers that are down, so putDown() must come before slide() and
 * release(); _lastTouch and _endOfDoubleTap carry over from one gesture to the next.
 */
#include "pupil/Pupil.h"

#include "pupil/Sight.h"
#include "pupil/Throat.h"
#include "runtime/app/Application.h"
#include "runtime/controls/TextInput.h"
#include "runtime/display/Screen.h"
#include "runtime/media/Recorder.h"
#include "runtime/media/Sound.h"
#include "testing/Errors.h"

#include <QKeySequence>
#include <QLineF>

namespace scripted {

using rt::DisplayObject;
using rt::Screen;
using rt::TouchPhase;

namespace {

// Milliseconds on the clock.
constexpr qint64 tapTime = 60;
// release() spends this itself, so doubleTap() and keepTapping() subtract it from the pauses they
// are given.
constexpr qint64 afterStep = 40;
// At 20 ms a frame this makes eight moves.
constexpr qint64 swipeTime = 160;
constexpr qint64 restBeforeDrag = 400;
constexpr qint64 pauseBeforeDrop = 160;
// Counted from the moment a finger leaves the screen. startOf() lets this time run out before it
// touches near the same point again.
constexpr qint64 doubleTapTime = 320;
constexpr qint64 longestClick = 300;
constexpr qint64 longestWaitForRest = 2000;  // some things never stand still
constexpr qint64 restBeforePicture = 600;
constexpr qint64 restAfterScroll = 600;

// In units of the app's stage, between the new point and the last one put down.
constexpr double doubleTapDistance = 30;
// As shares of half the width and height, seen from the middle: (-1, -1) is the upper left corner.
// startDrag() goes through them in turn.
constexpr QPointF sides[] = {{-1, -1}, {1, 0}, {-1, 1}, {0, -1}, {1, 1}, {-1, 0}, {1, -1}, {0, 1}};
// On a thing 100 wide this is 40 from the middle, so 10 from the edge.
constexpr double nearEdge = 0.8;
constexpr double offMiddle = 0.6;
// For one direction; scrollTo() may try two.
constexpr int mostScrolls = 40;
constexpr int stepsInMessage = 8;

// The table follows the order of the enum Direction, so a change there must be made here too. y
// grows downwards, hence -1 for Up.
QPointF vectorOf(Direction direction) {
    const QPointF vectors[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    return vectors[int(direction)];
}

QString wordsFor(QPointF point) {
    return QString("(%1, %2)").arg(qRound(point.x())).arg(qRound(point.y()));
}

QString wordsFor(const Spot& spot) {
    const auto* thing = std::get_if<Thing>(&spot.place);
    return thing ? thing->description() : wordsFor(std::get<QRectF>(spot.place).center());
}

/// Tells whether something has moved or grown; what it plays inside itself does not count.
QLineF poseOf(const DisplayObject& object) {
    // Two points in its own coordinates are enough: a shift moves both, while growing or turning
    // about the origin moves the second.
    return {object.localToGlobal({0, 0}), object.localToGlobal({100, 100})};
}

/// What shows inside a list, and where.
QList<QPoint> placesInside(const Thing& list) {
    // Rounded to whole units, so that a tiny drift does not pass for scrolling.
    QList<QPoint> places;
    for (const DisplayObject::Ptr& part : sight::all(Thing("*").in(list)))
        places += part->localToGlobal({0, 0}).toPoint();
    return places;
}

}  // namespace

Pupil::Pupil(rt::ManualClock& clock) : _clock(clock) {}

Pupil::~Pupil() {
    // Speech is fed to the recorder by a static call, not to this pupil, so it has to be dropped
    // here or it could be heard after her.
    rt::Recorder::forgetFed();
}

bool Pupil::canTouch(const Thing& thing) const {
    return reach(thing).has_value();
}

// all() goes from the back to the front, so the last one lies on top.
DisplayObject::Ptr Pupil::find(const Thing& thing) const {
    const std::vector<DisplayObject::Ptr> found = all(thing);
    return found.empty() ? nullptr : found.back();
}

std::vector<DisplayObject::Ptr> Pupil::all(const Thing& thing) const {
    return sight::all(thing);
}

// Empty both for a thing that is missing and for one without text. Who must tell these apart asks
// sees() too, as waitToRead() does.
QString Pupil::read(const Thing& thing) const {
    const DisplayObject::Ptr object = find(thing);
    return object ? sight::textsIn(*object).join(' ') : QString();
}

QStringList Pupil::texts() const {
    return sight::textsIn(*Screen::current().stage()) +
           sight::textsIn(*Screen::current().nativeStage());
}

// Goes from the front to the back and takes the first match that a finger can meet. So this may be
// another object than find() gives, when the front one is covered.
std::optional<Pupil::Reach> Pupil::reach(const Thing& thing) const {
    const std::vector<DisplayObject::Ptr> found = all(thing);
    for (auto object = found.rbegin(); object != found.rend(); ++object)
        if (const auto point = sight::touchPoint(**object)) return Reach{*object, *point};
    return {};
}

QString Pupil::obstacleTo(const Thing& thing) const {
    const DisplayObject::Ptr object = find(thing);
    if (!object) return "it is not on the screen";
    // all() leaves out objects without an area, so this one has one. Only its middle is probed,
    // which is enough for a message.
    const auto hit = Screen::current().objectAt(sight::pixelAt(sight::areaOf(*object)->center()));
    return "her finger meets " + (hit ? sight::pathOf(*hit) : "nothing");
}

void Pupil::wait(qint64 ms) {
    // A condition that never holds lets the whole time pass, yet an error still ends the wait
    // early.
    comesTrue([] { return false; }, ms);
}

bool Pupil::comesTrue(const std::function<bool()>& condition, qint64 longestMs) {
    // An error ends the wait as the condition does, and is asked for first. It then throws even if
    // the condition holds, so a caller that gets an answer knows that no error was waiting.
    const bool isTrue =
        _pace.passUntil([&] { return testing_support::hasErrors() || condition(); }, longestMs);
    if (testing_support::hasErrors()) giveUp(testing_support::takeErrors().join("; "));
    return isTrue;
}

void Pupil::waitUntil(const QString& what, const std::function<bool()>& condition,
                      qint64 longestMs) {
    if (!comesTrue(condition, longestMs)) giveUp("she waited in vain until " + what);
}

DisplayObject::Ptr Pupil::waitFor(const Thing& thing, qint64 longestMs) {
    waitUntil(
        thing.description() + " shows", [&] { return sees(thing); }, longestMs);
    return find(thing);
}

void Pupil::waitUntilGone(const Thing& thing, qint64 longestMs) {
    waitUntil(
        thing.description() + " goes", [&] { return !sees(thing); }, longestMs);
}

void Pupil::waitToRead(const Thing& thing, const QString& text) {
    // read() gives text with single blanks, so the expected text is brought to the same form:
    // "a\nb" is compared as "a b". Without sees() an empty text would match a thing that is not
    // there.
    waitUntil(thing.description() + " reads \"" + text + "\"",
              [&] { return sees(thing) && read(thing) == text.simplified(); });
}

QPointF Pupil::waitToTouch(const Thing& thing, qint64 longestMs) {
    // Both are written anew at each look, so after the wait they tell what the last look found.
    std::optional<Reach> found;
    std::optional<QLineF> pose;
    qint64 moving = 0;
    qint64 still = 0;
    const auto isReady = [&] {
        found = reach(thing);
        // Keeps the new pose and hands out the one of the look before. At the first look there is
        // no former one, so the thing cannot count as still yet.
        const auto former =
            std::exchange(pose, found ? std::optional(poseOf(*found->object)) : std::nullopt);
        // Losing the thing for one look sets both times back to zero.
        moving = found ? moving + Pace::FRAME : 0;
        still = found && pose == former ? still + Pace::FRAME : 0;
        // A slow screen does not move things at each of her looks.
        const int rate = Screen::current().frameRate();
        // It must stand still for at least one frame of the screen. At 60 frames a second one look
        // is enough (20 * 60 = 1200); at 30 it takes two, for 20 * 30 = 600 is too little and 40 *
        // 30 = 1200 is not.
        const bool rests = still > 0 && (rate == 0 || still * rate >= 1000);
        return found && (rests || moving > longestWaitForRest);
    };
    // When the time runs out while the thing still moves but can be touched, she touches it all
    // the same.
    if (!comesTrue(isReady, longestMs) && !found)
        giveUp("she cannot touch " + thing.description() + ": " + obstacleTo(thing));
    return found->point;
}

QRectF Pupil::areaOf(const Thing& thing) {
    // Needs the thing only to be seen, not touchable or at rest. waitFor() gives no object without
    // an area.
    return *sight::areaOf(*waitFor(thing));
}

QPointF Pupil::startOf(const Spot& spot, QPointF place) {
    // An area is taken at its middle whatever the place. For a thing, no time passes between
    // waitToTouch() and reach(), so it is still found there.
    const auto pointNow = [&] {
        const auto* thing = std::get_if<Thing>(&spot.place);
        if (!thing) return std::get<QRectF>(spot.place).center();
        const QPointF middle = waitToTouch(*thing);
        return place.isNull() ? middle : *sight::touchPoint(*reach(*thing)->object, place);
    };
    const QPointF point = pointNow();
    // A finger lifted at 1000 sets the end to 1320. After the 40 ms in release() 280 are left, and
    // a new touch within 30 units would count as the second half of a double tap.
    const qint64 left = _endOfDoubleTap - _clock.runTime();
    const bool wouldBeDouble = left > 0 && QLineF(point, _lastTouch).length() < doubleTapDistance;
    if (!wouldBeDouble) return point;
    wait(left);
    // Asked again, because the thing may have moved or been covered during the wait.
    return pointNow();
}

// Uses the _side that startDrag() has set, so that must run first; without a side the goal is the
// middle.
QPointF Pupil::goalOf(const Spot& spot) {
    const auto* thing = std::get_if<Thing>(&spot.place);
    const QRectF area = thing ? areaOf(*thing) : std::get<QRectF>(spot.place);
    return sight::pointIn(area, offMiddle * _side);
}

QPointF Pupil::startDrag(const Spot& spot) {
    // The ninth such drag begins with the first side again. Without the habit the side is reset,
    // which sends both ends of the drag to the middle.
    _side = dragsByTheEdge ? sides[_drags++ % std::size(sides)] : QPointF();
    return startOf(spot, nearEdge * _side);
}

void Pupil::putDown(QPointF point, int finger) {
    _fingers[finger] = _lastTouch = point;
    Screen::current().touch(finger, TouchPhase::Began, sight::pixelAt(point));
}

void Pupil::slide(QPointF goal, qint64 ms, int finger) {
    if (!_fingers.contains(finger)) giveUp("that finger is not on the screen");
    const QLineF line(_fingers[finger], goal);
    // Even a time shorter than a frame gets one step, so the finger does arrive at the goal: the
    // last step is the whole share of the line.
    const qint64 steps = std::max<qint64>(ms / Pace::FRAME, 1);
    for (qint64 step = 1; step <= steps; ++step) {
        wait(Pace::FRAME);
        _fingers[finger] = line.pointAt(double(step) / double(steps));
        Screen::current().touch(finger, TouchPhase::Moved, sight::pixelAt(_fingers[finger]));
    }
}

void Pupil::release(TouchPhase phase, int finger) {
    if (!_fingers.contains(finger)) giveUp("that finger is not on the screen");
    // Takes the finger out of the map as well, so a later slide() or release() of it gives up
    // until it is put down again.
    Screen::current().touch(finger, phase, sight::pixelAt(_fingers.extract(finger).mapped()));
    _endOfDoubleTap = _clock.runTime() + doubleTapTime;
    wait(afterStep);
}

void Pupil::tap(const Spot& spot) {
    if (tapsTwice) return doubleTap(spot);
    note("tap " + wordsFor(spot));
    putDown(startOf(spot));
    wait(tapTime);
    release(TouchPhase::Ended);
}

void Pupil::doubleTap(const Spot& spot, qint64 pause) {
    note("tap twice " + wordsFor(spot));
    const QPointF point = startOf(spot);
    // Asked before the first tap, which may change what lies under the finger.
    const DisplayObject::Ptr meant = sight::answererAt(point);
    // The end as a time on the clock stays the same while a sound plays: 500 ms left at 1000 and
    // 400 left at 1100 both give 1500. So a change means that the sound itself has changed.
    const auto endOfSound = [this] { return double(_clock.runTime()) + rt::Sound::timeLeft(); };
    const double formerEnd = endOfSound();
    putDown(point);
    wait(tapTime);
    release(TouchPhase::Ended);
    // release() has waited 40 ms already, so the default pause adds nothing.
    wait(pause - afterStep);

    const double expectedEnd = endOfSound();
    // This is the second press; it leaves the finger down for the release below.
    const DisplayObject::Ptr met = targetOfPress(point);
    if (meant && met && !met->isInside(*meant))
        giveUp("her second tap goes on to " + sight::pathOf(*met));
    wait(tapTime);
    release(TouchPhase::Ended);
    // Only a sound that the first tap has made end later can be cut. If it was to end at 2100 and
    // now ends at 1250, it was cut; more than longestClick left counts as a new sound in its
    // place, which is no reason to give up.
    const bool isCut = meant && expectedEnd > formerEnd && endOfSound() < expectedEnd;
    if (isCut && rt::Sound::timeLeft() <= longestClick)
        giveUp("her second tap silences what the first has started");
}

void Pupil::keepTapping(const Spot& spot, qint64 interval, const std::function<bool()>& hasHelped) {
    note("keep tapping " + wordsFor(spot));
    // Found once for all taps, so they stay on this place even if the thing moves. Calling
    // putDown() directly also avoids the wait in startOf() that would keep quick taps apart.
    const QPointF point = startOf(spot);
    const qint64 start = _clock.runTime();
    while (!hasHelped()) {
        if (_clock.runTime() - start > PATIENCE) giveUp("she taps and taps, and nothing happens");
        putDown(point);
        wait(tapTime);
        release(TouchPhase::Ended);
        // The parts add up to the interval from touch to touch: for 500 it is 60 down, 40 in
        // release() and 400 here.
        wait(interval - tapTime - afterStep);
    }
}

/// Null when nobody hears of it.
DisplayObject::Ptr Pupil::targetOfPress(QPointF point) {
    // Read right after the finger goes down, so it counts on the screen telling its listeners
    // within touch(). The listener writes into this local variable and must be off both stages
    // before the method returns. The caller has to lift the finger.
    DisplayObject::Ptr target;
    const rt::Lifetime press;
    const rt::Listener listener = rt::Listener(press, [&](const rt::TouchEvent& event) {
                                      target = event.touches.back().target;
                                  }).capturing();
    const auto stages = {Screen::current().stage(), Screen::current().nativeStage()};
    for (const auto& stage : stages)
        stage->addEventListener(rt::events::TOUCH, listener);
    putDown(point);
    for (const auto& stage : stages)
        stage->removeEventListener(rt::events::TOUCH, listener);
    return target;
}

void Pupil::hold(const Spot& spot, qint64 ms) {
    note("hold " + wordsFor(spot));
    putDown(startOf(spot));
    wait(ms);
    release(TouchPhase::Ended);
}

void Pupil::drag(const Spot& from, const Spot& to, qint64 ms) {
    dragAfter(tapTime, from, to, ms);
}

void Pupil::bring(const Thing& thing, const Spot& place) {
    // Without the habit the place goes unused: the tap alone has to send the thing there.
    dragsByTheEdge ? drag(thing, place) : tap(thing);
}

void Pupil::tapAndDrag(const Spot& from, const Spot& to) {
    tap(from);
    // Makes startOf() see no double tap to avoid, so the drag may start at once on the same point.
    _endOfDoubleTap = 0;
    drag(from, to);
}

void Pupil::dragSlowly(const Spot& from, const Spot& to, qint64 ms) {
    dragAfter(restBeforeDrag, from, to, ms);
}

void Pupil::dragAfter(qint64 rest, const Spot& from, const Spot& to, qint64 ms) {
    note("drag " + wordsFor(from) + " to " + wordsFor(to));
    // The order matters: startDrag() picks the side that goalOf() uses, and both may wait, which
    // must happen before the finger is down.
    const QPointF start = startDrag(from);
    const QPointF goal = goalOf(to);
    putDown(start);
    wait(rest);
    slide(goal, ms);
    // The finger stands still before it lifts, unlike in swipe().
    wait(pauseBeforeDrop);
    release(TouchPhase::Ended);
}

void Pupil::swipe(Direction direction, double distance) {
    // Starts half the way before the middle: with the middle at 500 and a distance of 400 to the
    // right it goes from 300 to 700.
    swipe(sight::wholeScreen().center() - vectorOf(direction) * distance / 2, direction, distance);
}

void Pupil::swipe(const Spot& from, Direction direction, double distance) {
    const QPointF way = vectorOf(direction) * distance;
    note("swipe from " + wordsFor(from) + " by " + wordsFor(way));
    const QPointF start = startOf(from);
    // One unit inside the edges, so that a long swipe from a spot near the edge still ends on the
    // screen.
    const QRectF screen = sight::wholeScreen().adjusted(1, 1, -1, -1);
    putDown(start);
    slide({std::clamp(start.x() + way.x(), screen.left(), screen.right()),
           std::clamp(start.y() + way.y(), screen.top(), screen.bottom())},
          swipeTime);
    release(TouchPhase::Ended);
}

void Pupil::scrollTo(const Thing& thing, const Thing& list, Direction direction) {
    waitToTouch(list);
    const QPointF way = vectorOf(direction);
    // The opposite way is tried only after the first has come to its end or used up its scrolls.
    if (!scrollsTo(thing, list, way) && !scrollsTo(thing, list, -way))
        giveUp(thing.description() + " is nowhere in " + list.description());
}

bool Pupil::scrollsTo(const Thing& thing, const Thing& list, QPointF way) {
    const QRectF area = areaOf(list);
    // Each drag covers 0.6 of the list: in one 500 high it goes from 150 on one side of the middle
    // to 150 on the other.
    const QPointF half(way.x() * area.width() * 0.3, way.y() * area.height() * 0.3);
    for (int scroll = 0; scroll < mostScrolls && !canTouch(thing); ++scroll) {
        const QList<QPoint> before = placesInside(list);
        const QString textBefore = read(list);
        drag(area.center() - half, area.center() + half);
        wait(restAfterScroll);
        // The end is known by a drag that changes nothing. Texts are compared too, since other
        // rows may come to stand in just the same places.
        const bool isAtEnd = placesInside(list) == before && read(list) == textBefore;
        if (isAtEnd) break;
    }
    return canTouch(thing);
}

void Pupil::press(const Spot& spot, int finger) {
    note(QString("press finger %1 on ").arg(finger) + wordsFor(spot));
    // The side chosen here stays for moveTo(), until the next press or drag chooses anew.
    putDown(startDrag(spot), finger);
    wait(tapTime);
}

void Pupil::moveTo(const Spot& spot, qint64 ms, int finger) {
    note(QString("move finger %1 to ").arg(finger) + wordsFor(spot));
    slide(goalOf(spot), ms, finger);
}

void Pupil::lift(int finger) {
    note(QString("lift finger %1").arg(finger));
    release(TouchPhase::Ended, finger);
}

void Pupil::cancelTouch(int finger) {
    note(QString("lose finger %1").arg(finger));
    release(TouchPhase::Cancelled, finger);
}

/// As the window does it.
void Pupil::strike(int key, const QString& text) {
    // Only letters tell of shift: "A" differs from its lower case, "!" does not.
    const bool shift = text != text.toLower();
    // The application gets the key only when the screen answers false; the key goes up on the
    // screen in either case.
    if (!Screen::current().key(rt::events::KEY_DOWN, key, text, shift))
        rt::application().pressKey(key, text, shift);
    Screen::current().key(rt::events::KEY_UP, key, text, shift);
    wait(Pace::FRAME);
}

void Pupil::type(const QString& text) {
    note("type \"" + text + "\"");
    // Taken as whole code points, so a character that needs two QChars is still one key. The codes
    // of Qt's letter keys are those of the capitals, hence toUpper() below.
    for (const char32_t character : text.toUcs4()) {
        if (character == '\n')
            strike(Qt::Key_Return, "\r");
        else
            strike(int(QChar::toUpper(character)), QString::fromUcs4(&character, 1));
    }
}

void Pupil::fill(const Thing& input, const QString& text) {
    tap(input);
    if (!Screen::current().keyboardClient()) giveUp(input.description() + " takes no keys");
    // Blanks count too, though she does not read them.
    const auto field = std::dynamic_pointer_cast<rt::TextInput>(find(input));
    // The tap may leave the cursor anywhere. One Delete and one Backspace for each character empty
    // the field from both sides, and with nothing left there they have no more to erase.
    for (qsizetype left = (field ? field->text() : read(input)).size(); left > 0; --left) {
        strike(Qt::Key_Delete, {});
        strike(Qt::Key_Backspace, "\b");
    }
    type(text);
}

void Pupil::pressKey(Qt::Key key) {
    note("press the key " + QKeySequence(key).toString());
    const std::map<int, QString> texts{{Qt::Key_Return, "\r"},
                                       {Qt::Key_Backspace, "\b"},
                                       {Qt::Key_Tab, "\t"},
                                       {Qt::Key_Space, " "}};
    // Other keys, such as Back, come without a text.
    strike(key, texts.contains(key) ? texts.at(key) : QString());
}

void Pupil::goToBackground() {
    note("go to the background");
    rt::application().deactivate();
    wait(afterStep);
}

void Pupil::comeBack() {
    note("come back");
    rt::application().activate();
    wait(afterStep);
}

qint64 Pupil::say(const QString& text, const QString& voiceName) {
    note("say \"" + text + "\"");
    const rt::Pcm speech{throat(text, voiceName), voice::RATE};
    rt::Recorder::feed(speech);
    // Rounded up, so that waiting this long covers the last part of a millisecond too.
    return qint64(std::ceil(speech.length()));
}

void Pupil::look(const QString& picture) {
    // She rests only for a picture that will be taken, so without a camera no time passes. The
    // camera is not owned and must live as long as it is set here.
    if (camera && camera->covers(picture)) wait(restBeforePicture);
    glance(picture);
}

void Pupil::glance(const QString& picture) {
    if (camera && camera->covers(picture)) camera->take(picture);
}

void Pupil::note(const QString& step) {
    _diary += step;
}

void Pupil::giveUp(const QString& reason) const {
    // Of 12 steps it begins at index 4; of 3 it would be -5, which is raised to 0 to take them
    // all.
    const QStringList last = _diary.mid(std::max<qsizetype>(_diary.size() - stepsInMessage, 0));
    throw Stuck("The pupil is stuck: " + reason + "\nHer last steps: " + last.join("; ") + "\n" +
                sight::describeScreen());
}

}  // namespace scripted
