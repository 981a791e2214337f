#pragma once

#include "orvel/sceneBehaviors/aboutYou/uiComponents/OptionContainer.h"
#include "orvel/sceneBehaviors/aboutYou/uiComponents/QuestionContainer.h"
#include "orvel/sceneBehaviors/common/PageBehavior.h"

namespace orvel::aboutYou {

/// A question about the pupil herself, beside a picture that gives an answer as an example.
class AboutYouBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;

private:
    void addPicture(const QuestionVO& question);
    void addQuestion(const QuestionStemVO::Ptr& stem);
    void layOut();

    const plumo::SUContainer::Ptr mContentContainer = std::make_shared<plumo::SUContainer>();
    // Null for what the page lacks.
    std::shared_ptr<OptionContainer> mOptionContainer;
    std::shared_ptr<QuestionContainer> mQuestionContainer;
};

}  // namespace orvel::aboutYou
