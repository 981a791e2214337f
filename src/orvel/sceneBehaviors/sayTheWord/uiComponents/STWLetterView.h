#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/sayTheWord/uiComponents/STWConvas.h"

namespace orvel::sayTheWord {

/// One part of the word on a covered block. Once it is uncovered, a tap says it.
class STWLetterView : public PageView {
public:
    using Ptr = std::shared_ptr<STWLetterView>;

    explicit STWLetterView(QuestionComponentVO::Ptr part) : _part(std::move(part)) {}

    std::function<void()> onUncovered;
    /// In place of the sound that it does not have.
    std::function<void()> onSilentTap;

    /// The block's width, without its shadow.
    double size() const;
    bool isCovered() const { return _canvas->isCovered(); }
    void stop();
    void reset();

protected:
    void onInit() override;

private:
    Coating freshCoating(double letterHeight) const;
    void say();

    const QuestionComponentVO::Ptr _part;
    rt::TextField::Ptr _text;
    std::shared_ptr<STWConvas> _canvas;
};

}  // namespace orvel::sayTheWord
