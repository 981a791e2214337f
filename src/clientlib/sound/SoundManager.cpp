#include "clientlib/sound/SoundManager.h"

#include "clientlib/sound/SoundEvent.h"
#include "runtime/base/Error.h"

#include <algorithm>

namespace {

QString keyOf(const QString& refName, const QString& group) {
    return group + "_" + refName;
}

}  // namespace

SoundManager::EntryPtr SoundManager::find(const QString& refName, const QString& group) const {
    const QString key = keyOf(refName, group);
    const auto found = std::find_if(_entries.begin(), _entries.end(),
                                    [&](const EntryPtr& entry) { return entry->key == key; });
    return found == _entries.end() ? nullptr : *found;
}

SoundObject::Ptr SoundManager::known(const QString& refName, const QString& group) const {
    const EntryPtr entry = find(refName, group);
    return entry ? entry->sound : nullptr;
}

SoundObject::Ptr SoundManager::playSound(const QString& refName, const QString& group,
                                         double volume, std::function<void()> callback,
                                         double startTime, int loops) {
    const SoundObject::Ptr sound = getSoundObject(refName, group);
    if (!sound) return nullptr;
    sound->play(volume * _volumeBase, startTime, loops);
    if (callback) find(refName, group)->endCallbacks.push_back(std::move(callback));
    return sound;
}

SoundObject::Ptr SoundManager::getSoundObject(const QString& refName, const QString& group) {
    const SoundObject::Ptr sound = known(refName, group);
    return sound ? sound : addSound(getSoundFromSource(refName, group), refName, group);
}

rt::Sound::Ptr SoundManager::getSoundFromSource(const QString& refName, const QString& group) {
    if (!assetsSource) return nullptr;
    try {
        return assetsSource->getSound(refName, group);
    } catch (const rt::Error& error) {
        SoundEvent event(SoundEvent::EVENT_GET_SOUND_ASSET_ERROR, false, error.message());
        dispatchEvent(event);
        return nullptr;
    }
}

SoundObject::Ptr SoundManager::addSound(const rt::Sound::Ptr& sound, const QString& refName,
                                        const QString& group) {
    if (!sound) return nullptr;
    if (const EntryPtr replaced = find(refName, group)) replaced->key.clear();
    std::erase_if(_entries, [](const EntryPtr& entry) {
        const bool isIdle = !entry->sound->isPlaying() && !entry->sound->paused();
        return entry->key.isEmpty() && isIdle;
    });

    const auto object = std::make_shared<SoundObject>(refName, group, sound);
    const auto entry = std::make_shared<Entry>(Entry{keyOf(refName, group), object, {}});
    _entries.push_back(entry);
    object->on(SoundEvent::EVENT_SOUND_PLAY, _life, [this, played = object.get()] {
        if (_isResting) rest(*played);
    });
    object->on(SoundObject::SOUND_END, _life, [ended = std::weak_ptr(entry)] {
        const EntryPtr own = ended.lock();
        if (!own) return;
        for (const auto& callback : std::exchange(own->endCallbacks, {}))
            rt::deliver(callback);
    });
    return object;
}

SoundObject::Ptr SoundManager::removeSound(const QString& refName, const QString& group) {
    const EntryPtr entry = find(refName, group);
    if (!entry) return nullptr;
    std::erase(_entries, entry);
    entry->sound->destroy();
    return entry->sound;
}

void SoundManager::removeSoundByGroup(const QString& group) {
    std::erase_if(_entries, [&](const EntryPtr& entry) {
        const bool isMeant = entry->sound->group == group;
        if (isMeant) entry->sound->destroy();
        return isMeant;
    });
}

SoundObject::Ptr SoundManager::pauseSound(const QString& refName, const QString& group) {
    const SoundObject::Ptr sound = known(refName, group);
    if (sound) sound->pause();
    return sound;
}

SoundObject::Ptr SoundManager::resumeSound(const QString& refName, const QString& group) {
    const SoundObject::Ptr sound = known(refName, group);
    if (sound) sound->resume();
    return sound;
}

void SoundManager::stop(Entry& entry) {
    entry.sound->stop();
    entry.endCallbacks.clear();
}

SoundObject::Ptr SoundManager::stopSound(const QString& refName, const QString& group) {
    const EntryPtr entry = find(refName, group);
    if (!entry) return nullptr;
    stop(*entry);
    return entry->sound;
}

void SoundManager::stopSoundGroup(const QString& group) {
    for (const EntryPtr& entry : _entries)
        if (entry->sound->group == group) stop(*entry);
}

void SoundManager::stopAll() {
    for (const EntryPtr& entry : _entries)
        stop(*entry);
}

void SoundManager::muteSound(const QString& refName, const QString& group) {
    if (const SoundObject::Ptr sound = known(refName, group)) sound->mute();
}

void SoundManager::unMuteSound(const QString& refName, const QString& group) {
    if (const SoundObject::Ptr sound = known(refName, group)) sound->unMute();
}

void SoundManager::setGroupVolume(double volume, const QString& group) {
    for (const EntryPtr& entry : _entries)
        if (entry->sound->group == group) entry->sound->setVolume(volume);
}

void SoundManager::pauseAll() {
    for (const EntryPtr& entry : _entries)
        entry->sound->pause();
}

void SoundManager::resumeAll() {
    for (const EntryPtr& entry : _entries)
        entry->sound->resume();
}

void SoundManager::rest(SoundObject& sound) {
    sound.updateNeedResume();
    sound.pause();
}

void SoundManager::pausePlaying() {
    _isResting = true;
    for (const EntryPtr& entry : _entries)
        rest(*entry->sound);
}

void SoundManager::resumePlaying() {
    _isResting = false;
    for (const EntryPtr& entry : _entries)
        if (entry->sound->needResume()) entry->sound->resume();
}

std::optional<SoundStateVo> SoundManager::checkSoundState(const QString& refName,
                                                          const QString& group) const {
    const SoundObject::Ptr sound = known(refName, group);
    return sound ? std::optional(sound->state()) : std::nullopt;
}

void SoundManager::setVolumeBase(double volume) {
    const double old = std::exchange(_volumeBase, std::clamp(volume, VOLUME_MINI, VOLUME_MAX));
    for (const EntryPtr& entry : _entries) {
        // Silence does not tell how loud a sound was.
        const double share = old > 0 ? entry->sound->volume() / old : 1;
        entry->sound->setVolume(share * _volumeBase);
    }
}

void SoundManager::destroy() {
    for (const EntryPtr& entry : std::exchange(_entries, {}))
        entry->sound->destroy();
    assetsSource.reset();
}

void SoundManager::dispose() {
    destroy();
    EventDispatcher::dispose();
}
