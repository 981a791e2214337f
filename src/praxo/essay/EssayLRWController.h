#pragma once

#include "praxo/essay/PicItem.h"
#include "praxo/essay/SoundItem.h"
#include "praxo/essay/SpokenEssayController.h"

namespace praxo::essay {

/// Listen, read and write: a large picture beside the passage, which one of its two codes speaks.
class EssayLRWController : public SpokenEssayController {
public:
    explicit EssayLRWController(LearningBaseApp& app);

protected:
    bool hasSound() const override { return curtModuleVo()->module == "TAS_IAP_PLC"; }

    void registerUiBuilder() override;
    void initSkin() override;
    void buildExercise() override;
    void releaseExercise() override;
    void onTyping(bool isTyping) override;
    void btnExplainClickHandler() override;

private:
    std::shared_ptr<PicItem> picture() const { return skinItem<PicItem>("imageContainer"); }
    void framePicture();
};

}  // namespace praxo::essay
