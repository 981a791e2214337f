#pragma once

#include "orvel/sceneBehaviors/chooseAndMatch/uiComponents/ChooseContainer.h"
#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/SentencePictureStage.h"

namespace orvel::chooseAndMatch {

/// The pupil completes every sentence with one of two words, and then links the sentences to their
/// pictures.
class ChooseAndMatchBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    /// Answers their layer.
    rt::Sprite::Ptr addChooseContainers(const unscrambleAndMatch::CMSceneLayoutHelper& rows);
    void onChooseHandler();

    std::vector<ChooseContainer::Ptr> mChooseContainers;
    size_t mChosenNum = 0;
    unscrambleAndMatch::SentencePictureStage::Ptr _stage;
};

}  // namespace orvel::chooseAndMatch
