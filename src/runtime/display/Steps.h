#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/display/DisplayObject.h"

#include <functional>
#include <vector>

namespace rt {

/// Calls, delays and tweens one after another, written from top to bottom:
///
///     Steps(_life)
///         .then([this] { showMark(); })
///         .wait(800)
///         .tween(_board, 0.5, {{"x", -1024}})
///         .await([this](Steps::Done done) { _voice.play(done); })
///         .then([this] { next(); })
///         .run();
///
/// When the lifetime ends or restarts, no further step runs and the tweens stop where they are.
class Steps {
public:
    using Done = std::function<void()>;
    using Properties = std::vector<std::pair<QString, double>>;

    explicit Steps(const Lifetime& life) : _life(life.token()) {}

    /// An empty function is passed over.
    Steps& then(std::function<void()> call);
    /// Milliseconds on the clock; with 0 the next step follows at once.
    Steps& wait(qint64 ms);
    /// Goes on when `start` has called what it is given, now or later. Only the first call counts.
    Steps& await(std::function<void(Done)> start);
    /// Goes on when the tween has ended; at once without a target, never when that is disposed.
    Steps& tween(DisplayObject::Ptr target, double seconds, Properties to,
                 QString transition = "linear");
    /// Starts the tween and goes on at once, so that it runs beside the next step.
    Steps& startTween(DisplayObject::Ptr target, double seconds, Properties to,
                      QString transition = "linear");

    /// Begins now. This object is empty afterwards and need not be kept.
    void run();

private:
    using Step = std::function<void(Done)>;

    Lifetime::Token _life;
    std::vector<Step> _steps;
};

}  // namespace rt
