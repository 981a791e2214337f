#pragma once

#include "pupil/Pace.h"
#include "pupil/Thing.h"
#include "runtime/base/Error.h"
#include "runtime/display/Touch.h"

#include <QStringList>

#include <map>
#include <variant>

namespace scripted {

/// A step could not be done. The message tells the last steps and what was on the screen.
class Stuck : public rt::Error {
    using Error::Error;
};

/// Where a finger goes: onto a thing, into an area or to a point. These two are in the units of the
/// app's stage.
struct Spot {
    template <std::convertible_to<Thing> T>
    Spot(const T& thing) : place(Thing(thing)) {}
    Spot(const QRectF& area) : place(area) {}
    Spot(QPointF point) : Spot(QRectF(point, QSizeF(0, 0))) {}
    Spot(double x, double y) : Spot(QPointF(x, y)) {}

    std::variant<QRectF, Thing> place;
};

enum class Direction { Left, Right, Up, Down };

/// Who takes pictures of the pupil's way: the tour.
class Camera {
public:
    virtual ~Camera() = default;
    virtual bool covers(const QString& picture) const = 0;
    /// Whether a picture whose name begins so would be saved.
    virtual bool wants(const QString& beginning) const = 0;
    virtual void take(const QString& picture) = 0;
};

/// Uses whatever is on the screen as only a child can: she sees what is visible, and her finger
/// meets what lies on top. Time passes only during her steps.
///
/// A step waits by itself until its thing is there, stands still and can be touched. It throws
/// Stuck when that does not come, or when an exception has reached rt::deliver meanwhile.
class Pupil {
public:
    static constexpr qint64 PATIENCE = 30'000;  // ms on the clock

    explicit Pupil(rt::ManualClock& clock);
    ~Pupil();
    Pupil(const Pupil&) = delete;

    // What she sees now. No time passes.

    /// Also when something lies over it.
    bool sees(const Thing& thing) const { return bool(find(thing)); }
    bool canTouch(const Thing& thing) const;
    /// The one in front; null when there is none.
    rt::DisplayObject::Ptr find(const Thing& thing) const;
    /// From the back to the front.
    std::vector<rt::DisplayObject::Ptr> all(const Thing& thing) const;
    /// The texts in it, with blanks between them; empty when it is not there.
    QString read(const Thing& thing) const;
    /// Every text on the screen.
    QStringList texts() const;

    // Waiting.

    void wait(qint64 ms);
    rt::DisplayObject::Ptr waitFor(const Thing& thing, qint64 longestMs = PATIENCE);
    template <class T>
    std::shared_ptr<T> waitFor(const Thing& thing = Thing::of<T>()) {
        const Thing kind = Thing::of<T>();
        return std::dynamic_pointer_cast<T>(waitFor(
            thing.where("(" + kind.description() + ")",
                        [kind](const rt::DisplayObject& object) { return kind.matches(object); })));
    }
    void waitUntilGone(const Thing& thing, qint64 longestMs = PATIENCE);
    /// Answers the point that a tap would go to.
    QPointF waitToTouch(const Thing& thing, qint64 longestMs = PATIENCE);
    void waitToRead(const Thing& thing, const QString& text);
    void waitUntil(const QString& what, const std::function<bool()>& condition,
                   qint64 longestMs = PATIENCE);
    /// The same for what may as well not come.
    bool comesTrue(const std::function<bool()>& condition, qint64 longestMs = PATIENCE);
    /// Waits for it. Its middle is a Spot also where the thing is locked or covered.
    QRectF areaOf(const Thing& thing);

    // Fingers.

