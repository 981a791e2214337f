/*
 * Ties one horn, a slider and a stop button together so that playback can start from any point.
 * While sound plays, a timer moves the slider; when it does not, the slider holds the place where
 * the next tap begins. The lifetime of that timer is restarted to end it, while the event handlers
 * hang on a second lifetime that lasts as long as the player.
 */
#include "orvel/sceneBehaviors/studentBookListeningExercise/ProgressPlayer.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/UIHelper.h"
#include "runtime/base/Clock.h"

namespace orvel::studentBookListeningExercise {
namespace {

constexpr double SINGLE_HORN_Y = 130, HORN_SLIDER_GAP = 140, SLIDER_Y = 155, SLIDER_WIDTH = 345;
constexpr double FULL = 100, SLIDER_STEP = 0.2, SLIDER_PAGE = 1;
constexpr int PROGRESS_MS = 100;

}  // namespace

ProgressPlayer::ProgressPlayer(plumo::SUContainer& page, double pageWidth, HornView::Ptr horn)
    : _horn(std::move(horn)),
      _stopButton(page.getItem("stopBtn")),
      _stopImage(page.getItem("stopImg")) {
    // Horn, gap and slider are centred on the page as one group, and the slider is placed from the
    // horn's x.
    _horn->setPosition(plumo::UIHelper::half(pageWidth - HORN_SLIDER_GAP - SLIDER_WIDTH),
                       SINGLE_HORN_Y);
    page.addChild(_horn);
    addSlider(page);
    onRelease(*_horn, _life, [this] { _horn->isPlaying() ? pause() : playFromSlider(); });
    _horn->on(HornView::SOUND_COMPLETE, _life, [this] { onEnd(); });
    _stopButton->on(rt::events::TRIGGERED, _life, [this] { pause(); });
}

void ProgressPlayer::addSlider(plumo::SUContainer& page) {
    _slider->setTracks(page.getItem("minTrack"), page.getItem("maxTrack"));
    _slider->setThumb(page.getItem("point"));
    _slider->maximum = FULL;
    _slider->step = SLIDER_STEP;
    _slider->page = SLIDER_PAGE;
    _slider->setWidth(SLIDER_WIDTH);
    _slider->setPosition(_horn->x() + HORN_SLIDER_GAP, SLIDER_Y);
    // The timer must not pull the thumb away from the finger during a drag. The sound itself goes
    // on.
    _slider->on("beginInteraction", _life, [this] { _following.restart(); });
    _slider->on("endInteraction", _life, [this] { onDragEnd(); });
    page.addChild(_slider);
}

void ProgressPlayer::playFromSlider() {
    SoundObjectGroup& sounds = _horn->soundGroup();
    // At 25 a group of 60000 starts at 15000. A full slider starts from the beginning again, as
    // nothing is left to play.
    const double share = _slider->value() < FULL ? _slider->value() / FULL : 0;
    sounds.playSoundAtPosition(share * sounds.length());
    // If nothing started, the horn stays visible and can be tapped again.
    if (!sounds.isPlaying()) return;
    showHorn(false);
    _stopImage->setVisible(true);
    // Ends the timer of an earlier start, so that playing on after a drag does not leave two
    // running.
    _following.restart();
    rt::clock().every(PROGRESS_MS, _following, [this, &sounds] {
        _slider->setValue(sounds.position() / sounds.length() * FULL);
    });
}

void ProgressPlayer::pause() {
    stop();
    _stopImage->setVisible(false);
    // The callback has to be set before a tap can get here, because calling an empty std::function
    // throws.
    onStoppedByTap();
}

void ProgressPlayer::onDragEnd() {
    // A drag in silence only chooses where the next tap starts.
    if (!_horn->isPlaying()) return;
    _slider->value() < FULL ? playFromSlider() : stop();
}

void ProgressPlayer::onEnd() {
    stop();
    _stopImage->setVisible(false);
    // The last timer tick may fall short of the end, and a full slider also makes the next tap
    // start over.
    _slider->setValue(FULL);
}

void ProgressPlayer::stop() {
    _following.restart();
    _horn->stop();
    showHorn(true);
}

void ProgressPlayer::rewind() {
    stop();
    _slider->setValue(0);
}

void ProgressPlayer::showHorn(bool isShown) {
    _horn->setVisible(isShown);
    _stopButton->setVisible(!isShown);
}

}  // namespace orvel::studentBookListeningExercise
