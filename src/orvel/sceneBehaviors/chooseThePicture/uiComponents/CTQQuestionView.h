#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"

namespace orvel::chooseThePicture {

/// The stem, with a smaller picture.
class CTQQuestionView : public common::QuestionView {
public:
    explicit CTQQuestionView(QuestionStemVO::Ptr stem) : QuestionView(std::move(stem)) {
        mImageSize = 160;
    }
};

}  // namespace orvel::chooseThePicture
