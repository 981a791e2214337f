/*
 * Fills the partner row with pictures, words or sound buttons and sets how far a line may be
 * pulled. The base class assigns the cells and then calls fillPartners(), which looks up the
 * question of an item's cell. The sound variant also plays a button's recording, through
 * onChosen() while lines are drawn and through _lateTaps once the board is settled.
 */
#include "praxo/picMatching/PartnerControllers.h"

namespace praxo::picMatching {

namespace {

constexpr double REACH = 250;
constexpr double REACH_TO_BUTTON = 248;
constexpr double REACH_FROM_BUTTON = 318;
constexpr double WORD_SIZE = 25;

}  // namespace

PicMatchingPicController::PicMatchingPicController(LearningBaseApp& app)
    : PicMatchingBaseController(app, REACH, REACH) {}

void PicMatchingPicController::fillPartners(const board::PairItems& partners) {
    for (const auto& partner : partners) {
        const QString& image = questionOf(*partner).image;
        partner->addImg(image, getSUSkeletonMovie(image));
    }
}

PicMatchingWordController::PicMatchingWordController(LearningBaseApp& app)
    : PicMatchingBaseController(app, REACH, REACH) {}

void PicMatchingWordController::fillPartners(const board::PairItems& partners) {
    for (const auto& partner : partners)
        partner->setText(questionOf(*partner).text);
    // The common size depends on the texts, so they are all set first.
    board::shareFontSize({partners.begin(), partners.end()}, WORD_SIZE);
}

PicMatchingSoundController::PicMatchingSoundController(LearningBaseApp& app)
    : PicMatchingBaseController(app, REACH_TO_BUTTON, REACH_FROM_BUTTON) {
    _lateTaps.carries = false;
    // Until the board is settled a press on a button belongs to the drawing of lines, and
    // onChosen() plays the sound.
    _lateTaps.mayGrab = [this](const auto&) { return isSettled(); };
    _lateTaps.onTap = [this](const rt::FingerFollower::Grip& grip) {
        if (isOnScreen()) playCurtSound(*grip.as<SoundItem>());
    };
}

void PicMatchingSoundController::fillPartners(const board::PairItems& partners) {
    for (const auto& button : partners)
        _lateTaps.watch(button);
}

void PicMatchingSoundController::onChosen(End end) {
    // updateItems() returns the pictures first and the partners second, so an end on the first
    // side has no sound.
    if (end.side == board::Pairing::Second) playCurtSound(itemAt(end));
}

void PicMatchingSoundController::playCurtSound(const board::PairItem& button) {
    // Destroys the player of the button heard before, then builds one bound to this button.
    _voice.emplace(_app.soundManager(), button);
    _voice->setSound(questionOf(button).sound);
    _voice->play();
}

}  // namespace praxo::picMatching
