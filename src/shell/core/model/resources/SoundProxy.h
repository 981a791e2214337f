#pragma once

#include "clientlib/sound/SoundManager.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/account/User.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <utility>

/// The shell's sounds, which belong to the groups that they were loaded into, and the pupil's two
/// switches. Screens do not call it to play something, they send "play_sound_effect" and the like.
class SoundProxy : public rt::Proxy {
public:
    static inline const QString NAME = "sound_proxy";
    static inline const QString GROUP_DEFAULT = VantuAssetManager::GROUP_DEFAULT;
    using Callback = std::function<void()>;

    SoundProxy() : Proxy(NAME) {}
    void onRegister() override;
    void onRemove() override;

    /// The switches are kept with the current user. Whoever changes the music's starts or stops it.
    bool appBgSoundOn() const { return _isMusicOn; }
    void setAppBgSoundOn(bool isOn);
    bool appEffectSoundOn() const { return _areEffectsOn; }
    void setAppEffectSoundOn(bool isOn);
    /// Those of a pupil who has just signed in; the music follows.
    void setSoundByUser(bool bgSound, bool effectSound);

    /// False when the store has no such sound. The callback runs at its end, not when it is
    /// stopped.
    bool playSound(const QString& refName, const QString& group = GROUP_DEFAULT,
                   const Callback& callback = {}, double startTime = 0, int loops = 0);
    /// Loads the sound first if it is missing. Stopping it meanwhile calls that off.
    void loadAndPlaySound(const QString& refName, const QString& group = GROUP_DEFAULT,
                          const Callback& callback = {}, double startTime = 0, int loops = 0);
    void stopsSound(const QString& refName, const QString& group = GROUP_DEFAULT);
    void stopSoundsByGroup(const QString& group = GROUP_DEFAULT);
    void stopAllSounds();
    /// What is to be played meanwhile waits, too.
    void pauseAllSounds() { _sounds->pausePlaying(); }
    void resumeAllSounds() { _sounds->resumePlaying(); }

    /// Nothing for a sound that was never played.
    std::optional<SoundStateVo> checkSoundState(const QString& refName,
                                                const QString& group = GROUP_DEFAULT) const;
    std::optional<SoundStateVo> getBgState() const;

    /// Limited to 0 to 1.
    void setSoundGroupVolume(double volume, const QString& group);
    double getGroupVolume(const QString& group);
    double volumeBase() const { return _sounds->volumeBase(); }
    SoundManager& soundMgr() const { return *_sounds; }

private:
    void storeSwitch(bool User::*stored, bool isOn) const;

    std::shared_ptr<SoundManager> _sounds = std::make_shared<SoundManager>();
    std::map<QString, double> _volumes;
    /// By group and name; ends when the sound is stopped.
    std::map<std::pair<QString, QString>, rt::Lifetime> _loading;
    bool _isMusicOn = true;
    bool _areEffectsOn = true;
};
