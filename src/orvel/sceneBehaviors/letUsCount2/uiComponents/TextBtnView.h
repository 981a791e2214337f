#pragma once

#include "plumo/Components.h"

namespace orvel::letUsCount2 {

/// A number to choose. Its button's trigger bubbles out of it, and only the normal look has one.
class TextBtnView : public plumo::SUContainer {
public:
    using Ptr = std::shared_ptr<TextBtnView>;

    int number() const { return mNum; }
    void setNumber(int number);
    void setFontName(const QString& name) { mTextField->setFontName(name); }

    void showNormal() { show(Look::Normal); }
    void showRight() { show(Look::Right); }
    void showWrong() { show(Look::Wrong); }

    void onCreateComplete() override;

private:
    enum class Look { Normal, Right, Wrong };
    void show(Look look);

    rt::TextField::Ptr mTextField;
    int mNum = 0;
};

}  // namespace orvel::letUsCount2
