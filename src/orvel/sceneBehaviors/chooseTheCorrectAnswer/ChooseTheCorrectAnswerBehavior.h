#pragma once

#include "orvel/sceneBehaviors/clickAndChoose/ClickAndChooseBehavior.h"
#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseStyleFactory.h"

namespace orvel::chooseTheCorrectAnswer {

using CCAStyleFactory = clickAndChoose::ClickAndChooseStyleFactory;

/// Questions with a choice box on the line below. A tap on a question speaks it at any time.
class ChooseTheCorrectAnswerBehavior : public clickAndChoose::ClickAndChooseBehavior {
protected:
    clickAndChoose::Options optionsOf(const QuestionVO& question) const override;
    QString markupOf(const QuestionVO& question, bool hasGap) const override;
    text::IStyleFactory styleFactory() const override { return CCAStyleFactory(); }
    bool maySound(const Sentence& sentence) const override;
    void hushFor(const Sentence& sentence) override;

    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void showAnswer(const Sentence& sentence);
};

}  // namespace orvel::chooseTheCorrectAnswer
