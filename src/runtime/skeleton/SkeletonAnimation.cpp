/*
 * Keeps the clock of an armature: the movement, the moment in it, the rounds played and the fade.
 * A start goes through select(), which resets all of that and hands the bones their timelines.
 * While it plays, Armature::advanceTime() calls advance(), poses the bones and then calls
 * announce(), so listeners find the parts in place. Starts and end() raise _starts, by which a
 * sender sees that a listener has changed the movement.
 */
#include "runtime/skeleton/Armature.h"

namespace rt {

namespace {

/// Sums of frame times miss the whole by a trace.
constexpr double trace = 1e-9;

}  // namespace

bool SkeletonAnimation::select(const QString& movement, double fadeInTime) {
    const auto state = std::find_if(_movements.begin(), _movements.end(),
                                    [&](const MovementState& own) { return own.name == movement; });
    if (state == _movements.end()) return false;
    _index = size_t(state - _movements.begin());
    // The same index serves both lists, so _movements must keep the order of the data's movements.
    _movement = &_armature->data()->movements[_index];
    _fadeIn = fadeInTime < 0 ? state->fadeInTime : fadeInTime;
    // A movement 2 seconds long that is to last 4 gets speed 0.5.
    _speed = state->duration > 0 ? _movement->duration / state->duration : 1;
    _fadeTime = _time = 0;
    _rounds = 0;
    _nextCue = 0;
    _playTimes = -1;
    _isStarted = _isComplete = false;
    ++_starts;
    for (const auto& bone : _armature->_bones) {
        const auto own = std::find_if(
            _movement->timelines.begin(), _movement->timelines.end(),
            [&](const SkeletonData::Timeline& timeline) { return timeline.bone == bone->name(); });
        bone->follow(own == _movement->timelines.end() ? nullptr : &*own);
    }
    return true;
}

bool SkeletonAnimation::gotoAndPlay(const QString& movement, double fadeInTime, double duration,
                                    int playTimes) {
    if (!select(movement, fadeInTime)) return false;
    if (duration > 0) _speed = _movement->duration / duration;
    _playTimes = playTimes;
    _isPlaying = true;
    if (std::exchange(_movementId, movement) != movement)
        _armature->dispatchEventWith(Armature::MOVEMENT_CHANGE, false, movement);
    return true;
}

bool SkeletonAnimation::gotoAndStop(const QString& movement, double seconds) {
    if (!gotoAndPlay(movement, 0)) return false;
    _time = std::clamp(seconds * _speed, 0.0, _movement->duration);
    // Cues before the chosen moment are skipped; one exactly on it is sent once play() goes on.
    while (_nextCue < _movement->cues.size() && _movement->cues[_nextCue].time < _time)
        ++_nextCue;
    _isPlaying = false;
    _armature->advanceTime(0);
    return true;
}

void SkeletonAnimation::play() {
    if (_isPlaying) return;
    // Starting anew takes the movement's own fade, length and number of rounds, not those of the
    // last call. Before any movement was selected, _movement is null and nothing plays.
    if (_isComplete)
        gotoAndPlay(_movementId);
    else
        _isPlaying = _movement;
}

void SkeletonAnimation::stop() {
    _isPlaying = false;
}

void SkeletonAnimation::end() {
    ++_starts;
    _movements.clear();
    _movement = nullptr;
    _isPlaying = false;
}

QStringList SkeletonAnimation::movementList() const {
    QStringList names;
    for (const MovementState& movement : _movements)
        names += movement.name;
    return names;
}

bool SkeletonAnimation::advance(double seconds) {
    // The fade counts seconds without _speed, so a stretched movement fades no slower.
    _fadeTime += seconds;
    _time += seconds * _speed;
    const double length = _movement->duration;
    if (_time < length - trace) return false;

    // The present value counts, so that code can change it while the movement plays.
    const int playTimes = _playTimes < 0 ? _movements[_index].playTimes : _playTimes;
    const bool isStill = length <= 0;
    if (isStill && playTimes == 0) return false;
    // A long step can end several rounds: at length 0.5 a time of 1.2 gives 2 and leaves 0.2. The
    // cap keeps the cast in range for tiny lengths.
    const qint64 rounds = isStill ? 1 : qint64(std::min((_time + trace) / length, 1e6));
    _rounds += rounds;
    if (playTimes > 0 && _rounds >= playTimes) {
        _time = length;
        _isPlaying = false;
        _isComplete = true;
        return true;
    }
    _time = std::clamp(_time - double(rounds) * length, 0.0, length);
    for (const auto& bone : _armature->_bones)
        bone->_key = -1;
    return true;
}

// Cues left in the old round go out before "loopComplete", those of the new round after it. At
// length 1 with cues at 0.2 and 0.9, a step from 0.8 to 1.3 sends 0.9, the loop event, then 0.2.
// Several rounds in one step are told as one.
void SkeletonAnimation::announce(bool isRoundOver) {
    const quint64 starts = _starts;
    const auto tell = [&](const QString& type, const QString& text) {
        if (!text.isEmpty()) _armature->dispatchEventWith(type, false, text);
        return starts == _starts;
    };
    const auto tellCuesUntil = [&](double time) {
        const auto& cues = _movement->cues;
        while (_nextCue < cues.size() && cues[_nextCue].time <= time) {
            const SkeletonData::Key& cue = cues[_nextCue++];
            if (!tell(Armature::FRAME_EVENT, cue.event)) return false;
            if (!tell(Armature::SOUND_EVENT, cue.sound)) return false;
        }
        return true;
    };
    if (!std::exchange(_isStarted, true) && !tell(Armature::START, _movementId)) return;
    if (isRoundOver) {
        if (!tellCuesUntil(_movement->duration)) return;
        if (!tell(Armature::LOOP_COMPLETE, _movementId)) return;
        if (_isComplete) {
            tell(Armature::COMPLETE, _movementId);
            return;
        }
        _nextCue = 0;
    }
    tellCuesUntil(_time);
}

}  // namespace rt
