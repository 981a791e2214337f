#pragma once

#include "orvel/sceneBehaviors/common/FeedbackRound.h"
#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"

namespace orvel::unscrambleTheWord {

/// A page on which the pupil puts the pieces of one answer in order, below its stem. It has the
/// stem and the panel with the answer; the pieces are those of its subclass.
class UnscrambleBehavior : public FeedbackRound {
protected:
    explicit UnscrambleBehavior(QString panelName) : _panelName(std::move(panelName)) {}

    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

    /// Answers what the panel shows.
    virtual QString buildPieces(const QString& text) = 0;
    /// Marks the pieces, and answers whether all are right.
    virtual bool markPieces() = 0;
    virtual QPointF checkmarkPlace() const = 0;
    /// Nothing moves any more, and the scrambled pieces make room for the panel.
    virtual void closePieces() = 0;
    virtual void resetPieces() = 0;

private:
    void setUpPanel(const QString& answer, const QuestionComponentVO& component);
    bool judge() final;
    void showCorrect() final;
    void showAnswer(bool isCorrect) final;

    const QString _panelName;
    common::QuestionView::Ptr _stem;
    plumo::SUContainer::Ptr _panel;
};

}  // namespace orvel::unscrambleTheWord
