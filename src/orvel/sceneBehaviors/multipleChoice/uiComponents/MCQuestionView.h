#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"

namespace orvel::multipleChoice {

/// The stem of a quiz. Its speaker stands inside the sentence, before the gap "___", unless there
/// is none or the page says "isMainAudio".
class MCQuestionView : public common::QuestionView {
public:
    explicit MCQuestionView(QuestionStemVO::Ptr stem);

    void setTextFiledX(double x) { mTextField->setX(x); }

protected:
    void initText(const QString& text) override;
    void initImage(const QString& path) override;
    void initSound() override;
    void layoutText() override;
    void layoutImage() override;
    void layoutSound() override;
    void onSoundClickedHandler() override;

private:
    void keepMarkerWithGap();
    void coverMarker();

    bool mIsGapAudio = false;
};

}  // namespace orvel::multipleChoice
