#pragma once

#include "orvel/sceneBehaviors/letUsCount/uiComponents/MouseEventView.h"

namespace orvel::letUsCount {

/// One number of the row. It stands low and small until it is counted.
class ProgressView : public MouseEventView {
public:
    using Ptr = std::shared_ptr<ProgressView>;

    /// One of the three looks of an uncounted number, by chance.
    static int drawFrontFrame();

    // They show with the next showNormal().
    bool isNormalHighLight = false;
    /// Not yet counted.
    bool isAtFront = true;
    int frontFrame = 0;

    SoundObject::Ptr soundObject;
    /// From 0; it shows one more.
    int index() const { return mIndex; }
    void setIndex(int index);

    bool isPlaying() const { return _voice.plays(soundObject); }
    void playSound();
    void stopSound();
    void showNormal();

    void dispose() override;

protected:
    void onInit() override;

private:
    void show(bool isRaised, bool isRed);

    rt::MovieClip::Ptr _background;
    rt::TextField::Ptr _text;
    int mIndex = 0;
    OneAtATime _voice;
};

}  // namespace orvel::letUsCount
