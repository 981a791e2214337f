#pragma once

#include "runtime/controls/Control.h"
#include "runtime/controls/Press.h"

namespace rt {

/// A horizontal track with a thumb that the finger moves. Sends "change" at every new value,
/// "beginInteraction" and "endInteraction" around a drag.
class Slider : public Control {
public:
    Slider();

    double minimum = 0;
    double maximum = 1;
    double step = 0;  // 0: any value
    double page = 0;  // a tap on the track goes so far; 0: to the finger

    double value() const { return _value; }
    /// Taken to the nearest step between minimum and maximum.
    void setValue(double value);

    void setThumb(DisplayObject::Ptr thumb);
    /// What lies before and behind the thumb; the second may be null.
    void setTracks(DisplayObject::Ptr minimumTrack, DisplayObject::Ptr maximumTrack);

    void setEnabled(bool isEnabled) override;

protected:
    void layout() override;
    void onStageChanged(bool isOnStage) override;

private:
    void onTouch(const TouchEvent& event);
    void touchBegan(const Touch& touch);
    void touchMoved(const Touch& touch);
    void endDrag();
    double valueAt(double x) const;
    double thumbWidth() const;

    double _value = 0;
    DisplayObject::Ptr _thumb, _minimumTrack, _maximumTrack;
    std::optional<int> _finger;
    double _grip = 0;  // where the finger holds the thumb, from its middle
    bool _movesThumb = false;
    bool _isClaimed = false;
    double _trackLength = 0;  // what the tracks measured at first
};

}  // namespace rt
