#pragma once

#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/AnswerBox.h"

namespace orvel::segmentTheWord {

/// One wide box in the place of those that a group without gaps lies in.
class MergeBox : public AnswerBox {
public:
    using Ptr = std::shared_ptr<MergeBox>;

    void cover(const std::vector<AnswerBox::Ptr>& boxes);
    /// Shows them again, and ends.
    void takeApart();

    void highlight() override {}

private:
    std::vector<AnswerBox::Ptr> _covered;
};

}  // namespace orvel::segmentTheWord
