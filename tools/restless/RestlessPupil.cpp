/*
 * Plays a pupil who does random things to the app, to find what breaks it. fidget() takes one
 * habit after the other from step(), and most touches get their point from aim(), which picks
 * among the objects now on the stages. Some habits disturb the school server or the network, and
 * mend() undoes that. Choices come from a generator seeded in the constructor, so the order of the
 * draws matters. returnToLobby() mends everything and then looks for ways out until the lobby is
 * reached.
 */
#include "restless/RestlessPupil.h"

#include "pupil/Sight.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Registration.h"
#include "runtime/app/Application.h"
#include "runtime/app/Dialogs.h"
#include "runtime/base/Device.h"
#include "runtime/display/Screen.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "shell/core/view/LoadingViewMdt.h"

#include <QRegularExpression>

using rt::DisplayObject;
using school::Fault;
using scripted::Direction;
namespace sight = scripted::sight;

namespace {

constexpr int stepsBetweenDrawings = 8;
constexpr int mostStepsAway = 15;
constexpr int mostLockedSteps = 6;
constexpr qint64 longestLock = 300'000;  // ms; time-outs and their retries
constexpr int triesToLeave = 150;
constexpr qint64 timeForATry = 1500;  // ms

// Looks for the words anywhere in the name and in any case, but home only at its end: btnHome
// leads out, homework does not.
bool leadsOut(const QString& name) {
    static const QRegularExpression words(
        "close|back|exit|quit|leave|cancel|skip|home$|touchBg|^touchArea$|btnFull|取消",
        QRegularExpression::CaseInsensitiveOption);
    return name.contains(words);
}

bool agrees(const QString& name) {
    static const QRegularExpression words("ok|yes|confirm|sure|finish|继续|知道",
                                          QRegularExpression::CaseInsensitiveOption);
    return name.contains(words);
}

QString presentPage() {
    const auto pages = KidoraFacade::getInstance().proxy<MdtSwitchProxy>();
    return pages ? pages->getCurtMdtName() : QString();
}

bool isAnyName(const QString&) {
    return true;
}

/// What has a name or listens to touches, and is not locked.
void collectTargets(const rt::Sprite& root, std::vector<DisplayObject::Ptr>& found,
                    bool isInFigure = false) {
    // An invisible or untouchable object hides its whole subtree from the search. Inside a figure,
    // at any depth, a name counts only if it starts with btn, while a touch listener counts
    // everywhere.
    for (const DisplayObject::Ptr& child : root.children()) {
        if (!child->visible() || !child->touchable()) continue;
        const bool isPart = isInFigure || sight::isFigure(*child);
        // The buttons above a video are parts of a figure, and gestures listen for them.
        const bool isNamed = isPart ? child->name().startsWith("btn") : !child->name().isEmpty();
        if (isNamed || child->hasEventListener(rt::events::TOUCH)) found.push_back(child);
        if (const auto* inner = dynamic_cast<const rt::Sprite*>(child.get()))
            collectTargets(*inner, found, isPart);
    }
}

std::vector<DisplayObject::Ptr> targets() {
    std::vector<DisplayObject::Ptr> found;
    collectTargets(*rt::Screen::current().stage(), found);
    collectTargets(*rt::Screen::current().nativeStage(), found);
    return found;
}

}  // namespace

RestlessPupil::RestlessPupil(scripted::Tablet& tablet, unsigned seed)
    : _tablet(tablet), _pupil(tablet.pupil), _random(seed) {
    // Only notes the exit; restartAfterExit() starts the app later, when the listener has
    // returned.
    rt::application().on(rt::Application::EXITING, _life, [this] { _hasExited = true; });
}

// Returns the number of steps done, which is smaller than asked when she has been away from her
// first page for more than 15 steps in a row. Coming back even once starts that count again, and
// so does a single unlocked step for the locked ones.
int RestlessPupil::fidget(int steps) {
    const QString home = presentPage();
    int stepsAway = 0;
    int lockedSteps = 0;
    for (int done = 1; done <= steps; ++done) {
        step();
        _pupil.wait(oneOf({0, 0, 100, 300, 700}));
        restartAfterExit();
        lockedSteps = isLocked() ? lockedSteps + 1 : 0;
        if (lockedSteps > mostLockedSteps) sitOutLock();
        // Drawing has faults of its own to find.
        if (done % stepsBetweenDrawings == 0) rt::Screen::current().snapshot();
        // From the lobby, all of the app is hers.
        const bool isAway = !home.isNull() && home != ScreenName::LOBBY && presentPage() != home;
        stepsAway = isAway ? stepsAway + 1 : 0;
        if (stepsAway > mostStepsAway) return done;
    }
    return steps;
}

bool RestlessPupil::isLocked() const {
    // An alert can be answered, so it does not count as a lock, even if nothing else can be
    // touched.
    if (rt::dialogs::isAlertOpen()) return false;
    const auto loading = KidoraFacade::getInstance().mediator<LoadingViewMdt>();
    return (loading && loading->isWaiting()) || targets().empty();
}

