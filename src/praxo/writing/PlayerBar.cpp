/*
 * Binds two buttons and a slider to a SoundGroup. The buttons only give orders to the group; its
 * events then choose which button shows, and its updates move the slider. Releasing the thumb
 * hands the slider's value back to the group.
 */
#include "praxo/writing/PlayerBar.h"

namespace praxo {

PlayerBar::PlayerBar(shellui::SUContainer& skin, const QString& thumb, SoundGroup::Ptr group)
    : _group(std::move(group)), _play(skin.getItem("btnPlay")), _pause(skin.getItem("btnPause")) {
    makeSlider(skin, thumb);
    showPlaying(false);
    _play->on(rt::events::TRIGGERED, _life, [this] { _group->play(); });
    _pause->on(rt::events::TRIGGERED, _life, [this] { _group->stop(); });
    _group->on(SoundGroup::GROUP_PLAY, _life, [this] { showPlaying(true); });
    for (const QString& type : {SoundGroup::GROUP_STOP, SoundGroup::GROUP_COMPLETE})
        _group->on(type, _life, [this] { showPlaying(false); });
    _group->on(SoundGroup::UPDATE, _life, [this] {
        // An update during a drag would pull the thumb away from the finger.
        if (!_isDragging) _slider->setValue(_group->currentPosition());
    });
}

void PlayerBar::makeSlider(shellui::SUContainer& skin, const QString& thumb) {
    const auto knob = skin.getItem(thumb);
    _slider->setName("soundSlider");
    _slider->setPosition(knob->x(), knob->y());
    // Read once, so a later change of the group's maxPosition does not reach the slider.
    _slider->maximum = _group->maxPosition;
    _slider->setTracks(skin.getItem("minTrack"), skin.getItem("maxTrack"));
    _slider->setThumb(knob);
    _slider->setWidth(WIDTH);
    _slider->on("beginInteraction", _life, [this] { _isDragging = true; });
    _slider->on("endInteraction", _life, [this] { seek(); });
    skin.addChild(_slider);
}

void PlayerBar::rewind(double step) {
    _slider->step = step;
    _slider->setValue(0);
    _slider->setEnabled(_group->length() > 0);
    showPlaying(_group->isPlaying());
}

void PlayerBar::showPlaying(bool isPlaying) {
    _play->setVisible(!isPlaying);
    _pause->setVisible(isPlaying);
}

void PlayerBar::seek() {
    // Cleared first, so that updates caused by the new position move the slider again.
    _isDragging = false;
    if (onSeek) onSeek();
    _group->setCurrentPosition(_slider->value());
}

}  // namespace praxo
