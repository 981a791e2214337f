/*
 * Joins the views of the page and keeps what their handlers share: the current question and the
 * span in which the pen follows touches. The views are fetched or made in onReady(), so the other
 * methods rely on it having run.
 */
#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/AdditionAndSubtractionView.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/CountDrawView.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/OptionsContainerView.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/PaletteContainerView.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/PenView.h"

namespace orvel::letUsCount3 {

/// Sum after sum; each one that is solved earns a part of the picture to colour.
class LetUsCount3Behavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onReset(const rt::Value& restoreData) override;

private:
    // Needs _index to be below the number of questions; goToNextQuestion() checks that before the
    // palette moves down.
    const QuestionVO& question() const { return *exercise().questions.at(_index); }
    void addPicture();
    void addCards();
    void changeToQuestionAtIndex(size_t index);
    void playQuestionSound();
    void playAnswerSound();
    void goToNextQuestion();
    void addPenUpdate();
    void removePenUpdate();
    void dipPen(quint32 color);
    void colour(rt::Image& fill);

    std::shared_ptr<AdditionAndSubtractionView> _sum;
    std::shared_ptr<CountDrawView> _picture;
    std::shared_ptr<OptionsContainerView> _cards;
    std::shared_ptr<PaletteContainerView> _palette;
    std::shared_ptr<PenView> _pen;
    size_t _index = 0;
    // Bounds the following of touches; removePenUpdate() restarts it for each new question and at
    // the end.
    rt::Lifetime _following;
};

}  // namespace orvel::letUsCount3
