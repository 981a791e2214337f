/*
 * Plays sounds by the clock; the speaker merely makes them heard. play() makes a Channel that
 * reckons its position from the time it began and sets a timer for its end. That timer holds the
 * channel, which so lives on without its caller. All living channels are in one set, from which
 * timeLeft() takes the longest rest.
 */
#include "runtime/media/Sound.h"

#include "runtime/base/Clock.h"
#include "runtime/media/SoundInfo.h"
#include "runtime/media/Speaker.h"

#include <algorithm>
#include <set>

namespace rt {

namespace {

class Channel;
std::set<const Channel*> channels;

/// Keeps its time on the clock, whether or not there is anything to hear. It lives until its end
/// even when nobody holds it.
class Channel : public SoundChannel {
public:
    Channel(double startTime, double length, double volume)
        : _startTime(std::clamp(startTime, 0.0, length)), _length(length), _volume(volume) {
        channels.insert(this);
    }
    ~Channel() override { channels.erase(this); }

    void start() {
        const Clock::TimerId previous = _timer;
        _begun = clock().runTime();
        const auto self = shared(this);
        // Rounded up, so that the end does not come early: 1000.5 ms from 200 on take 801.
        _timer = clock().after(qint64(std::ceil(_length - _startTime)), _life, [self] {
            self->halt();
            self->dispatchEventWith(SOUND_COMPLETE);
        });
        clock().cancel(previous);
    }

    void makeHeard(const std::shared_ptr<Samples>& samples) {
        // The first time a sound is decoded before it is heard.
        const auto restart = _life.bind([this] { start(); });
        _voice = Speaker::instance().play(samples, _startTime, _volume, restart);
    }

    double position() const override {
        // A timer of 0 means that it does not play; then the place where it halted counts. A timer
        // that comes late must not lead past the end.
        return _timer ? std::min(_startTime + double(clock().runTime() - _begun), _length) : _end;
    }
    double timeLeft() const { return _timer ? _length - position() : 0; }

    void stop() override {
        if (!_timer) return;
        // Cancelling the timer may drop the last other reference to this channel.
        const auto self = shared_from_this();
        clock().cancel(_timer);
        halt();
        if (_voice) Speaker::instance().stop(_voice);
    }

    double volume() const override { return _volume; }
    void setVolume(double volume) override {
        _volume = volume;
        if (_voice) Speaker::instance().setVolume(_voice, volume);
    }

    void dispose() override {
        stop();
        SoundChannel::dispose();
    }

private:
    void halt() {
        // Must come before the timer is cleared, since position() reckons only while there is one.
        _end = position();
        _timer = 0;
        _life.end();
    }

    double _startTime;
    double _length;
    double _volume;
    double _end = 0;
    qint64 _begun = 0;
    Clock::TimerId _timer = 0;
    Speaker::Voice _voice = 0;
    Lifetime _life;
};

}  // namespace

Sound::Sound(QByteArray file) {
    const SoundInfo info = readSoundInfo(file);
    _length = info.length;
    _samples = std::make_shared<Samples>(std::move(file), info.sampleRate, info.channelCount);
}

double Sound::timeLeft() {
    double longest = 0;
    for (const Channel* channel : channels)
        longest = std::max(longest, channel->timeLeft());
    return longest;
}

std::shared_ptr<SoundChannel> Sound::play(double startTime, double volume) {
    const auto channel = std::make_shared<Channel>(startTime, _length, volume);
    channel->start();
    if (clock().isRealTime() && _samples) channel->makeHeard(_samples);
    return channel;
}

void Sound::dispose() {
    // What is played after this is silent and has no length.
    _samples.reset();
    _length = 0;
}

}  // namespace rt
