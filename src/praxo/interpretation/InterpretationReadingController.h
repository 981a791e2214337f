#pragma once

#include "praxo/common/view/PromptPlayer.h"
#include "praxo/common/view/SkeletonItem.h"
#include "praxo/interpretation/InterpretationBaseController.h"
#include "praxo/interpretation/PassageView.h"

namespace praxo::interpretation {

using QuestionSkeleton = SkeletonItem;

/// A task of text, sound and picture, each of which may be missing. She may end her take early.
class InterpretationReadingController : public InterpretationBaseController {
public:
    using InterpretationBaseController::InterpretationBaseController;

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;
    void resetUI() override;
    void onArrived() override;
    void showState() override;
    void showButtons() override;
    void btnNextClickHandler() override;
    void halt() override;

private:
    std::shared_ptr<QuestionSkeleton> imgQuestion() const {
        return questionContainer()->getItem<QuestionSkeleton>("question_img");
    }
    void refreshUI();
    void placePlayButton();
    void showText();

    std::shared_ptr<PassageView> _txtQContainer;
    std::optional<PromptPlayer> _sound;
    bool _hasText = false;
    bool _hasSound = false;
    bool _hasImage = false;
    /// False from a finger that came down on Finish during a take: it meant the take only.
    bool _canSwitchNext = true;
};

}  // namespace praxo::interpretation
