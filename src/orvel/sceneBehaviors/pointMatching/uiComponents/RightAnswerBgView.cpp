#include "orvel/sceneBehaviors/pointMatching/uiComponents/RightAnswerBgView.h"

namespace orvel::pointMatching {

void RightAnswerBgView::onInit() {
    PageView::onInit();
    for (int index = 0; index < mQuestionNum; ++index) {
        const QRectF area = itemBg(index);
        const auto backing =
            mSceneHelperPlugin->createSceneCommonComponentItem_white_round_scale9_img();
        backing->setName(QString("answer_%1").arg(index));
        backing->setPosition(area.x(), area.y());
        backing->setWidth(area.width());
        backing->setHeight(area.height());
        addChild(backing);
    }
}

}  // namespace orvel::pointMatching
