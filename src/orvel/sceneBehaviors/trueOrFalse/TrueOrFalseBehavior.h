/*
 * Declares a page that keeps its rows twice: in a scroll container that shows them, and in a
 * vector, in question order, for measuring, spacing and resetting.
 */
#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/trueOrFalse/uiComponents/TrueOrFalseItemView.h"

namespace orvel::trueOrFalse {

/// A list of statements, each to be called true or false.
class TrueOrFalseBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void initList();
    void addRow(const QuestionVO::Ptr& question);
    void adjustChildrenFontSize();
    void layoutChildren();
    // Negative when the rows need more height than the list has.
    double getExcessHeight() const;

    std::shared_ptr<plumo::SUFScrollContainer> sconQuestionItemsContainer;
    std::vector<TrueOrFalseItemView::Ptr> mTrueOrFalseItems;
};

}  // namespace orvel::trueOrFalse
