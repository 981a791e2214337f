#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"

namespace orvel::unscrambleTheWord {

/// A page on which the pupil puts the pieces of one answer in order, below its stem. It has the
/// buttons, the verdict and the panel with the answer; the pieces are those of its subclass.
class UnscrambleBehavior : public PageBehavior {
protected:
    explicit UnscrambleBehavior(QString panelName) : _panelName(std::move(panelName)) {}

    void onReady() override;
    void onReset(const rt::Value& restoreData) override;
    void enableSubmit(bool isEnabled);

    /// Answers what the panel shows.
    virtual QString buildPieces(const QString& text) = 0;
    virtual bool isHeld() const = 0;
    /// Marks the pieces, and answers whether all are right.
    virtual bool judge() = 0;
    virtual void showWrongPieces(bool isShown) = 0;
    /// After the blink.
    virtual void sendBack() = 0;
    virtual QPointF checkmarkPlace() const = 0;
    /// Nothing moves any more, and the scrambled pieces make room for the panel.
    virtual void closePieces() = 0;
    virtual void resetPieces() = 0;

private:
    /// A later solution gets no checkmark.
    static constexpr int MAX_TRY_TIMES = 2;

    void setUpPanel(const QString& answer, const QuestionComponentVO& component);
    void submit();
    void praise();
    void letTryAgain();
    void closeButtons();
    void onShowAnswer();
    void showRightAnswer();

    const QString _panelName;
    int _triesLeft = MAX_TRY_TIMES;
    common::QuestionView::Ptr _stem;
    plumo::SUSButton::Ptr _submitButton, _showAnswerButton;
    plumo::SUContainer::Ptr _panel;
    plumo::SUSkeletonMovie::Ptr _checkmark;
};

}  // namespace orvel::unscrambleTheWord
