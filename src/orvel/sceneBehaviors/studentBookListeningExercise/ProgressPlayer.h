#pragma once

#include "orvel/sceneBehaviors/studentBookListeningExercise/uiComponents/HornView.h"
#include "runtime/controls/Slider.h"

namespace orvel::studentBookListeningExercise {

/// The single horn of a page that shows its progress, with the slider and the stop button.
class ProgressPlayer {
public:
    /// Takes its parts from the page, and adds horn and slider to it.
    ProgressPlayer(plumo::SUContainer& page, double pageWidth, HornView::Ptr horn);

    std::function<void()> onStoppedByTap;

    /// Leaves the slider where it is.
    void stop();
    void rewind();

private:
    void addSlider(plumo::SUContainer& page);
    void playFromSlider();
    void pause();
    void onDragEnd();
    void onEnd();
    void showHorn(bool isShown);

    const HornView::Ptr _horn;
    const rt::DisplayObject::Ptr _stopButton, _stopImage;
    const std::shared_ptr<rt::Slider> _slider = std::make_shared<rt::Slider>();
    rt::Lifetime _following, _life;
};

}  // namespace orvel::studentBookListeningExercise
