#pragma once

#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/ItemsContainerView.h"

namespace orvel::listenAndChoose {

/// The column of words. The right one moves to its middle.
class WordsContainerView : public ItemsContainerView {
public:
    /// It begins to move.
    static inline const QString COMPLETE_QUESTION = "complete_question";

    using ItemsContainerView::ItemsContainerView;

    std::vector<rt::TextField::Ptr> words() const;

protected:
    ItemView::Ptr makeItem(const QuestionComponentVO::Ptr& option, size_t index) override;
    void nextStep(const ItemView::Ptr& key) override;
};

}  // namespace orvel::listenAndChoose
