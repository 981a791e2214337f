#pragma once

#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ChooseItem.h"
#include "orvel/sceneBehaviors/common/utils/Tries.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel::clickAndChoose {

using Options = std::vector<QuestionComponentVO::Ptr>;

/// The shuffled options of one gap. It serves one round of tries; a reset makes a new one.
class ChooseContainer : public PageView {
public:
    using Ptr = std::shared_ptr<ChooseContainer>;

    /// `showAnswer` is called a second after the key was found or the tries were spent.
    ChooseContainer(Options answerData, std::function<void()> showAnswer)
        : _answerData(std::move(answerData)), _showAnswer(std::move(showAnswer)) {}

    const std::vector<ChooseItem::Ptr>& options() const { return _options; }

protected:
    void onInit() override;

private:
    void addOptions();
    void layoutOptions();
    void choose(ChooseItem& option);
    void showCheckmarkOn(const ChooseItem& option);
    void showKeys();

    const Options _answerData;
    const std::function<void()> _showAnswer;
    Tries _tries{_answerData.size()};
    std::vector<ChooseItem::Ptr> _options;
    plumo::SUSkeletonMovie::Ptr _checkmark;
    rt::FingerFollower _finger;
};

}  // namespace orvel::clickAndChoose
