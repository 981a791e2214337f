#pragma once

#include "orvel/sceneBehaviors/common/OneAtATime.h"
#include "orvel/sceneBehaviors/common/pictures/Figures.h"
#include "orvel/sceneBehaviors/totsTitlePage/HintView.h"

namespace orvel::totsTitlePage {

/// Answers taps on the figures "mc-1", "mc-2" … of a picture with the first, second … sound. The
/// first figure is the title: it does not move, and has no marker.
class TTPSkeletonAnimaPlayer {
public:
    /// The first marker is for "mc-2".
    TTPSkeletonAnimaPlayer(rt::Armature::Ptr page, std::vector<SoundObject::Ptr> sounds,
                           std::vector<HintView::Ptr> markers);

    /// A figure begins to move.
    std::function<void()> onPlayStart;

    void stop();
    /// Stops, too.
    void showTip();
    void hideTip();

private:
    void placeMarker(const rt::Armature& figure);
    void onTap(const Figures::Figure& figure);
    SoundObject::Ptr soundOf(int number) const;

    const rt::Armature::Ptr _page;
    const std::vector<SoundObject::Ptr> _sounds;
    const std::vector<HintView::Ptr> _markers;
    Figures _figures;
    OneAtATime _voice;
};

}  // namespace orvel::totsTitlePage