    void tap(const Spot& spot);
    /// A habit of some children: each of her taps is a double one.
    bool tapsTwice = false;
    /// The second tap may reach nothing but what the first one met, nor silence what that has
    /// started: else she is stuck.
    void doubleTap(const Spot& spot, qint64 pause = 40);
    /// Taps that place every so many ms until it has helped.
    void keepTapping(const Spot& spot, qint64 interval, const std::function<bool()>& hasHelped);
    void hold(const Spot& spot, qint64 ms = 1000);
    /// She stops before she lifts the finger. The goal need not be touchable.
    void drag(const Spot& from, const Spot& to, qint64 ms = 300);
    /// A habit of most children: she takes what she drags near its edge, each time on another side,
    /// and lets go on that side of the thing or area that she drags it to.
    bool dragsByTheEdge = false;
    /// To the place to which a tap sends it, too. Only with that habit she drags it there.
    void bring(const Thing& thing, const Spot& place);
    /// The drag begins where she has just tapped, without a pause.
    void tapAndDrag(const Spot& from, const Spot& to);
    /// The finger rests before it moves, as it does while she reads.
    void dragSlowly(const Spot& from, const Spot& to, qint64 ms = 600);
    /// Briskly, through the middle of the screen or from a spot.
    void swipe(Direction direction, double distance = 400);
    void swipe(const Spot& from, Direction direction, double distance = 400);
    /// Drags the list on, then back, until the thing can be touched.
    void scrollTo(const Thing& thing, const Thing& list, Direction direction = Direction::Up);

    /// The parts of all these, for a picture in mid-drag, a crooked line or a second finger.
    void press(const Spot& spot, int finger = 0);
    void moveTo(const Spot& spot, qint64 ms = 300, int finger = 0);
    void lift(int finger = 0);
    /// The system takes the finger away, as when a call comes in.
    void cancelTouch(int finger = 0);

    // Keys of a real keyboard, and of the tablet.

    void type(const QString& text);
    /// Taps a text input, erases what is in it and types.
    void fill(const Thing& input, const QString& text);
    void pressKey(Qt::Key key);
    void pressBack() { pressKey(Qt::Key_Back); }
    void goToBackground();
    void comeBack();

    // Her voice.

    /// Into the microphone: a running recording hears it from now on, else the next one from its
    /// start. No time passes; answers how many ms it takes. The voices are those of lessons; of the
    /// children the school understands "boy" best.
    qint64 say(const QString& text, const QString& voiceName = "boy");

    // Pictures. In a test these do nothing.

    /// The tour lets things come to rest for a moment and saves a picture.
    void look(const QString& picture);
    /// The same at once, for what does not last.
    void glance(const QString& picture);
    /// False when the tour would save no picture whose name begins so: that way can be spared.
    bool isAskedFor(const QString& beginning) const { return !camera || camera->wants(beginning); }
    Camera* camera = nullptr;

    /// For a way that cannot go on.
    [[noreturn]] void giveUp(const QString& reason) const;
    /// Enters a step into her diary, whose end is part of the message when she is stuck.
    void note(const QString& step);
    const QStringList& diary() const { return _diary; }
    Pace& pace() { return _pace; }

private:
    struct Reach {
        rt::DisplayObject::Ptr object;
        QPointF point;
    };
    std::optional<Reach> reach(const Thing& thing) const;
    QString obstacleTo(const Thing& thing) const;
    QPointF startOf(const Spot& spot, QPointF place = {});
    QPointF goalOf(const Spot& spot);
    QPointF startDrag(const Spot& spot);
    void dragAfter(qint64 rest, const Spot& from, const Spot& to, qint64 ms);
    rt::DisplayObject::Ptr targetOfPress(QPointF point);
    bool scrollsTo(const Thing& thing, const Thing& list, QPointF way);
    void putDown(QPointF point, int finger = 0);
    void slide(QPointF goal, qint64 ms, int finger = 0);
    void release(rt::TouchPhase phase, int finger = 0);
    void strike(int key, const QString& text);

    rt::ManualClock& _clock;
    Pace _pace{_clock};
    std::map<int, QPointF> _fingers;
    QPointF _lastTouch;
    QPointF _side;  // on which she drags; none is the middle
    size_t _drags = 0;
    qint64 _endOfDoubleTap = 0;
    QStringList _diary;
};

}  // namespace scripted
