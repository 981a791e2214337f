/*
 * Builds a half-size play button with a speaker over it from copies of the pattern's items,
 * leaving the pattern itself free for further buttons. The button's name doubles as the key.
 */
#include "praxo/essay/SoundController.h"

#include "praxo/common/view/SkinCopies.h"

namespace praxo::essay {

namespace {

constexpr double SCALE = 0.5;
constexpr QPointF PLACE(7, -8);

}  // namespace

SoundController::SoundController(const shellui::ISUContainer& view, const QString& key)
    : _btnPlay(copyOfPlayButton(view)), _micMdt(copyOf(*view.getItem<rt::MovieClip>("mcMic"))) {
    _btnPlay->setName(key);
    _btnPlay->setScale(SCALE);
    _btnPlay->setPosition(PLACE);
    addChild(_btnPlay);

    const rt::MovieClip::Ptr& speaker = _micMdt.mc();
    speaker->setTouchable(view.getItem("mcMic")->touchable());
    speaker->setScale(SCALE);
    // Centres the speaker on the button, reading the sizes after both scales are set.
    speaker->setPosition(PLACE.x() + (_btnPlay->width() - speaker->width()) / 2,
                         PLACE.y() + (_btnPlay->height() - speaker->height()) / 2);
    addChild(speaker);
}

void SoundController::dispose() {
    // A repeated call must not destroy the speaker twice.
    if (isDisposed()) return;
    _micMdt.destroy();
    Sprite::dispose();
}

}  // namespace praxo::essay
