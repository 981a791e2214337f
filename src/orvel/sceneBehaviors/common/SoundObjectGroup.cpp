/*
 * Plays its list as a chain. start() sets index and mode, playCurrent() plays that sound and
 * listens for its end, and onSoundEndHandler() moves on, repeats or reports the end, with
 * playAfterGap() in between. _pass covers the end listener or gap timer in force, and restarting
 * it drops that. Null entries keep their place in the list, and presentFrom() steps over them.
 */
#include "orvel/sceneBehaviors/common/SoundObjectGroup.h"

#include "runtime/display/EachFrame.h"

namespace orvel {

constexpr double MS = 1000;

SoundObjectGroup::SoundObjectGroup(Sounds sounds, double gapTime) {
    // The gap goes first, because setSoundObjects() works it into the length.
    setGapTime(gapTime);
    setSoundObjects(std::move(sounds));
}

SoundObjectGroup::~SoundObjectGroup() {
    stop();
}

void SoundObjectGroup::dispose() {
    setSoundObjects({});
    EventDispatcher::dispose();
}

void SoundObjectGroup::setSoundObjects(Sounds sounds) {
    stop();
    _sounds = std::move(sounds);
    _length = std::max(count() - 1, 0) * _gapTime * MS;
    for (const SoundObject::Ptr& sound : _sounds)
        if (sound) _length += sound->length();
}

bool SoundObjectGroup::hasSound() const {
    return presentFrom(0) < count();
}

void SoundObjectGroup::setGapTime(double seconds) {
    if (seconds >= 0) _gapTime = seconds;
}

int SoundObjectGroup::presentFrom(int index) const {
    while (index < count() && !_sounds[size_t(index)])
        ++index;
    return index;
}

// In ms, with the gap that follows: a sound of 2000 ms and a gap of 0.5 s make 2500.
double SoundObjectGroup::spanOf(int index) const {
    const SoundObject::Ptr& sound = _sounds[size_t(index)];
    return sound ? sound->length() + _gapTime * MS : 0;
}

void SoundObjectGroup::play() {
    if (hasSound()) start(presentFrom(0), true);
}

void SoundObjectGroup::playSoundAtIndex(int index) {
    if (index >= 0 && index < count() && _sounds[size_t(index)]) start(index, false);
}

void SoundObjectGroup::playSoundAtPosition(double position) {
    stop();
    // With sounds of 2000 and 3000 ms and a gap of 0.5 s, position 2700 leaves 200 after the first
    // span, so the second sound starts at 200 ms. Position 2200 lies in the gap and leaves -300,
    // which is raised to 0.
    for (int index = presentFrom(0); index < count(); index = presentFrom(index + 1)) {
        if (position < _sounds[size_t(index)]->length())
            return start(index, true, std::max(position, 0.0));
        position -= spanOf(index);
    }
}

void SoundObjectGroup::start(int index, bool playsAll, double from) {
    stop();
    // Set after stop(), which puts the index back to 0.
    _index = index;
    _isPlaying = true;
    _isPlayAllMode = playsAll;
    playCurrent(from);
}

void SoundObjectGroup::playCurrent(double from) {
    _started = _sounds[size_t(_index)];
    _started->on(SoundObject::SOUND_END, _pass, [this] {
        const auto self = rt::shared(this);  // whoever hears of the end may let go of the group
        // Drops the listener of the sound that has ended. A loop may play the same sound again
        // with a new listener, and two of them would advance the chain twice.
        _pass.restart();
        _started = nullptr;
        onSoundEndHandler();
    });
    _started->play(1, from);
}

void SoundObjectGroup::onSoundEndHandler() {
    // In single mode the index stays, so a loop repeats that one sound.
    if (_isPlayAllMode) _index = presentFrom(_index + 1);
    const bool isRoundOver = !_isPlayAllMode || _index == count();
    if (isRoundOver && !isLoop) {
        // Stops before it tells, so a listener can start the group again. stop() leaves
        // _isPlayAllMode alone, which still picks the event.
        stop();
        dispatchEventWith(_isPlayAllMode ? SOUND_GROUP_END : SOUND_GROUP_SINGLE_SOUND_END);
        return;
    }
    if (_index == count()) _index = presentFrom(0);
    playAfterGap();
}

void SoundObjectGroup::playAfterGap() {
    if (_gapTime == 0) return playCurrent();
    rt::afterFrames(_pass.token(), _gapTime, [this] { playCurrent(); });
}

void SoundObjectGroup::stop() {
    _pass.restart();
    if (const auto sound = std::exchange(_started, nullptr)) sound->stop();
    _isPlaying = false;
    _index = 0;
}

void SoundObjectGroup::pause() {
    // Without its listener or timer the chain can't move on. _started is kept, so a later stop()
    // still reaches the paused sound.
    _pass.restart();
    if (_started) _started->pause();
    _isPlaying = false;
}

double SoundObjectGroup::position() const {
    if (!_isPlaying) return 0;
    // In a gap there is no started sound, so the position already reads as the start of the next
    // one: 2500 throughout the gap after a first sound of 2000 ms with 0.5 s.
    double position = _started ? _started->position() : 0;
    for (int index = 0; _isPlayAllMode && index < _index; ++index)
        position += spanOf(index);
    return position;
}

}  // namespace orvel
