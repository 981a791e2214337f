#pragma once

#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/OptionView.h"

namespace orvel::listenAndDrag {

/// A slot for one picture.
class OptionContainerView : public PageView {
public:
    using Ptr = std::shared_ptr<OptionContainerView>;

    static constexpr double BASE_SIZE = 180;
    static constexpr double MIN_SIZE = 160;

    /// Of the question whose picture belongs here.
    int keyId = 0;
    /// The picture that was put in last, also when it has left.
    OptionView::Ptr serventOption;
    bool hasOption = false;

    bool isRight() const { return serventOption && serventOption->data->id == keyId; }
    void addNumText(int number);

    void showNormal() { show(false, OptionView::Look::NORMAL); }
    void showHitted() { show(true, OptionView::Look::CHOSEN); }
    void showRight();
    void showError() { serventOption->showWrong(); }

protected:
    void onInit() override;

private:
    void show(bool isLit, OptionView::Look look);

    rt::MovieClip::Ptr mBgMovieClip;
};

}  // namespace orvel::listenAndDrag
