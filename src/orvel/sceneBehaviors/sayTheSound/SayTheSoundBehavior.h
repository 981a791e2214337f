#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/OptionContainer.h"
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/QuestionContainer.h"

namespace orvel::sayTheSound {

/// Presents one sound by its letters. The pupil then taps grey pictures of words that have it,
/// until all are coloured.
class SayTheSoundBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onEnterTransitionDidFinish() override;
    void onReset(const rt::Value& restoreData) override;

private:
    enum class State { Presenting, Open, Rewarded };

    rt::Texture::Ptr takeTexture(const QString& item);
    void addCards(const QuestionVO& question);

    void showLetter();
    void startAgain();
    /// Also the wait for hint or reward.
    void stopEverything();
    void awaitHintOrReward();
    void shakeItem(const OptionSkItem::Ptr& option);
    void showReward();

    std::shared_ptr<QuestionContainer> _letters;
    std::shared_ptr<OptionContainer> _options;
    State _state = State::Presenting;
};

}  // namespace orvel::sayTheSound