/// At once, as her next mischief might open by chance what would stay locked for a child.
void RestlessPupil::sitOutLock() {
    // Mending comes first, because a silent school or a cut network could keep the screen locked
    // for the whole wait.
    mend();
    _pupil.waitUntil(
        "the screen is unlocked", [this] { return !isLocked(); }, longestLock);
}

void RestlessPupil::step() {
    using Self = RestlessPupil;
    // The shares add up to 100, one for each number from 0 to 99. They are subtracted in turn
    // until the number falls below zero: 30 less 28 leaves 2, and 2 less 7 is negative, so 30
    // means tapHastily. Whoever changes a share must take the difference from another, or some
    // numbers do nothing.
    static const std::pair<int, void (Self::*)()> habits[] = {
        {28, &Self::tap},          {7, &Self::tapHastily},  {15, &Self::doubleTap},
        {3, &Self::hold},          {9, &Self::drag},        {4, &Self::swipe},
        {4, &Self::useTwoFingers}, {2, &Self::loseFinger},  {3, &Self::type},
        {3, &Self::pressKey},      {2, &Self::pressBack},   {3, &Self::leaveForAWhile},
        {5, &Self::wait},          {5, &Self::spoilSchool}, {1, &Self::cutNetwork},
        {6, &Self::mend}};
    int percent = upTo(99);
    for (const auto& [share, habit] : habits)
        if ((percent -= share) < 0) return (this->*habit)();
}

std::optional<RestlessPupil::Target> RestlessPupil::target(
    const std::function<bool(const QString&)>& isLiked) {
    const rt::Screen& screen = rt::Screen::current();
    std::vector<DisplayObject::Ptr> objects = targets();
    std::shuffle(objects.begin(), objects.end(), _random);
    // Mostly buttons and the like.
    if (!oneIn(3))
        std::ranges::stable_partition(objects, [](const DisplayObject::Ptr& object) {
            return object->hasEventListener(rt::events::TOUCH);
        });
    // The first liked object that can really be hit wins. A random point in its area is tried,
    // then the centre, and each counts only if the topmost object there belongs to it, so covered
    // objects are passed over. The path names what is hit, which may be a part of the object.
    for (const DisplayObject::Ptr& object : objects) {
        const auto area = isLiked(object->name()) ? sight::areaOf(*object) : std::nullopt;
        if (!area) continue;
        for (const QPointF point : {anywhereIn(*area), area->center()}) {
            const DisplayObject::Ptr hit = screen.objectAt(sight::pixelAt(point));
            if (hit && hit->isInside(*object)) return Target{sight::pathOf(*hit), point};
        }
    }
    return {};
}

/// She would see little of a screen if she left it as readily as she does all else.
QPointF RestlessPupil::aim() {
    // Drawn once for the whole search, so one aim either allows all ways out or none.
    const bool mayLeave = oneIn(4);
    const auto found = target([&](const QString& name) { return mayLeave || !leadsOut(name); });
    if (!found || oneIn(10)) return anywhereIn(sight::wholeScreen());
    _pupil.note("aim at " + found->path);
    return found->point;
}

QPointF RestlessPupil::anywhereIn(const QRectF& area) {
    // Drawn in a statement of its own, because C++ leaves the order of function arguments open,
    // and the same seed must give the same point everywhere. Other habits call aim() on separate
    // lines for the same reason.
    const double x = _random.bounded(area.width());
    return area.topLeft() + QPointF(x, _random.bounded(area.height()));
}

void RestlessPupil::tap() {
    _pupil.tap(aim());
}

/// The second tap comes before the screen has answered the first.
void RestlessPupil::tapHastily() {
    // Both points are chosen before the first touch, so the second may hit something that the
    // first has just removed. The touches go straight to the screen, hence the note.
    for (const QPointF point : {aim(), aim()}) {
        _pupil.note(QString("jab (%1, %2)").arg(qRound(point.x())).arg(qRound(point.y())));
        for (const auto phase : {rt::TouchPhase::Began, rt::TouchPhase::Ended})
            rt::Screen::current().touch(0, phase, sight::pixelAt(point));
    }
}

void RestlessPupil::doubleTap() {
    const QPointF point = aim();
    _pupil.doubleTap(point, oneOf({40, 120, 200, 280}));
}

void RestlessPupil::hold() {
    const QPointF point = aim();
    _pupil.hold(point, 300 + upTo(2000));
}

void RestlessPupil::drag() {
    const QPointF from = aim();
    const QPointF to = aim();
    const int ms = 40 + upTo(400);
    oneIn(3) ? _pupil.dragSlowly(from, to, ms) : _pupil.drag(from, to, ms);
}

void RestlessPupil::swipe() {
    const QPointF from = aim();
    const auto direction = Direction(upTo(3));
    _pupil.swipe(from, direction, 50 + upTo(600));
}

void RestlessPupil::useTwoFingers() {
    _pupil.press(aim(), 0);
    _pupil.press(aim(), 1);
    // Either finger may go first; 1 - first is the other one, so both are lifted in the end.
    const int first = upTo(1);
    if (oneIn(2)) _pupil.moveTo(aim(), 100, first);
    _pupil.lift(first);
    _pupil.lift(1 - first);
}

