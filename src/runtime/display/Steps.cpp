/*
 * Builds a list of steps and works through it, each step being handed a function that starts the
 * one after it. Calls, delays and tweens all become entries made by await(), so advance() alone
 * decides whether the next one runs. run() moves the list into a shared Run, which the functions
 * handed out keep alive between steps.
 */
#include "runtime/display/Steps.h"

#include "runtime/base/Clock.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

namespace rt {

namespace {

/// Steps under way. Whatever the present step waits for holds them.
struct Run {
    Lifetime::Token life;
    std::vector<std::function<void(Steps::Done)>> steps;
    size_t next = 0;
};

// The index tells a first call from a repeated one: after step 0, advance(run, 1) raises next from
// 1 to 2, so a second call with 1 is dropped.
void advance(const std::shared_ptr<Run>& run, size_t index) {
    if (run->life.expired() || index != run->next || index == run->steps.size()) return;
    // Must precede the step, which may finish at once and come back here with index + 1.
    ++run->next;
    run->steps[index]([run, index] { advance(run, index + 1); });
}

class TweenWhile : public Tween {
public:
    TweenWhile(Lifetime::Token life, const DisplayObject::Ptr& target, double seconds,
               const QString& transition)
        : Tween(target, seconds, transition), _life(std::move(life)) {}

    void advanceTime(double seconds) override {
        // Once stopped, the base class returns before it moves a property or calls onComplete.
        if (_life.expired()) stop();
        Tween::advanceTime(seconds);
    }

private:
    Lifetime::Token _life;
};

}  // namespace

Steps& Steps::then(std::function<void()> call) {
    if (!call) return *this;
    return await([call = std::move(call)](const Done& done) {
        call();
        done();
    });
}

Steps& Steps::wait(qint64 ms) {
    if (ms <= 0) return *this;
    return await([ms](const Done& done) {
        // The callback owns the lifetime it is bound to, so the delay outlasts this function.
        const auto timer = std::make_shared<Lifetime>();
        clock().after(ms, *timer, [timer, done] { done(); });
    });
}

Steps& Steps::await(std::function<void(Done)> start) {
    _steps.push_back(std::move(start));
    return *this;
}

Steps& Steps::tween(DisplayObject::Ptr target, double seconds, Properties to, QString transition) {
    if (!target) return *this;
    return await([=, life = _life](const Done& done) {
        const auto tween = std::make_shared<TweenWhile>(life, target, seconds, transition);
        for (const auto& [property, end] : to)
            tween->animate(property, end);
        tween->onComplete = done;
        Screen::current().juggler().add(tween);
    });
}

Steps& Steps::startTween(DisplayObject::Ptr target, double seconds, Properties to,
                         QString transition) {
    // The copy brings the lifetime token along; its steps are cleared so that earlier ones don't
    // run twice.
    Steps beside = *this;
    beside._steps.clear();
    beside.tween(std::move(target), seconds, std::move(to), std::move(transition));
    // The captured object is const and run() empties its own, hence the copy.
    return then([beside] { Steps(beside).run(); });
}

void Steps::run() {
    advance(std::make_shared<Run>(Run{_life, std::exchange(_steps, {})}), 0);
}

}  // namespace rt
