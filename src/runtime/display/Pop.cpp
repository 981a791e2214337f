/*
 * Animates a view's scale, pivot and alpha so that it grows out of its middle or shrinks back into
 * it. popIn and popOut hand a Pop to the screen's juggler, so a current screen is needed; each
 * advanceTime turns the elapsed time into a share, which show applies.
 */
#include "runtime/display/Pop.h"

#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

namespace rt {

namespace {

// The size at a share of 0; it is not 0 because show divides by the size.
constexpr double SMALLEST = 0.1;

class Pop : public Animatable {
public:
    enum class Way { In, Out };

    Pop(DisplayObject::Ptr view, Way way, double seconds, double scale, const Lifetime& life,
        std::function<void()> done)
        : _view(std::move(view)),
          _way(way),
          _seconds(seconds),
          _scale(scale),
          _life(life.token()),
          _done(std::move(done)),
          _middle(_view->transformedBounds({}).center()) {
        _view->setVisible(true);
        show(shareNow());
    }

    bool isFinished() const override { return _isFinished; }

    void advanceTime(double seconds) override {
        // Stopping at exactly _seconds lets the comparison below find the end.
        _time = std::min(_time + seconds, _seconds);
        const bool isCalledOff = _life.expired() || _view->isDisposed();
        _isFinished = isCalledOff || _time == _seconds;
        // Shrinking also ends at a share of 1, so a view hidden by popOut has its full size when
        // it is next made visible.
        show(_isFinished ? 1 : shareNow());
        if (!_isFinished || isCalledOff) return;
        if (_way == Way::Out) _view->setVisible(false);
        if (_done) _done();
    }

private:
    double shareNow() const {
        // A duration of 0 counts as complete and avoids dividing by 0.
        const double progress = _seconds > 0 ? _time / _seconds : 1;
        return _way == Way::In ? transitionByName("easeInOutBack")(progress)
                               : 1 - transitionByName("easeInBack")(progress);
    }

    void show(double share) {
        const double size = 1 - (1 - SMALLEST) * (1 - share);
        // Keeps the middle in place while the size changes. With a middle of 100 and a size of 0.5
        // the pivot is -100, and (100 + 100) * 0.5 is 100 again.
        const QPointF pivot = _middle * (1 - 1 / size);
        _view->setScale(_scale * size);
        _view->setPivotX(pivot.x());
        _view->setPivotY(pivot.y());
        _view->setAlpha(std::clamp(share, 0.0, 1.0));
    }

    DisplayObject::Ptr _view;
    Way _way;
    double _seconds;
    double _scale;
    Lifetime::Token _life;
    std::function<void()> _done;
    QPointF _middle;
    double _time = 0;
    bool _isFinished = false;
};

}  // namespace

void popIn(const DisplayObject::Ptr& view, double seconds, const Lifetime& life,
           std::function<void()> done, double scale) {
    Screen::current().juggler().add(
        std::make_shared<Pop>(view, Pop::Way::In, seconds, scale, life, std::move(done)));
}

void popOut(const DisplayObject::Ptr& view, double seconds, const Lifetime& life,
            std::function<void()> done, double scale) {
    Screen::current().juggler().add(
        std::make_shared<Pop>(view, Pop::Way::Out, seconds, scale, life, std::move(done)));
}

}  // namespace rt
