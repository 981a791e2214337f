/*
 * Lays out a question without its text: the picture is centred on the page, and so is the speaker
 * unless there is a picture, when it stands at a fixed x.
 */
#include "orvel/sceneBehaviors/pullApartWords/uiComponents/PullApartQuestionView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::pullApartWords {

namespace {

constexpr double IMAGE_SIZE = 250;
constexpr double SPEAKER_X = 222;

}  // namespace

// Works on a copy of the stem, so clearing the text leaves the caller's stem as it was.
PullApartQuestionView::PullApartQuestionView(const QuestionStemVO& stem)
    : QuestionView(std::make_shared<QuestionStemVO>(stem)) {
    mStem->text.clear();
    mImageSize = IMAGE_SIZE;
}

void PullApartQuestionView::onInit() {
    QuestionView::onInit();
    setX(0);
}

void PullApartQuestionView::centre(rt::DisplayObject& part) const {
    part.setX(plumo::UIHelper::half(mAppConfigPlugin->sceneContentWidth - part.width()));
    centreVertically(part);
}

void PullApartQuestionView::layoutImage() {
    centre(*mImage);
}

void PullApartQuestionView::layoutSound() {
    centre(*mSoundView);
    if (hasImage()) mSoundView->setX(SPEAKER_X);
}

}  // namespace orvel::pullApartWords
