#pragma once

#include "praxo/chooseByListening/ShowItem.h"
#include "praxo/common/CheckedExerciseController.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/common/view/RollingArea.h"

namespace praxo::chooseByListening {

/// A recorded passage, and sentences about it whose gaps are filled by choosing.
class ChooseByListeningController : public CheckedExerciseController {
public:
    explicit ChooseByListeningController(LearningBaseApp& app);

protected:
    void initSkin() override;
    void releaseSkin() override;

    bool isPlayable() const override;
    void buildExercise() override;
    Views slidingViews() const override { return {skinItem("container")}; }
    void onArrived() override { _passage->play(); }
    void releaseExercise() override;
    void stopSounds() override;

    bool isRight() override;
    void showVerdict(Verdict verdict) override;
    void resetAnswer() override { showAll(&ShowItem::showFirst); }

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    void onChange(const ShowItem& sentence);
    void showAll(void (ShowItem::*feedback)());
    void refreshHeight();

    RollingArea::Ptr _scrollContainer;
    std::optional<PromptPlayer> _passage;
    std::vector<ShowItem::Ptr> _items;
};

}  // namespace praxo::chooseByListening
