/*
 * Declares a page of unit tiles that its owner refills as the pages turn.
 */
#pragma once

#include "shell/errorBank/component/ErrorPackItemView.h"

class ButtonBehaviorDelegate;

/// Two rows of four units.
class ErrorPackPageView : public TilePage {
public:
    // Two rows of the four columns set in the .cpp; HistoryErrorBankMdt also divides its units by
    // it.
    static constexpr int SIZE = 8;
    /// Data: the ErrorPackItemView.
    static inline const QString EVT_CLICK_ITEM = "EVT_CLICK_ITEM";

    void onCreateComplete() override;
    void addBtnBehavior(ButtonBehaviorDelegate& behavior);
    void removeBtnBehavior(ButtonBehaviorDelegate& behavior);
    void updateData(const std::vector<rt::Value>& units);

private:
    std::vector<std::shared_ptr<ErrorPackItemView>> _items;
};
