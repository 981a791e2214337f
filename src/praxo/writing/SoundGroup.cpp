/*
 * Maps a list of sounds onto one scale of positions. _ends holds the running sum of their lengths,
 * from which play() finds the sound and the offset for a position. start() plays that sound, and
 * onSoundEnd() starts the next or finishes the group. Starting, stopping and seeking go through
 * halt(), which ends the handlers of the current sound.
 */
#include "praxo/writing/SoundGroup.h"

#include "runtime/app/Application.h"
#include "runtime/base/Clock.h"

namespace praxo {

namespace {

constexpr qint64 UPDATE_EVERY = 100;  // ms
// Past this share play() starts over instead of playing the last hundredth.
constexpr double END_SHARE = 0.99;

}  // namespace

SoundGroup::SoundGroup(std::shared_ptr<SoundManager> sndManager, const QStringList& sndURLs,
                       const QString& group)
    : _soundManager(std::move(sndManager)) {
    setSounds(sndURLs, group);
    rt::application().on(rt::Application::DEACTIVATE, _life, [this] {
        if (!_isPlaying) return;
        stop();
        // Set after stop(), because halt() clears it.
        _playsOnReturn = true;
    });
    rt::application().on(rt::Application::ACTIVATE, _life, [this] {
        if (std::exchange(_playsOnReturn, false)) play();
    });
}

void SoundGroup::setSounds(const QStringList& sndURLs, const QString& group) {
    dropSounds();
    for (const QString& url : sndURLs) {
        const auto sound = url.isEmpty() ? nullptr : _soundManager->getSoundObject(url, group);
        if (!sound) continue;
        _sounds.push_back(sound->clone());
        // length() is still the end of the sound before: lengths of 2000 and 3000 give the ends
        // 2000 and 5000.
        _ends.push_back(length() + sound->length());
    }
}

void SoundGroup::dropSounds() {
    halt();
    for (const auto& sound : std::exchange(_sounds, {}))
        sound->destroy();
    _ends.clear();
    _currentIndex = -1;
    _currentPosition = minPosition;
}

bool SoundGroup::isAtEnd() const {
    return share() > END_SHARE;
}

void SoundGroup::play() {
    if (isAtEnd()) return playByWo();
    const double time = length() * share();
    // With ends 2000 and 5000, a share of 0.7 is 3500 ms. The first end not below it is 5000, so
    // sound 1 starts at 1500.
    const int index = int(std::ranges::lower_bound(_ends, time) - _ends.begin());
    start(index, time - beginningOf(index));
}

void SoundGroup::start(int index, double offset) {
    if (length() <= 0) return;
    halt();
    moveTo(beginningOf(index) + offset);
    // The next exercise can come up while the app is away.
    if (!rt::application().isActive()) {
        _playsOnReturn = true;
        return;
    }
    _currentIndex = index;
    _isPlaying = true;
    _sounds[index]->play(volum, offset);
    _sounds[index]->on(SoundObject::SOUND_END, _playLife, [this] { onSoundEnd(); });
    rt::clock().every(UPDATE_EVERY, _playLife, [this] {
        readPosition();
        dispatchEventWith(UPDATE);
    });
    dispatchEventWith(GROUP_PLAY);
}

void SoundGroup::readPosition() {
    if (!_isPlaying || !_sounds[_currentIndex]->isPlaying()) return;
    moveTo(beginningOf(_currentIndex) + _sounds[_currentIndex]->position());
}

void SoundGroup::moveTo(double time) {
    _currentPosition = minPosition + time / length() * (maxPosition - minPosition);
}

void SoundGroup::onSoundEnd() {
    if (_currentIndex + 1 < std::ssize(_sounds)) return start(_currentIndex + 1, 0);
    _currentPosition = maxPosition;
    // The group still counts as playing while these go out, since halt() follows them.
    for (const QString& type : {STOP, UPDATE, GROUP_COMPLETE})
        dispatchEventWith(type);
    halt();
}

void SoundGroup::halt() {
    // Restarted before the sound is stopped, so that the stop does not reach onSoundEnd().
    _playLife.restart();
    _playsOnReturn = false;
    if (std::exchange(_isPlaying, false)) _sounds[_currentIndex]->stop();
}

void SoundGroup::stop(bool needCallBack) {
    readPosition();
    halt();
    if (needCallBack) dispatchEventWith(GROUP_STOP);
}

void SoundGroup::setCurrentPosition(double position) {
    if (position == _currentPosition) return;
    const bool wasPlaying = _isPlaying;
    halt();
    _currentPosition = std::clamp(position, minPosition, maxPosition);
    // A group that plays sends GROUP_STOP and then, through play(), GROUP_PLAY. On a scale of 0 to
    // 100, position 99.5 is at the end, so only the stop is sent.
    if (wasPlaying || isAtEnd()) dispatchEventWith(GROUP_STOP);
    if (wasPlaying && !isAtEnd()) play();
}

}  // namespace praxo
