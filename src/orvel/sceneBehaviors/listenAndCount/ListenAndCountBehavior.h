#pragma once

#include "orvel/sceneBehaviors/listenAndCount/SyllablePage.h"
#include "orvel/sceneBehaviors/listenAndCount/uiComponents/ChooseCardView.h"

namespace orvel::listenAndCount {

/// The pupil picks the number of syllables from two cards.
class ListenAndCountBehavior : public SyllablePage {
protected:
    void initCounting(const QuestionVO& question) override;
    QStringList syllableSoundsOf(const QuestionVO& question) const override;
    void onReset(const rt::Value& restoreData) override;

private:
    void checkAnswer(ChooseCardView& card);
    void showAnswer();

    std::vector<ChooseCardView::Ptr> mCards;
};

}  // namespace orvel::listenAndCount
