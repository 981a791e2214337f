#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/findAndMatch/PictureWordStage.h"
#include "orvel/sceneBehaviors/findAndMatch/uiComponents/WordSearchView.h"

namespace orvel::findAndMatch {

/// The pupil finds four words in a grid of letters, and then links them to their pictures. Further
/// questions are left out.
class FindAndMatchBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void addSearch(const std::vector<QuestionVO::Ptr>& questions);

    WordSearchView::Ptr mFindWordSprite;
    PictureWordStage::Ptr _stage;
};

}  // namespace orvel::findAndMatch
