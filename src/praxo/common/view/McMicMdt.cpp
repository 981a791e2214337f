/*
 * Drives the clip from a loop on the screen's frames, which ends by itself once the clip is
 * disposed.
 */
#include "praxo/common/view/McMicMdt.h"

#include "runtime/display/EachFrame.h"

namespace praxo {

McMicMdt::McMicMdt(rt::MovieClip::Ptr clip) : _clip(std::move(clip)) {
    stop();
}

void McMicMdt::play(int delay, int frame) {
    // Ends an earlier loop too; otherwise two would step the same clip.
    stop(frame);
    rt::eachFrame(_playing.token(), [this, delay = std::max(delay, 1), count = 0](double) mutable {
        if (!_clip || _clip->isDisposed()) return false;
        // With a delay of 10, ten calls pass and the eleventh steps.
        if (count++ < delay) return true;
        count = 0;
        _clip->setCurrentFrame((_clip->currentFrame() + 1) % _clip->numFrames());
        return true;
    });
}

void McMicMdt::stop(int frame) {
    _playing.restart();
    if (_clip && !_clip->isDisposed()) _clip->setCurrentFrame(frame);
}

void McMicMdt::destroy() {
    stop();
    if (const auto clip = std::exchange(_clip, nullptr)) clip->dispose();
}

}  // namespace praxo
