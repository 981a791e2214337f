/*
 * Couples one sound with a bar and a knob. While it plays, a frame callback moves both to the
 * sound's position; while a finger holds the bar, both follow the finger instead, and the sound is
 * moved only when the finger lifts. _position is the place to start from, brought up to date from
 * the sound by position() and pause(). The frame callback and the end listener hang on _playing,
 * which stop() restarts.
 */
#include "orvel/sceneBehaviors/common/uiComponents/AudioProgressBar.h"

#include "plumo/UIHelper.h"
#include "runtime/display/EachFrame.h"

namespace orvel {
namespace {

using Grip = rt::FingerFollower::Grip;
using plumo::UIHelper;

/// In the touch area's own units, however it is stretched.
constexpr double WIDTH = 100;
constexpr double HEIGHT = 200;

}  // namespace

AudioProgressBar::AudioProgressBar() : _touchArea(std::make_shared<rt::Quad>(WIDTH, HEIGHT, 0)) {
    _touchArea->setName("touchArea");
    _touchArea->setAlpha(0);
    addChild(_touchArea);

    // The grip is read in the area's own units, so stretching does not matter: 25 of 100 gives
    // 0.25 on a bar of any width.
    const auto ratioAt = [this](const Grip& grip) { return grip.in(*_touchArea).x() / WIDTH; };
    _finger.carries = false;
    _finger.slop = 0;
    _finger.mayGrab = [this](const Grip&) { return bool(_bar); };
    _finger.onGrab = _finger.onMove = [=, this](const Grip& grip) { showRatio(ratioAt(grip)); };
    _finger.onDrop = [=, this](const Grip& grip) {
        // The sound may have ended under the finger, which took the knob to the start.
        showRatio(ratioAt(grip));
        // Half way along a sound of 10000 ms this stores 5000, and play() then starts again from
        // there.
        setPosition(ratioAt(grip) * length());
        if (_isPlaying) play();
    };
    // Back to where the sound is; a length of 0 would divide by zero.
    _finger.onCancel = [this](const Grip&) { showRatio(length() > 0 ? position() / length() : 0); };
    _finger.watch(_touchArea);
}

void AudioProgressBar::dispose() {
    onPlayingFrameCallback = {};
    setSoundObject(nullptr);
    setProgressBar(nullptr);
    rt::Sprite::dispose();
}

void AudioProgressBar::setSoundObject(const SoundObject::Ptr& sound) {
    if (sound == _sound) return;
    const bool wasPlaying = _isPlaying;
    // Read before stop(), since afterwards the sound is no longer asked for its place.
    const double place = position();
    stop();
    _sound = sound;
    if (!sound) {
        _isPaused = false;
        return;
    }
    sound->setLoop(_isLoop);
    if (wasPlaying) play(place);
}

void AudioProgressBar::setProgressBar(const Bar& bar) {
    if (bar == _bar) return;
    _finger.letGo();
    if (_bar) _bar->removeFromParent();
    _bar = bar;
    if (!bar) return;
    bar->isFixRatio = false;
    bar->setTouchable(false);
    bar->setPosition(0, 0);
    // At the bottom, so that the touch area and the knob stay above the bar.
    addChildAt(bar, 0);
    layOutTouchArea();
}

void AudioProgressBar::setProgressPoint(const rt::DisplayObject::Ptr& knob) {
    if (knob == _knob) return;
    if (_knob) _knob->removeFromParent();
    _knob = knob;
    if (!knob) return;
    knob->setTouchable(false);
    knob->setX(0);
    knob->setPivotX(UIHelper::half(knob->width()));
    addChild(knob);
}

void AudioProgressBar::setMoreTouchArea(int height) {
    _moreTouchArea = height;
    if (_bar) layOutTouchArea();
}

void AudioProgressBar::layOutTouchArea() {
    const rt::Image& background = *_bar->skinBg();
    _touchArea->setWidth(std::trunc(background.width()));
    _touchArea->setHeight(background.height() + _moreTouchArea);
    _touchArea->setY(UIHelper::half(background.height() - _moreTouchArea));
}

void AudioProgressBar::play(std::optional<double> position, std::optional<double> volume) {
    if (!_sound || !_bar) return;
    if (position) setPosition(*position);
    if (volume) setVolume(*volume);
    // Drops the listeners of an earlier play(), which would otherwise report the end twice.
    _playing.restart();
    _sound->on(SoundObject::SOUND_END, _playing, [this] {
        // Rewound before the event goes out, so that a listener may call play() again and start
        // from 0.
        rewind();
        dispatchEventWith(AUDIO_COMPLETE);
    });
    rt::eachFrame(_playing.token(), [this](double) {
        followSound();
        return true;
    });
    _sound->play(_volume, _position);
    // While this is true there is a sound: play() returns without one, and setSoundObject() stops
    // before it swaps.
    _isPlaying = true;
}

void AudioProgressBar::followSound() {
    if (_finger.held() || !_sound->isPlaying() || length() <= 0) return;
    showRatio(_sound->position() / length());
    if (const auto callback = onPlayingFrameCallback) callback();
}

void AudioProgressBar::showRatio(double ratio) {
    if (_bar) _bar->setRatio(ratio);
    if (_knob) _knob->setX(std::clamp(ratio, 0.0, 1.0) * _touchArea->width());
}

void AudioProgressBar::pause() {
    if (!_isPlaying) return;
    // stop() does not store the place, so it has to be taken first for resume().
    _position = _sound->position();
    stop();
    _isPaused = true;
}

void AudioProgressBar::resume() {
    if (std::exchange(_isPaused, false)) play();
}

void AudioProgressBar::stop() {
    if (!std::exchange(_isPlaying, false)) return;
    _playing.restart();
    _sound->stop();
}

void AudioProgressBar::rewind() {
    stop();
    showRatio(0);
    _position = 0;
    _isPaused = false;
}

void AudioProgressBar::reset() {
    _finger.letGo();
    rewind();
    // Only stored here; the next play() hands it to the sound.
    _volume = 1;
}

double AudioProgressBar::position() {
    if (_isPlaying) _position = _sound->position();
    return _position;
}

void AudioProgressBar::setPosition(double position) {
    // The last place is 1 ms before the end: 9999 for a sound of 10000. Without a sound the upper
    // limit is -1, and the outer max still gives 0, which std::clamp could not promise with its
    // limits reversed.
    _position = std::max(0.0, std::min(position, length() - 1));
}

void AudioProgressBar::setVolume(double volume) {
    _volume = std::clamp(volume, 0.0, 1.0);
    if (_sound) _sound->setVolume(_volume);
}

void AudioProgressBar::setLoop(bool isLoop) {
    _isLoop = isLoop;
    if (_sound) _sound->setLoop(isLoop);
}

}  // namespace orvel
