#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/listeningTrueOrFalse/uiComponents/TFView.h"

namespace orvel::listeningTrueOrFalse {

/// A card with a sentence to listen to. It takes one choice.
class LTFOptionView : public PageView {
public:
    explicit LTFOptionView(QuestionVO::Ptr question) : mData(std::move(question)) {}

    void soundStop() { _speaker.stop(); }
    void reset();

protected:
    void onInit() override;

private:
    void addBackground();
    TFView::Ptr addBlock(bool isT);
    void addSpeaker();
    void judge(TFView& chosen);

    QuestionVO::Ptr mData;
    TFView::Ptr mTView, mFView;
    Speaker _speaker;
};

}  // namespace orvel::listeningTrueOrFalse
