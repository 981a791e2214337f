#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/totsTitlePage/TTPSkeletonAnimaPlayer.h"

namespace orvel::totsTitlePage {

/// A picture whose title and figures speak when they are tapped. A toggle points them out.
class TotsTitlePageBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void onDestroy() override;

private:
    void addPicture(const QuestionVO& question);
    std::vector<HintView::Ptr> makeMarkers(size_t count) const;
    void onToggled();

    std::shared_ptr<plumo::SUFCheck> _hintToggle;
    /// None without a picture.
    std::optional<TTPSkeletonAnimaPlayer> _player;
};

}  // namespace orvel::totsTitlePage
