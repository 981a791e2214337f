/*
 * Builds chains of timed page actions on rt::Steps, so that one cancel() can stop them and bring
 * the page to rest. The PageSteps that a PendingSteps hands out share its State and do their
 * waiting within its lifetime. Locks and undos enter the State when their step begins, not when it
 * is queued, and only as weak pointers, so the State does not keep dropped steps alive.
 */
#include "orvel/sceneBehaviors/common/PageSteps.h"

#include "orvel/sceneBehaviors/common/utils/TwinkleUtil.h"
#include "orvel/views/SceneCommonUIConst.h"
#include "runtime/display/EachFrame.h"

#include <numbers>

namespace orvel {
namespace {

using Done = rt::Steps::Done;
using Locks = std::vector<rt::TouchLock>;

constexpr double SHAKE_SECONDS = 0.8;
constexpr int SHAKES = 4;
constexpr double WIGGLE_STEP_SECONDS = 0.1;
/// How much wider, and how much lower, after each step.
constexpr std::array WIGGLES{0.0, 0.1, -0.08, 0.06, -0.04, 0.02, 0.0};

double wiggleAt(double progress) {
    const double place = progress * (WIGGLES.size() - 1);
    const size_t step = std::min(size_t(place), WIGGLES.size() - 2);
    return std::lerp(WIGGLES[step], WIGGLES[step + 1], place - double(step));
}

template <class T>
void remember(std::vector<std::weak_ptr<T>>& list, const std::shared_ptr<T>& entry) {
    // Clears out entries of steps that are gone, so that the list does not grow as long as the
    // page lives.
    std::erase_if(list, [](const auto& old) { return old.expired(); });
    list.push_back(entry);
}

}  // namespace

/// Locks and undos belong to the steps that run, so they go with steps that nobody will continue.
struct PendingSteps::State {
    Page page;
    std::vector<std::weak_ptr<Locks>> locks;
    std::vector<std::weak_ptr<PageSteps::Call>> undos;
    // Set by end() and not taken back; after that cancel() starts no new lifetime.
    bool isOver = false;
    rt::Lifetime life;
};

PendingSteps::PendingSteps() : _state(std::make_shared<State>()) {}

void PendingSteps::setPage(Page page) {
    _state->page = std::move(page);
}

PageSteps PendingSteps::steps() {
    return PageSteps(_state);
}

const rt::Lifetime& PendingSteps::life() const {
    return _state->life;
}

void PendingSteps::cancel() {
    // The lifetime goes first, so nothing that the undos stop can continue a chain. A restart
    // leaves a fresh one for later steps.
    _state->isOver ? _state->life.end() : _state->life.restart();
    // Both lists are swapped out before the loops, so a call that registers something new does not
    // disturb them.
    for (const auto& entry : std::exchange(_state->locks, {}))
        if (const auto locks = entry.lock()) locks->clear();
    for (const auto& entry : std::exchange(_state->undos, {}))
        if (const auto undo = entry.lock(); undo && *undo) (*undo)();
}

void PendingSteps::end() {
    // Comes before cancel(), since both cancel() and the undo of blink() read it.
    _state->isOver = true;
    _state->page = {};
    cancel();
}

// Each chain has its own list of locks, so unlock() does not open those of another.
PageSteps::PageSteps(const std::shared_ptr<State>& state)
    : _state(state), _steps(state->life), _locks(std::make_shared<Locks>()) {}

void PageSteps::run() {
    // Queued as the last step, so that a lock opens even if the chain never asked for it.
    unlock();
    _steps.run();
}

PageSteps& PageSteps::then(Call call) {
    _steps.then(std::move(call));
    return *this;
}

PageSteps& PageSteps::await(std::function<void(Done)> start) {
    _steps.await(std::move(start));
    return *this;
}

PageSteps& PageSteps::awaitOrUndo(std::function<void(Done)> start, Call undo) {
    return await([state = _state, start = std::move(start), undo = std::move(undo)](Done done) {
        // The copy is made when the step begins and emptied before done(), so a cancel during a
        // later step does not undo this one. The State knows it only weakly; the callback given to
        // `start` keeps it alive.
        const auto due = std::make_shared<Call>(undo);
        remember(state->undos, due);
        start([due, done = std::move(done)] {
            *due = {};
            done();
        });
    });
}

PageSteps& PageSteps::meanwhile(PageSteps beside) {
    // The captured steps are const inside this call and run() changes them, hence the copy.
    return then([beside = std::move(beside)] { PageSteps(beside).run(); });
}

PageSteps& PageSteps::tween(rt::DisplayObject::Ptr target, double seconds, rt::Steps::Properties to,
                            QString transition) {
    _steps.tween(std::move(target), seconds, std::move(to), std::move(transition));
    return *this;
}

PageSteps& PageSteps::startTween(rt::DisplayObject::Ptr target, double seconds,
                                 rt::Steps::Properties to, QString transition) {
    _steps.startTween(std::move(target), seconds, std::move(to), std::move(transition));
    return *this;
}

PageSteps& PageSteps::wait(double seconds) {
    // No time, no step: the chain does not even wait for a frame.
    if (seconds <= 0) return *this;
    return await([life = _state->life.token(), seconds](Done done) {
        rt::afterFrames(life, seconds, std::move(done));
    });
}

namespace {

// Adds up the frame times and calls `show` with the share reached. For 0.8 s and frames of 0.3 s
// that is 0.375, 0.75 and then 1, as the overshoot is cut off. The last `show` comes before
// done(), so the next step finds the final look.
std::function<void(Done)> progressing(rt::Lifetime::Token life, double seconds,
                                      std::function<void(double)> show) {
    return [=](Done done) {
        rt::eachFrame(life, [=, time = 0.0](double passed) mutable {
            time += passed;
            const bool goesOn = time < seconds;
            show(goesOn ? time / seconds : 1);
            if (!goesOn) done();
            return goesOn;
        });
    };
}

}  // namespace

PageSteps& PageSteps::animate(double seconds, std::function<void(double)> show) {
    return await(progressing(_state->life.token(), seconds, std::move(show)));
}

PageSteps& PageSteps::lock(rt::DisplayObject::Ptr view) {
    // The lock closes when the chain gets here, so steps queued before it leave the view
    // touchable.
    return then([state = _state, locks = _locks, view = std::weak_ptr(view)] {
        locks->emplace_back(view.lock());
        remember(state->locks, locks);
    });
}

PageSteps& PageSteps::lockApp() {
    return lock(_state->page.appView.lock());
}

PageSteps& PageSteps::lockScene() {
    return lock(_state->page.sceneView.lock());
}

PageSteps& PageSteps::unlock() {
    return then([locks = _locks] { locks->clear(); });
}

PageSteps& PageSteps::play(const QString& effect) {
    // The sound gets a chain of its own on the same State: the next step follows at once, yet
    // cancel() still stops the sound.
    return meanwhile(PageSteps(_state).hear(effect));
}

PageSteps& PageSteps::play(SoundObject::Ptr sound) {
    return meanwhile(PageSteps(_state).hear(std::move(sound)));
}

PageSteps& PageSteps::hear(const QString& effect, WhenCut cut) {
    const auto& find = _state->page.findEffect;
    // The sound is looked up when the step is queued, not when it is played. A name without a
    // sound gives null, which adds no step.
    return hear(find ? find(effect) : nullptr, cut);
}

PageSteps& PageSteps::hear(SoundObject::Ptr sound, WhenCut cut) {
    if (!sound) return *this;
    const auto start = [life = _state->life.token(), sound, cut](const Done& done) {
        // A stop is told to nobody, so the frames look for it.
        const auto waiting = std::make_shared<rt::Lifetime>();
        const auto next = std::make_shared<Done>(done);
        // The listener gets only a raw and a weak pointer. The frame callback owns what they point
        // to, so when it is dropped with the lifetime, the listener goes too.
        const auto goOn = [waiting = waiting.get(), next = std::weak_ptr(next)] {
            waiting->end();
            (*next.lock())();
        };
        sound->on(SoundObject::SOUND_END, *waiting, goOn);
        sound->play();
        // A sound that does not get going would send no end, so the chain moves on at once.
        if (!sound->isPlaying()) return goOn();
        rt::eachFrame(life, [sound, cut, waiting, next, goOn](double) {
            if (waiting->token().expired()) return false;
            // A paused sound may still go on, so it counts as playing.
            if (sound->isPlaying() || sound->paused()) return true;
            // Here the sound was stopped before its end. With Drop nobody calls `done`, the chain
            // is let go, and its locks open with it.
            if (cut == WhenCut::GoOn) goOn();
            return false;
        });
    };
    return awaitOrUndo(start, [sound] { sound->stop(); });
}

PageSteps& PageSteps::watch(plumo::SUSkeletonMovie::Ptr movie) {
    if (!movie || !movie->armature()) return *this;
    const auto start = [life = _state->life.token(), movie](const Done& done) {
        movie->setVisible(true);
        movie->play(1);
        rt::eachFrame(life, [movie, done](double) {
            if (movie->isPlaying()) return true;
            // For a disposed movie the chain ends here instead of going on with a view that is
            // gone.
            if (!movie->isDisposed()) done();
            return false;
        });
    };
    return awaitOrUndo(start, [movie] { movie->stop(); });
}

PageSteps& PageSteps::blink(std::function<void(bool)> show) {
    // Shared by both calls: the start fills it in, and the undo reads it. It is empty as long as
    // the step has not begun.
    const auto twinkler = std::make_shared<std::weak_ptr<Twinkler>>();
    return awaitOrUndo([=](const Done& done) { *twinkler = TwinkleUtil::twinkling(show, done); },
                       [=, state = _state.get()] {
                           TwinkleUtil::stopTwinkling(twinkler->lock());
                           // A cancel can fall into a moment when the views are off, so they are
                           // shown again; after end() the owner's function is left alone.
                           if (!state->isOver) show(true);
                       });
}

PageSteps& PageSteps::blink(std::vector<rt::DisplayObject::Ptr> views) {
    return blink([views = std::move(views)](bool isShown) {
        for (const auto& view : views)
            view->setVisible(isShown);
    });
}

PageSteps& PageSteps::shake(rt::DisplayObject::Ptr view, double radians) {
    if (!view) return *this;
    const auto rest = [view] { view->setRotation(0); };
    const auto turn = [=](double progress) {
        // Four full swings. Progress 1/16 gives the sine of a quarter circle, 1, and thus the full
        // angle. The cube keeps the sign but makes the view linger near rest between the peaks.
        view->setRotation(std::pow(std::sin(SHAKES * 2 * std::numbers::pi * progress), 3) *
                          radians);
    };
    // `rest` serves as undo and also as the next step, because the last sine is only nearly 0.
    return awaitOrUndo(progressing(_state->life.token(), SHAKE_SECONDS, turn), rest).then(rest);
}

PageSteps& PageSteps::wiggle(rt::DisplayObject::Ptr view) {
    if (!view) return *this;
    const auto scale = std::make_shared<QPointF>();
    const auto squash = [=](double progress) {
        // Width and height change in opposite ways: at 0.1 the view is 1.1 times as wide and 0.9
        // times as high.
        view->setScaleX(scale->x() * (1 + wiggleAt(progress)));
        view->setScaleY(scale->y() * (1 - wiggleAt(progress)));
    };
    const double seconds = WIGGLE_STEP_SECONDS * (WIGGLES.size() - 1);
    // Read when the chain gets here, so a scale that earlier steps have changed is the one to
    // return to. The undo's squash(0) restores exactly that, as the first wiggle is 0.
    then([=] { *scale = {view->scaleX(), view->scaleY()}; });
    return awaitOrUndo(progressing(_state->life.token(), seconds, squash), [=] { squash(0); });
}

PageSteps& PageSteps::wrongBlinkTryAgain(std::function<void(bool)> show) {
    // blink() is the only step here that takes time: "wrong" sounds along with it, and touches are
    // free again when "try again" starts.
    return play(Effect::WRONG).blink(std::move(show)).unlock().play(Effect::TRY_AGAIN);
}

}  // namespace orvel
