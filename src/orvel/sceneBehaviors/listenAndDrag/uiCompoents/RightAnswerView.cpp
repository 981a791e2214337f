/*
 * Lays out the solution on a background image that it takes over from its creator. The pictures
 * stand in the order of the questions, which is also that of the answer slots.
 */
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/RightAnswerView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"
#include "orvel/sceneBehaviors/common/uiComponents/PictureBlock.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/OptionContainerView.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndDrag {
namespace {

using plumo::UIHelper;

constexpr double BASE_Y = 310;
constexpr double NUDGE = -2;

struct Spacing {
    double size, gap;
};
constexpr Spacing FOR_FOUR{OptionContainerView::BASE_SIZE, 20};
constexpr Spacing FOR_FIVE{OptionContainerView::MIN_SIZE, 2};

}  // namespace

void RightAnswerView::onInit() {
    PageView::onInit();
    mBgImage->setX(UIHelper::half(mAppConfigPlugin->sceneContentWidth - mBgImage->width()));
    mBgImage->setVisible(true);
    addChild(mBgImage);
    setY(BASE_Y);
    addPictures();
}

// The last gap is not part of the span: four pictures take 4 * 200 - 20 = 780, five take 5 * 162 -
// 2 = 808. The row is centred by this and then shifted by `NUDGE`.
void RightAnswerView::addPictures() {
    const auto [size, gap] = areCrowded(mQuestions) ? FOR_FIVE : FOR_FOUR;
    const QRectF box = OptionBlock::pictureBox({size, size});
    const double span = double(mQuestions.size()) * (size + gap) - gap;
    double x = UIHelper::half(mAppConfigPlugin->sceneContentWidth - span) + NUDGE;
    for (const QuestionVO::Ptr& question : mQuestions) {
        const auto picture = makeView<PictureBlock>(question->questionStem->imagePath, size, box);
        // All pictures share this one object, which lives as long as the panel.
        picture->turn = &_onePicture;
        picture->setPosition(x, UIHelper::half(mBgImage->height() - size));
        addChild(picture);
        x += size + gap;
    }
}

}  // namespace orvel::listenAndDrag
