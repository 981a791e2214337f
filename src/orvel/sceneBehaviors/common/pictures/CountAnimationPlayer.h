#pragma once

#include "orvel/sceneBehaviors/common/pictures/Figures.h"

namespace orvel {

/// The things that a picture offers for counting: one plays at a time, and each only once.
class CountAnimationPlayer : public rt::EventDispatcher {
public:
    using Ptr = std::shared_ptr<CountAnimationPlayer>;

    // The data of both is the armature of the thing that was tapped.
    static inline const QString ANIMATION_START = "ANIMATION_START";
    static inline const QString ANIMATION_COMPLETE = "ANIMATION_COMPLETE";

    explicit CountAnimationPlayer(const rt::Armature::Ptr& main);

    /// All look uncounted, or counted; what was tapped is not forgotten.
    void stop(bool isBackToStart = true);
    void reset();

protected:
    Figures _figures;
    /// In the order of the taps.
    std::vector<Figures::Figure> mRecordedAnimations;

private:
    void count(const Figures::Figure& thing);
};

}  // namespace orvel
