#pragma once

#include "praxo/chooseByListening/ShowItem.h"
#include "praxo/common/CheckedExerciseController.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/common/view/RollingArea.h"

namespace praxo::chooseByListening {

/// A recorded passage, and sentences about it whose gaps are filled by choosing. Each cell of the
/// exercise is a sentence, and its components are the options; the first cell has the recording.
///
/// The base classes run the course and the checks, and call what follows.
class ChooseByListeningController : public CheckedExerciseController {
public:
    explicit ChooseByListeningController(LearningBaseApp& app);

protected:
    // Once for each module.
    void initSkin() override;
    void releaseSkin() override;

    // For each exercise.
    bool isPlayable() const override;
    void buildExercise() override;
    Views slidingViews() const override { return {skinItem("container")}; }
    void onArrived() override { _passage->play(); }
    void releaseExercise() override;
    void stopSounds() override;

    // At each Check.
    bool isRight() override;
    void showVerdict(Verdict verdict) override;
    void resetAnswer() override;

    // At Next.
    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

private:
    void onChange(const ShowItem& sentence);
    /// Stacks the sentences, whose heights change as their cards open and close.
    void refreshHeight();
    void showFromTop();

    RollingArea::Ptr _scrollContainer;
    std::optional<PromptPlayer> _passage;
    std::vector<ShowItem::Ptr> _items;
};

}  // namespace praxo::chooseByListening
