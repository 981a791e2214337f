#pragma once

#include "plumo/SUContainer.h"

namespace orvel::unscrambleTheSentence {

/// Shows one of its children at a time.
class MultipleFrameContainer : public plumo::SUContainer {
public:
    int totalFrames() const { return numChildren(); }
    /// -1 without frames.
    int currentFrame() const { return _current; }
    /// One that it does not have is ignored.
    void setCurrentFrame(int frame);

    /// The first frame takes that size; the others keep their differences to it.
    void addWidthTo(double width);
    void addHeightTo(double height);

    void onCreateComplete() override { setCurrentFrame(0); }

private:
    int _current = -1;
};

}  // namespace orvel::unscrambleTheSentence
