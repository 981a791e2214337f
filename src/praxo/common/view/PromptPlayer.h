#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/sound/SoundManager.h"
#include "praxo/common/view/McMicMdt.h"
#include "praxo/common/view/TapOrHold.h"

#include <list>

namespace praxo {

/// The sound of an exercise with its button and the speaker that moves while it plays. It plays
/// the sound manager's own objects, so it pauses with the app. It stops when it is destroyed.
///
///     _prompt.emplace(_app.soundManager(), *moduleSkin()->getItem<SUContainer>("sounditem"));
///     _prompt->setSound(question.sound);
///     _prompt->play();
class PromptPlayer {
public:
    /// What a finger on the button does while the sound plays.
    enum class Button {
        RepeatsWhileHeld,  // starts it anew, and again at each end while the finger stays
        Restarts,          // starts it anew at full volume
        Replays,           // starts it anew
        Toggles,           // stops it
    };

    /// Takes "btnPlay" and "mcMic" from the container; either may be missing.
    PromptPlayer(std::shared_ptr<SoundManager> sounds, const shellui::ISUContainer& parts,
                 Button button = Button::RepeatsWhileHeld);
    ~PromptPlayer();

    /// The view works as a second button.
    void addButton(const rt::DisplayObject::Ptr& view);

    /// Stops what plays. The names are those of the exercise's resources; empty and missing ones
    /// are passed over. Between two sounds lie `gap` seconds.
    void setSounds(QStringList names, double gap = 0);
    void setSound(const QString& name) { setSounds({name}); }

    /// From the beginning of the first sound.
    void play();
    void stop();
    /// Also during a gap.
    bool isPlaying() const { return _isPlaying; }

    /// Off for a sound that is not the prompt.
    bool movesSpeaker = true;
    /// A sound begins; gets its position in the list.
    std::function<void(int)> onSound;
    /// The last sound has ended by itself, or there was none to play.
    std::function<void()> onEnd;

private:
    void press();
    void playFrom(int position);
    void onSoundEnd(int position);
    void finish();

    std::shared_ptr<SoundManager> _sounds;
    Button _button;
    McMicMdt _speaker;
    std::list<TapOrHold> _buttons;
    QStringList _names;
    double _gap = 0;
    SoundObject::Ptr _sound;  // the one that was started last
    bool _isPlaying = false;
    bool _isHeld = false;
    rt::Lifetime _playLife;
};

}  // namespace praxo
