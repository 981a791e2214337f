#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/Speaker.h"

namespace orvel::listenAndChoose {

/// The speaker of a question, halfway down the page.
class SoundContainerView : public PageView {
public:
    explicit SoundContainerView(QuestionVO::Ptr question) : mQuestionVO(std::move(question)) {}

    void stop() { _speaker.stop(); }

protected:
    void onInit() override;

private:
    QuestionVO::Ptr mQuestionVO;
    Speaker _speaker;
};

}  // namespace orvel::listenAndChoose
