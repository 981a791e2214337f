#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"

namespace orvel::pullApartWords {

/// A large picture in the middle of the page, with the speaker to its left.
class PullApartQuestionView : public common::QuestionView {
public:
    /// The stem's text would give the word away, and is not shown.
    explicit PullApartQuestionView(const QuestionStemVO& stem);

protected:
    void onInit() override;
    void layoutImage() override;
    void layoutSound() override;

private:
    void centre(rt::DisplayObject& part) const;
};

}  // namespace orvel::pullApartWords
