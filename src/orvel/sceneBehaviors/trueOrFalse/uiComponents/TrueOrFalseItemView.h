#pragma once

#include "orvel/data/exercise/QuestionVO.h"
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"

namespace orvel::trueOrFalse {

/// The "T" or the "F" of a row.
using TrueOrFalseOptionView = OptionBlock;

/// A numbered statement with its two buttons. It is decided once.
class TrueOrFalseItemView : public PageView {
public:
    using Ptr = std::shared_ptr<TrueOrFalseItemView>;

    /// Before it is initialised.
    void setData(QuestionVO::Ptr question, int orderIndex, double width);
    /// What takes no touches for a second after a choice.
    std::weak_ptr<rt::DisplayObject> page;

    double textHeight() const { return _statement->height(); }
    /// How far the buttons and the number reach below the statement.
    double overhang() const;
    /// False when the letters cannot be smaller.
    bool reduceFontSize();
    bool trialCompleted() const { return _trialCompleted; }
    void resetProperties();

protected:
    void onInit() override;

private:
    rt::TextField::Ptr addText(const QString& text, double x, double width, double size);
    TrueOrFalseOptionView::Ptr addOption(const QString& letter, double x, bool isKey);
    void updateLayout();
    void checkRight(TrueOrFalseOptionView& chosen);
    TrueOrFalseOptionView& rightOption() const { return *_options[_options[0]->isKey ? 0 : 1]; }
    void colourRightLetter();

    QuestionVO::Ptr _question;
    int _orderIndex = 0;
    double _width = 0;
    rt::TextField::Ptr _number, _statement;
    std::array<TrueOrFalseOptionView::Ptr, 2> _options;
    plumo::SUSkeletonMovie::Ptr smRight;
    bool _trialCompleted = false;
};

}  // namespace orvel::trueOrFalse
