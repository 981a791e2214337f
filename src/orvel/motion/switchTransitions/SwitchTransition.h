#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Tween.h"

#include <optional>
#include <variant>

namespace orvel {

struct SwitchTransionType {
    static inline const QString NONE = "none";
    static inline const QString FADE = "fade";
    static inline const QString SLIDE = "slide";
    static inline const QString COVER = "cover";
    static inline const QString REVEAL = "reveal";
    static inline const QString POPUP = "popup";
};

/// By the name that rt::transitionByName knows, or as a function.
using Ease = std::variant<QString, rt::Transition>;

/// What is not given stays as it is, and a kind passes over what it does not have.
///
///     {.name = SwitchTransionType::COVER, .duration = 1}
struct SwitchTransitionProps {
    std::optional<QString> name = {};
    std::optional<double> duration = {};  // seconds
    std::optional<Ease> ease = {};
    std::optional<QString> direction = {};
    /// For both of the next two.
    std::optional<double> distance = {};
    std::optional<double> horizontalDistance = {};
    std::optional<double> verticalDistance = {};
    std::optional<bool> hasShadow = {};
    std::optional<double> aimAlphaRatio = {};
    std::optional<double> aimScaleRatio = {};

    /// These, with what the others give laid over them.
    SwitchTransitionProps with(const SwitchTransitionProps& others) const;
};

/// Moves the view that goes against the view that comes, on the frame clock. At its end both are as
/// they were before. It lives until its own callbacks have returned.
class SwitchTransition : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<SwitchTransition>;

    /// Throws ArgumentError for a value that the kind does not allow.
    virtual void setProperties(const SwitchTransitionProps& props);
    /// Throws ArgumentError for an unknown ease.
    void play();
    /// Without the complete callback.
    void stop();
    bool isRunning() const { return _isRunning; }
    /// From 0 to 1, eased.
    double tweenProgress() const { return _progress; }
    void setTweenProgress(double progress);

    void dispose() override;

    QString name;
    double duration = 0.25;
    Ease ease = "easeOut";
    rt::DisplayObject::Ptr currentTarget, nextTarget;
    int currentTargetIndex = 0;
    int nextTargetIndex = 0;
    std::function<void()> onTweenPlayCallback, onTweenStopCallback, onTweenCompleteCallback;

protected:
    /// Notes how the views are.
    virtual void onTweenPlay() {}
    virtual void onTweenUpdate(double /*progress*/) {}
    /// Puts them back.
    virtual void onTweenStop() {}

private:
    void leaveClock();

    std::weak_ptr<rt::Tween> _tween;  // it holds the transition
    double _progress = 0;
    bool _isRunning = false;
};

using ISwitchTransition = SwitchTransition;

}  // namespace orvel
