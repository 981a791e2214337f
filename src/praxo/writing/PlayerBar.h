#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/writing/SoundGroup.h"
#include "runtime/controls/Slider.h"

namespace praxo {

/// "btnPlay", "btnPause" and a slider of "minTrack", "maxTrack" and a thumb, for a SoundGroup.
class PlayerBar {
public:
    static constexpr double WIDTH = 258;

    /// The slider stands where the skin has its thumb.
    PlayerBar(shellui::SUContainer& skin, const QString& thumb, SoundGroup::Ptr group);

    /// The group has new sounds: the slider begins anew, in steps of that size.
    void rewind(double step);
    const rt::DisplayObject::Ptr& btnPlay() const { return _play; }

    /// Before the slider moves the group.
    std::function<void()> onSeek;

private:
    void makeSlider(shellui::SUContainer& skin, const QString& thumb);
    void showPlaying(bool isPlaying);
    void seek();

    SoundGroup::Ptr _group;
    rt::DisplayObject::Ptr _play, _pause;
    std::shared_ptr<rt::Slider> _slider = std::make_shared<rt::Slider>();
    bool _isDragging = false;
    rt::Lifetime _life;
};

}  // namespace praxo
