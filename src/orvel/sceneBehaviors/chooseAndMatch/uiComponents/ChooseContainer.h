#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/chooseAndMatch/uiComponents/ChooseItem.h"

namespace orvel::chooseAndMatch {

/// A sentence with two words over its blank. There is one try; then the right word slides in.
class ChooseContainer : public PageView {
public:
    using Ptr = std::shared_ptr<ChooseContainer>;

    ChooseContainer(QuestionVO::Ptr question, double viewHeight)
        : _question(std::move(question)), _viewHeight(viewHeight) {}

    /// When the word has arrived.
    std::function<void()> onCompleteFunction;

    void doReset();

protected:
    void onInit() override;

private:
    ChooseItem::Ptr addOption(const QString& word);
    /// Answers the x of the options.
    double addSentence();
    void layoutItem();
    void choose(ChooseItem& option);

    const QuestionVO::Ptr _question;
    const double _viewHeight;
    ChooseItem::Ptr _answer, _distractor;
};

}  // namespace orvel::chooseAndMatch
