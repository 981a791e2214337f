#pragma once

#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/ItemsContainerView.h"
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/SkeletonItemView.h"

namespace orvel::listenAndChoose {

/// The row of pictures. The right one grows at its left end and can be played from then on.
class SkeletonsContainerView : public ItemsContainerView {
public:
    /// It begins to grow.
    static inline const QString NEXT_STEP = "next_step";

    using ItemsContainerView::ItemsContainerView;

protected:
    ItemView::Ptr makeItem(const QuestionComponentVO::Ptr& option, size_t index) override;
    void checkAnswer(const ItemView::Ptr& item) override;
    void nextStep(const ItemView::Ptr& key) override;

private:
    bool _hasGrown = false;
};

}  // namespace orvel::listenAndChoose
