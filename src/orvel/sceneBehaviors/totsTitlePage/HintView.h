#pragma once

#include "runtime/display/MovieClip.h"
#include "runtime/display/Sprite.h"

namespace orvel::totsTitlePage {

/// A marker that blinks between the first two frames of its clip. It is hidden at first.
class HintView : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<HintView>;

    explicit HintView(rt::MovieClip::Ptr clip);

    void play();
    void stop();
    void dispose() override;

private:
    const rt::MovieClip::Ptr _clip;
    rt::Lifetime _blinking;
};

}  // namespace orvel::totsTitlePage
