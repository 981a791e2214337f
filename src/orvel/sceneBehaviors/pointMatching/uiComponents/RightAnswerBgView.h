#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::pointMatching {

/// The white backings of the answers, each a step on from the one before.
class RightAnswerBgView : public PageView {
public:
    using Ptr = std::shared_ptr<RightAnswerBgView>;

    RightAnswerBgView(int questionNum, const QRectF& first, QPointF step)
        : mQuestionNum(questionNum), _first(first), _step(step) {}

    QRectF itemBg(int index) const { return _first.translated(_step * index); }

protected:
    void onInit() override;

private:
    int mQuestionNum;
    QRectF _first;
    QPointF _step;
};

}  // namespace orvel::pointMatching
