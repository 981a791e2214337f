#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/Speaker.h"
#include "orvel/sceneBehaviors/listenAndChoose2/uiComponents/OptionItemView.h"

namespace orvel::listenAndChoose2 {

/// Does the picture show what the speaker says? The pupil answers once, with a tick or a cross.
/// The courseware has one question: its stem gives picture and sound, and of its two components,
/// for tick and cross, one is the key.
class ListenAndChoose2Behavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    OptionItemView::Ptr initCard(const QString& type);
    void initPicture(const QuestionStemVO& stem);
    void initSoundView(const QuestionStemVO& stem);

    void checkAnswer(OptionItemView& chosen);
    void showCorrectAnswer();

    OptionItemView::Ptr _tick, _cross;
    Speaker _speaker;
};

}  // namespace orvel::listenAndChoose2
