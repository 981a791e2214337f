#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/phonicspop/uiComponents/BubbleView.h"
#include "orvel/sceneBehaviors/phonicspop/uiComponents/StoneView.h"

namespace orvel::phonicspop {

/// The speaker asks for a sound, and the pupil pops the words that have it. The others turn to
/// stone. It has no end.
class PhonicsPopBehavior : public PageBehavior {
protected:
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void initQuestion(const QuestionStemVO& stem);
    void addBubbleAndStone(const QuestionComponentVO::Ptr& component);
    void layOut();

    Speaker _speaker;
    std::vector<std::shared_ptr<BubbleView>> mBubbleViews;
    std::vector<std::shared_ptr<StoneView>> mStones;
};

}  // namespace orvel::phonicspop
