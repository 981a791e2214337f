#pragma once

#include "clientlib/sound/SoundObject.h"
#include "plumo/SUSkeletonMovie.h"
#include "runtime/display/Steps.h"
#include "runtime/display/TouchLock.h"

namespace orvel {

class PageSteps;

/// What a page or a view has under way. PageBehavior and PageView each have one.
class PendingSteps {
public:
    /// What steps reach beyond their arguments.
    struct Page {
        std::function<SoundObject::Ptr(const QString& name)> findEffect;
        std::weak_ptr<rt::DisplayObject> appView, sceneView;
    };

    PendingSteps();
    PendingSteps(const PendingSteps&) = delete;
    ~PendingSteps() { end(); }

    void setPage(Page page);
    PageSteps steps();
    /// For listeners and timers of one's own; cancel() restarts it.
    const rt::Lifetime& life() const;

    /// No further step runs. Locks open, the steps' sounds and movies stop, and what blinks, shakes
    /// or wiggles is at rest again. What a tween has moved stays where it is.
    void cancel();
    /// The same for good, and without calling the owner's functions.
    void end();

private:
    friend class PageSteps;
    struct State;
    std::shared_ptr<State> _state;
};

/// rt::Steps with what pages need. All times are seconds on the frame clock.
///
///     steps()
///         .lockApp()
///         .hear(Effect::CORRECT)
///         .wait(2)
///         .tween(_answers, 1, {{"alpha", 1}})
///         .then([this] { showAnswer(); })
///         .run();
///
/// A lock opens at unlock(), after the last step, at a reset, or when the steps can go no further.
/// A step whose sound, movie or view is missing is over at once.
class PageSteps {
public:
    using Call = std::function<void()>;
    /// What follows when somebody stops a sound that is waited for.
    enum class WhenCut { Drop, GoOn };

    // As in rt::Steps.
    PageSteps& then(Call call);
    PageSteps& await(std::function<void(rt::Steps::Done)> start);
    PageSteps& tween(rt::DisplayObject::Ptr target, double seconds, rt::Steps::Properties to,
                     QString transition = "linear");
    PageSteps& startTween(rt::DisplayObject::Ptr target, double seconds, rt::Steps::Properties to,
                          QString transition = "linear");

    PageSteps& wait(double seconds);
    /// Calls in every frame with the share of the time that has passed, and last with 1.
    PageSteps& animate(double seconds, std::function<void(double progress)> show);

    PageSteps& lock(rt::DisplayObject::Ptr view);
    /// All layers of the book, or only this page; both include the close button.
    PageSteps& lockApp();
    PageSteps& lockScene();
    /// Every lock that these steps hold.
    PageSteps& unlock();

    /// Starts a sound of the page's theme or of the shared one, and goes on.
    PageSteps& play(const QString& effect);
    PageSteps& play(SoundObject::Ptr sound);
    /// The same, and waits for its end.
    PageSteps& hear(const QString& effect, WhenCut cut = WhenCut::Drop);
    PageSteps& hear(SoundObject::Ptr sound, WhenCut cut = WhenCut::Drop);
    /// Shows the movie, plays it once and waits for its end.
    PageSteps& watch(plumo::SUSkeletonMovie::Ptr movie);

    /// Twice off and on again; it takes 2.6 s.
    PageSteps& blink(std::function<void(bool isShown)> show);
    PageSteps& blink(std::vector<rt::DisplayObject::Ptr> views);
    /// "No": it turns to and fro about its pivot for 0.8 s.
    PageSteps& shake(rt::DisplayObject::Ptr view, double radians);
    /// "Here": it wobbles like jelly about the scale that it has, for 0.6 s.
    PageSteps& wiggle(rt::DisplayObject::Ptr view);

    /// After a wrong answer: "wrong", the blink, unlock(), "try_again". Lock before it:
    ///
    ///     steps().lockApp().wrongBlinkTryAgain(showWrongCards).then(sendThemHome).run();
    PageSteps& wrongBlinkTryAgain(std::function<void(bool isShown)> show);

    void run();

private:
    friend class PendingSteps;
    using State = PendingSteps::State;

    explicit PageSteps(const std::shared_ptr<State>& state);
    /// Its `undo` is called when the steps are cancelled before this one has ended.
    PageSteps& awaitOrUndo(std::function<void(rt::Steps::Done)> start, Call undo);
    /// Runs beside the steps that follow.
    PageSteps& meanwhile(PageSteps beside);

    std::shared_ptr<State> _state;
    rt::Steps _steps;
    std::shared_ptr<std::vector<rt::TouchLock>> _locks;
};

}  // namespace orvel