void RestlessPupil::loseFinger() {
    _pupil.press(aim());
    if (oneIn(2)) _pupil.moveTo(aim(), 100);
    if (oneIn(2)) leaveForAWhile();
    _pupil.cancelTouch();
}

void RestlessPupil::type() {
    // Besides plain answers there are a lone space, markup with placeholders, a character that
    // takes two UTF-16 units, a very wide word and a line break.
    _pupil.type(oneOf({"cat", "I like it.", "20150002", "hello123", " ", "小雨", "<b>&lt;'\"%1{0}",
                       "😀", "wwwwwwwwwwwwwwwwwwwwwwww", "1\n"}));
}

void RestlessPupil::pressKey() {
    _pupil.pressKey(oneOf({Qt::Key_Return, Qt::Key_Backspace, Qt::Key_Delete, Qt::Key_Tab,
                           Qt::Key_Left, Qt::Key_Right, Qt::Key_Up, Qt::Key_Home, Qt::Key_Menu}));
}

void RestlessPupil::pressBack() {
    _pupil.pressBack();
    // One time in four the question about leaving stays open, for the next habits to meet.
    if (!oneIn(4)) declineToExit();
}

bool RestlessPupil::declineToExit() {
    const bool isAsked = _pupil.sees(scripted::Thing::text("确认退出么？"));
    if (isAsked) _pupil.tap("取消");
    return isAsked;
}

void RestlessPupil::leaveForAWhile() {
    _pupil.goToBackground();
    _pupil.wait(oneOf({0, 500, 5000, 40'000}));
    _pupil.comeBack();
}

void RestlessPupil::wait() {
    const int ms = oneOf({1000, 2000, 3000, 8000});
    _pupil.note(QString("wait %1 ms").arg(ms));
    _pupil.wait(ms);
}

void RestlessPupil::spoilSchool() {
    // The type is spelled out because the compiler cannot deduce it from nested braces.
    auto [words, fault] = oneOf<std::pair<const char*, Fault>>({
        {"is slow", Fault::delay(1500)},
        {"is very slow", Fault::delay(12'000)},
        {"refuses", Fault::refuse("现在不行")},
        {"is out of order", Fault::httpStatus(500)},
        {"talks nonsense", Fault::answer("<html>")},
        {"hangs up", Fault::cut()},
        {"hangs up in mid-answer", Fault::cut(200)},
        {"keeps silent", Fault::silence()},
    });
    fault.times = oneOf({1, 3, 0});
    _pupil.note(QString("the school %1 (%2 times)").arg(words).arg(fault.times));
    _tablet.server.setFault("", fault);
}

/// The app has to find out by itself.
void RestlessPupil::cutNetwork() {
    // Either only the Wi-Fi goes and the network stays, or both go. In the second case the server
    // hangs up as well, so that requests fail and not just the flags change.
    const bool hasNetwork = oneIn(2);
    _pupil.note(hasNetwork ? "the Wi-Fi goes" : "the network goes");
    rt::device().isWifi = false;
    rt::device().hasNetwork = hasNetwork;
    if (!hasNetwork) _tablet.server.setFault("", Fault::cut());
}

void RestlessPupil::mend() {
    _pupil.note("school and network are mended");
    _tablet.server.clearFaults();
    rt::device().hasNetwork = rt::device().isWifi = true;
}

void RestlessPupil::restartAfterExit() {
    // Clears the flag while reading it, so one exit leads to one start.
    if (!std::exchange(_hasExited, false)) return;
    _pupil.note("the app has ended; start it again");
    _tablet.start();
}

void RestlessPupil::returnToLobby() {
    mend();
    const auto isThere = [this] { return ways::isInLobby(_pupil); };
    // She waits before each look, so the screen can settle after the last try. All tries together
    // wait for at least 150 times 1.5 s, or 225 s.
    for (int tries = 0; tries < triesToLeave; ++tries) {
        _pupil.wait(timeForATry);
        if (isThere()) return;
        tryWayOut();
        restartAfterExit();
    }
    _pupil.giveUp("she finds no way back to the lobby");
}

/// Mostly by what a name promises, now and then by anything: a question may want yes or no.
void RestlessPupil::tryWayOut() {
    // Ending the app is no way out.
    if (declineToExit()) return;
    // It lets nobody go who has not thought of a name.
    if (_pupil.canTouch("completeAvatar/account")) return ways::completeAvatar(_pupil);
    // Half the time she looks for consent first. Without a find, she looks three times in four for
    // a way out, and failing that for anything. If nothing can be hit, she taps at random, so
    // every try does something.
    std::optional<Target> found;
    if (oneIn(2)) found = target(agrees);
    if (!found && !oneIn(4)) found = target(leadsOut);
    if (!found) found = target(isAnyName);
    if (found) _pupil.note("aim at " + found->path);
    _pupil.tap(found ? found->point : anywhereIn(sight::wholeScreen()));
}
