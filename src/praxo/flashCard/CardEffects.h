#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "clientlib/shellui/popups/PopUpDelegate.h"

namespace praxo::flashCard {

/// The little shows that answer a tap on a card; one at a time.
class CardEffects {
public:
    CardEffects(shellui::PopUpDelegate& popUps, rt::SkeletonFactory* factory);
    ~CardEffects();

    /// One of them by chance, at a point of the stage.
    void play(QPointF point);
    void stop();

private:
    shellui::PopUpDelegate& _popUps;
    std::vector<shellui::SUSkeletonMovie::Ptr> _effects;
    shellui::SUSkeletonMovie::Ptr _curtEffect;
    rt::Lifetime _playLife;
};

}  // namespace praxo::flashCard
