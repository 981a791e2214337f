/*
 * Draws the backings from the same itemBg() that BaseMatchBehavior asks for the places of the
 * answers, so a change there moves backings and items together.
 */
#include "orvel/sceneBehaviors/pointMatching/uiComponents/RightAnswerBgView.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"

namespace orvel::pointMatching {

void RightAnswerBgView::onInit() {
    PageView::onInit();
    for (int index = 0; index < mQuestionNum; ++index) {
        const auto backing =
            mSceneHelperPlugin->createSceneCommonComponentItem_white_round_scale9_img();
        backing->setName(QString("answer_%1").arg(index));
        stretchInto(*backing, itemBg(index));
        addChild(backing);
    }
}

}  // namespace orvel::pointMatching
