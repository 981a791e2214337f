#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/LACQuestionView.h"

namespace orvel::listenAndChoose {

/// Two questions, one after the other: the pupil listens, picks the picture, and then its word.
class ListenAndChooseBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void shareWordSize();
    void showOnlyFirstQuestion();

    std::vector<std::shared_ptr<LACQuestionView>> mQuestionViews;
};

}  // namespace orvel::listenAndChoose
