/*
 * Switches a letter's movie between a playing movement and a resting one as the card is played and
 * silenced.
 */
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/QuestionSkItem.h"

namespace orvel::sayTheSound {
namespace {

constexpr double PICTURE_SHARE = 0.82;
constexpr int AS_OFTEN_AS_AUTHORED = -1;
const QString PLAYING = "animation", RESTING = "begin";

}  // namespace

QuestionSkItem::QuestionSkItem(Content content) : SkBaseItem(std::move(content), PICTURE_SHARE) {}

void QuestionSkItem::playSoundAndMovie(std::function<void()> onEnd) {
    // Chosen first, since stopSoundAndMovie2() may have left the resting movement.
    _movie->setCurtMovement(PLAYING);
    SkBaseItem::playSoundAndMovie(std::move(onEnd));
    _movie->play(AS_OFTEN_AS_AUTHORED);
}

void QuestionSkItem::stopSoundAndMovie2() {
    stopSoundAndMovie();
    _movie->setCurtMovement(RESTING);
}

void QuestionSkItem::reset() {
    stopSoundAndMovie();
    // SkBaseItem::playSoundAndMovie() makes it visible again.
    _movie->setVisible(false);
    setScale(0);
}

}  // namespace orvel::sayTheSound
