#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/phonics/PhonicsLayout.h"
#include "orvel/sceneBehaviors/phonics/uiComponents/OptionView.h"

namespace orvel::phonics {

/// Word cards to listen to, whole and sound by sound. Nothing is judged.
class PhonicsBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    using Components = std::vector<QuestionComponentVO::Ptr>;

    OptionView::State stateFor(const Components& components) const;
    QStringList stemTexts() const;
    /// The largest size, up to `size`, at which no text is wider.
    int calMinFontSize(const QStringList& texts, int size, double width, bool isBold) const;
    int wordSize(const Components& components, OptionView::State state) const;
    PhonicsLayout layoutFor(int count, OptionView::State state, QSizeF card) const;
    OptionView::Ptr makeCard() const;
    void addTitles(const PhonicsLayout& layout);
    void addItem(const std::shared_ptr<Item>& item, QPointF place);

    /// The one that sounded last.
    std::shared_ptr<Item> mCurrentItem;
};

}  // namespace orvel::phonics
