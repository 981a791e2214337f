#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/listenAndDrag/Questions.h"

namespace orvel::listenAndDrag {

/// A panel with the pictures in the order of the answer slots.
class RightAnswerView : public PageView {
public:
    RightAnswerView(Questions questions, rt::DisplayObject::Ptr bgImage)
        : mQuestions(std::move(questions)), mBgImage(std::move(bgImage)) {}

protected:
    void onInit() override;

private:
    void addPictures();

    Questions mQuestions;
    rt::DisplayObject::Ptr mBgImage;
    OneAtATime _onePicture;
};

}  // namespace orvel::listenAndDrag
