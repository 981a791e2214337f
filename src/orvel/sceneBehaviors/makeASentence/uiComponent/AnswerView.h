#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::makeASentence {

/// The box that shows the finished sentence.
class AnswerView : public PageView {
public:
    void setAnswer(const QString& text);

protected:
    void onInit() override;

private:
    rt::DisplayObject::Ptr mBg;
    rt::TextField::Ptr mTextField;
};

}  // namespace orvel::makeASentence
