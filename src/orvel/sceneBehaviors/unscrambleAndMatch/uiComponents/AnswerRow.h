#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"

namespace orvel::unscrambleAndMatch {

/// A line of a shown answer: a picture that a tap plays once, and a text, "tfText", on which a tap
/// starts or stops the question's sound. It takes touches from showAnswer() until reset().
class AnswerRow : public PageView {
public:
    using Ptr = std::shared_ptr<AnswerRow>;

    const QuestionVO::Ptr& data() const { return mData; }
    const rt::TextField::Ptr& textField() const { return tfText; }

    virtual void showAnswer() { setTouchable(true); }
    virtual void reset();

protected:
    /// After init(). The picture may be null; it goes on top, and is the subclass's to place.
    void fill(const QuestionVO::Ptr& question, const QString& text,
              const plumo::SUSkeletonMovie::Ptr& picture);
    /// Unless the question has no sound.
    void speakAtTaps(rt::DisplayObject& part);

    QuestionVO::Ptr mData;
    rt::TextField::Ptr tfText;
    plumo::SUSkeletonMovie::Ptr mPicture;
};

}  // namespace orvel::unscrambleAndMatch
