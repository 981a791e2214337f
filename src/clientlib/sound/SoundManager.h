#pragma once

#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/sound/SoundObject.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

/// The sounds of one application by group and name. A sound is taken from the asset store when it
/// is first asked for. Volumes given to playSound() are multiplied by the base volume. A sound that
/// was replaced while it played is still one of its group.
class SoundManager : public rt::EventDispatcher {
public:
    static constexpr double DEFAULT_VOLUME = 0.8;
    static constexpr double VOLUME_MAX = 1;
    static constexpr double VOLUME_MINI = 0;

    /// Where sounds come from; null: only those that were added.
    VantuAssetManager::Ptr assetsSource;

    /// Null when there is no such sound. The callback runs once, at the next end; stopping the
    /// sound here drops it.
    SoundObject::Ptr playSound(const QString& refName, const QString& group, double volume = 1,
                               std::function<void()> callback = {}, double startTime = 0,
                               int loops = 0);
    SoundObject::Ptr getSoundObject(const QString& refName, const QString& group);
    rt::Sound::Ptr getSoundFromSource(const QString& refName, const QString& group);
    SoundObject::Ptr addSound(const rt::Sound::Ptr& sound, const QString& refName,
                              const QString& group);
    SoundObject::Ptr removeSound(const QString& refName, const QString& group);
    void removeSoundByGroup(const QString& group);

    SoundObject::Ptr pauseSound(const QString& refName, const QString& group);
    SoundObject::Ptr resumeSound(const QString& refName, const QString& group);
    SoundObject::Ptr stopSound(const QString& refName, const QString& group);
    void stopSoundGroup(const QString& group);
    void stopAll();
    void muteSound(const QString& refName, const QString& group);
    void unMuteSound(const QString& refName, const QString& group);
    void setGroupVolume(double volume, const QString& group);
    void pauseAll();
    void resumeAll();
    /// For the time in the background: only what played before plays on, and what playSound()
    /// starts meanwhile waits for the return.
    void pausePlaying();
    void resumePlaying();

    /// Nothing for a sound that was never asked for.
    std::optional<SoundStateVo> checkSoundState(const QString& refName, const QString& group) const;

    double volumeBase() const { return _volumeBase; }
    void setVolumeBase(double volume);

    void destroy();
    void dispose() override;

private:
    struct Entry {
        QString key;  // empty once another sound took its place; it may still play
        SoundObject::Ptr sound;
        std::vector<std::function<void()>> endCallbacks;
    };
    using EntryPtr = std::shared_ptr<Entry>;
    EntryPtr find(const QString& refName, const QString& group) const;
    SoundObject::Ptr known(const QString& refName, const QString& group) const;
    static void stop(Entry& entry);
    static void rest(SoundObject& sound);

    std::vector<EntryPtr> _entries;
    double _volumeBase = DEFAULT_VOLUME;
    bool _isResting = false;
    rt::Lifetime _life;
};
