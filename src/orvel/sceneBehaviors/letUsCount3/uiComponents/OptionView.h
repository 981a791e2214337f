/*
 * Keeps a card's number in its text field alone, so number() reads back what setNumber() wrote.
 */
#pragma once

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::letUsCount3 {

/// A number card. Its button's trigger bubbles out of it.
class OptionView : public PageView {
public:
    using Ptr = std::shared_ptr<OptionView>;
    // A card's x and y place this point and not its corner, so OptionsContainerView adds it to the
    // row's position.
    static constexpr double PIVOT_X = 65, PIVOT_Y = 84;

    QString number() const { return label().text(); }
    void setNumber(const QString& text) { label().setText(text); }
    bool isKey = false;

protected:
    void onInit() override {
        PageView::onInit();
        getItem<plumo::SUSButton>("button")->setScaleWhenDown(1);
        label().setFontName(mAppConfigPlugin->sceneDefaultFontName);
        setPivotX(PIVOT_X);
        setPivotY(PIVOT_Y);
    }

private:
    rt::TextField& label() const { return *getItem<rt::TextField>("textField"); }
};

}  // namespace orvel::letUsCount3
