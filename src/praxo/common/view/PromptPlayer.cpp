/*
 * Plays a list of sounds one after another, with a gap between them, while the speaker icon moves.
 * A press leads to play(), playFrom() starts the next sound that can be played, and its end leads
 * back there through onSoundEnd() until finish() closes the run. Listeners and the gap's timer
 * hang on _playLife, so stop() cancels whatever is still to come.
 */
#include "praxo/common/view/PromptPlayer.h"

#include "runtime/display/LastTap.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

namespace praxo {

PromptPlayer::PromptPlayer(std::shared_ptr<SoundManager> sounds, const shellui::ISUContainer& parts,
                           Button button)
    : _sounds(std::move(sounds)), _button(button), _speaker(parts.getItem<rt::MovieClip>("mcMic")) {
    if (_speaker.mc()) _speaker.mc()->setTouchable(false);
    addButton(parts.getItem("btnPlay"));
}

PromptPlayer::~PromptPlayer() {
    stop();
}

void PromptPlayer::addButton(const rt::DisplayObject::Ptr& view) {
    if (!view) return;
    // The handlers keep a pointer to this player, so it must stay in place while its buttons live.
    _buttons.emplace_back(view, TapOrHold::Handlers{
                                    .onTap = [this] { press(); },
                                    .onHold =
                                        [this] {
                                            // Set before the press; letting go does not cut the
                                            // sound off, but stops the next repeat.
                                            _isHeld = _button == Button::RepeatsWhileHeld;
                                            press();
                                        },
                                    .onRelease = [this](bool) { _isHeld = false; },
                                });
}

void PromptPlayer::setSounds(QStringList names, double gap) {
    stop();
    _names = std::move(names);
    _gap = std::max(gap, 0.0);
}

void PromptPlayer::play() {
    stop();
    playFrom(0);
}

void PromptPlayer::stop() {
    _playLife.restart();
    _isPlaying = false;
    _speaker.stop();
    if (const auto sound = std::exchange(_sound, nullptr)) sound->stop();
}

void PromptPlayer::press() {
    rt::LastTap::current().changeMeaning();
    const bool wasPlaying = _isPlaying;
    if (wasPlaying && _button == Button::Toggles) return stop();
    play();
    if (wasPlaying && _sound && _button == Button::Restarts)
        _sound->setVolume(SoundManager::VOLUME_MAX);
}

// Blank names and sounds that cannot be had are passed over; if none is left, the run finishes.
void PromptPlayer::playFrom(int position) {
    for (; position < _names.size(); ++position) {
        if (_names[position].trimmed().isEmpty()) continue;
        const auto sound = _sounds->playSound(_names[position], VantuAssetManager::GROUP_DEFAULT);
        if (!sound) continue;
        _sound = sound;
        _sound->on(SoundObject::SOUND_END, _playLife, [this, position] { onSoundEnd(position); });
        // True only for the first sound of a run, so the icon does not start afresh with each one.
        if (!std::exchange(_isPlaying, true) && movesSpeaker)
            _speaker.play(McMicMdt::SPEAKER_DELAY);
        if (onSound) onSound(position);
        return;
    }
    finish();
}

void PromptPlayer::onSoundEnd(int position) {
    // Drops the listener of the ended sound. _isPlaying stays true, so a press during the gap
    // still counts as one while playing.
    _playLife.restart();
    const bool isLast = position + 1 == _names.size();
    if (isLast) return finish();
    // On the frame clock, which stands still while the app is in the background.
    rt::Screen::current().juggler().add(std::make_shared<rt::DelayedCall>(
        _playLife.bind([this, position] { playFrom(position + 1); }), _gap));
}

void PromptPlayer::finish() {
    // Without the check of _isPlaying, a held button with nothing to play would call play() and
    // finish() in turn without end.
    if (_isHeld && _isPlaying) return play();
    stop();
    // Called last and from a copy, since the handler may replace onEnd or start another run.
    if (const auto ended = onEnd) ended();
}

}  // namespace praxo
