#pragma once

#include "clientlib/sound/SoundManager.h"
#include "orvel/core/OrvelPlugin.h"

namespace orvel {

/// The sounds of the bundles, by name and group. A scene's group is its rid, a theme's its layout's
/// name. What plays pauses while the app is in the background.
class SoundManagerPlugin : public OrvelPlugin {
public:
    SoundObject::Ptr addSound(const rt::Sound::Ptr& sound, const QString& refName,
                              const QString& group) {
        return _sounds->addSound(sound, refName, group);
    }
    void removeSound(const QString& refName, const QString& group) {
        _sounds->removeSound(refName, group);
    }
    void removeSoundByGroup(const QString& group) { _sounds->removeSoundByGroup(group); }
    /// Null when there is none.
    SoundObject::Ptr getSoundObject(const QString& refName, const QString& group) {
        return _sounds->getSoundObject(refName, group);
    }
    /// At 0.8 of the volume; null when there is none. Stopping its group drops the callback.
    SoundObject::Ptr playSound(const QString& refName, const QString& group, double volume = 1,
                               std::function<void()> completeCallback = {}, double startTime = 0,
                               int loops = 0) {
        return _sounds->playSound(refName, group, volume, std::move(completeCallback), startTime,
                                  loops);
    }
    void stopSoundGroup(const QString& group) { _sounds->stopSoundGroup(group); }
    void setGroupVolume(double volume, const QString& group) {
        _sounds->setGroupVolume(volume, group);
    }

protected:
    void onActive() override { _sounds->resumePlaying(); }
    void onDeactive() override { _sounds->pausePlaying(); }
    void onDestroy() override {
        _sounds->destroy();
        OrvelPlugin::onDestroy();
    }

private:
    const std::shared_ptr<SoundManager> _sounds = std::make_shared<SoundManager>();
};

using ISoundManagerPlugin = SoundManagerPlugin;
using VantuSoundManagerPlugin = SoundManagerPlugin;

}  // namespace orvel
