/*
 * Colours a card by fading the grey copy that lies over its movie. The states run from Grey
 * through Colouring to Coloured; only in the last does a tap play the card directly, and giveWay()
 * cuts the fade short.
 */
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/OptionSkItem.h"

#include "clientlib/shellui/Controls.h"
#include "runtime/display/Filter.h"

namespace orvel::sayTheSound {
namespace {

constexpr double PICTURE_SHARE = 0.85;
constexpr double COLOURING_SECONDS = 1.2;

}  // namespace

OptionSkItem::OptionSkItem(Content content) : SkBaseItem(std::move(content), PICTURE_SHARE) {}

void OptionSkItem::onInit() {
    SkBaseItem::onInit();
    _greyCopy = addPicture();
    _greyCopy->setFilter(shellui::greyFilter());
}

void OptionSkItem::reset() {
    cancelSteps();
    stopSoundAndMovie();
    _state = State::Grey;
    _movie->setAlpha(0);
    _greyCopy->setAlpha(1);
    setScale(0);
}

void OptionSkItem::answerTap() {
    if (_state == State::Coloured) playSoundAndMovie(onPlayEnd);
    if (_state == State::Grey) showColorTween();
}

void OptionSkItem::showColorTween() {
    // From here a further tap meets neither branch of answerTap() until the fade is over.
    _state = State::Colouring;
    _movie->setAlpha(1);
    playEffect("click");
    steps()
        .lock(shared(this))
        .tween(_greyCopy, COLOURING_SECONDS, {{"alpha", 0}})
        .then([this] { showColor(); })
        .then([this] { playSoundAndMovie(onPlayEnd); })
        .run();
}

void OptionSkItem::showColor() {
    _state = State::Coloured;
    _greyCopy->setAlpha(0);
}

void OptionSkItem::giveWay() {
    cancelSteps();
    stopSoundAndMovie();
    // The cancelled steps held the call to showColor(); without this one the card would stay in
    // Colouring and answer no tap.
    if (_state == State::Colouring) showColor();
}

}  // namespace orvel::sayTheSound
