#pragma once

#include "clientlib/sound/SoundObject.h"
#include "plumo/SUSkeletonMovie.h"

namespace orvel {

class SceneHelperPlugin;

/// Friends who cheer over the finished page, others each time. It locks nothing.
class Reward {
public:
    enum class Ends { WithMovie, WithSound };

    /// On top of the parent, in the place of one that still shows. In a theme without rewards
    /// `onEnd` follows at once.
    void show(rt::Sprite& parent, Ends ends, std::function<void()> onEnd = {});
    /// Without its onEnd.
    void clear(bool soundGoesOn = false);
    bool isShown() const { return _movie != nullptr; }

    SceneHelperPlugin* helper = nullptr;
    bool soundOutlastsReset = false;

private:
    plumo::SUSkeletonMovie::Ptr _movie;
    SoundObject::Ptr _sound;
    rt::Lifetime _showing;
};

}  // namespace orvel
