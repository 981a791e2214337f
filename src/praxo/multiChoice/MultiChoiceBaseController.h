#pragma once

#include "praxo/common/CheckedExerciseController.h"
#include "praxo/common/view/PromptPlayer.h"
#include "praxo/multiChoice/Stem.h"

namespace praxo::multiChoice {

/// A question and its options, of which the pupil taps one. The tap is the check.
class MultiChoiceBaseController : public CheckedExerciseController {
public:
    explicit MultiChoiceBaseController(LearningBaseApp& app);

protected:
    void registerUiBuilder() override;
    void initSkin() override;
    void releaseSkin() override;

    bool isPlayable() const override;
    void buildExercise() override;
    Views slidingViews() const override;
    void onArrived() override;
    void onLeaving() override;
    void releaseExercise() override;
    void stopSounds() override;

    int maxTries() const override;
    bool hasCheckButton() const override { return false; }
    rt::DisplayObject::Ptr answerArea() const override { return _container; }
    bool isRight() override;
    void showVerdict(Verdict verdict) override;
    void playVerdictSound(Verdict verdict) override;

    BaseAnswer::Ptr createNewRecord() override;
    void fillAnswer(BaseAnswer& answer) override;

    /// The one for the current exercise; null when the skin has none.
    virtual ItemContainer::Ptr getItemContainer() const;
    /// Brings the options into the order, and gives them the texts, that are shown.
    virtual void preComponents(std::vector<learning::Component>& components) const;
    virtual void itemClickHandler(OptionItem& option);

    int optionCount() const { return int(exercise().cell(0).components.size()); }
    /// The exercise is decided: the keys show, and after a wrong answer all else turns wrong.
    void showKeys(Verdict verdict);

    Options _items;

private:
    void fillOptions();
    void addGestureOnItem(const OptionItem::Ptr& option);
    void showStem();
    SkeletonItem* stemPicture() const { return _stem ? _stem->picture().get() : nullptr; }

    std::optional<Stem> _stem;
    std::optional<PromptPlayer> _prompt;
    ItemContainer::Ptr _container;
    std::list<TapOrHold> _gestures;
    OptionItem* _tapped = nullptr;
};

}  // namespace praxo::multiChoice
