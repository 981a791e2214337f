/*
 * Declares the page that joins the wheels, the question and the answer. Touches on parts, touches
 * beside them and the submit button all meet in closeWheel(), which acts on the part opened last.
 */
#pragma once

#include "orvel/sceneBehaviors/common/PageBehavior.h"
#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"
#include "orvel/sceneBehaviors/makeASentence/SentenceLayout.h"
#include "orvel/sceneBehaviors/makeASentence/uiComponent/AnswerView.h"
#include "orvel/sceneBehaviors/makeASentence/uiComponent/ComponentListView.h"

namespace orvel::makeASentence {

/// The pupil makes a sentence of her own by turning wheels. Nothing is judged.
class MakeASentenceBehavior : public PageBehavior {
protected:
    ComponentBuilderMap getComponentBuilderMap() override;
    void onReady() override;
    void onReset(const rt::Value& restoreData) override;

private:
    void addButtons(bool areShown);
    void initQuestions(const QuestionVO& question, bool isMultiLine);
    std::vector<double> textWidthsOf(const QuestionVO& question, int fontSize) const;
    void addPart(const QuestionComponentVO::Ptr& component, const QRectF& place, int fontSize);
    void listenToWholeScreen();

    void onComponentViewTouchHandler(const ComponentListView::Ptr& part);
    void onModuleViewTouchHandler(const rt::TouchEvent& event);
    void onComponentViewHideListCompleteHandler();
    void closeWheel();
    void showAnser();

    // In the order of the components, which is also the word order of the sentence.
    std::vector<ComponentListView::Ptr> mParts;
    /// Whose wheel was opened last.
    ComponentListView::Ptr mCurrentPart;
    // Null if the exercise has no question.
    common::QuestionView::Ptr mQuestionView;
    std::shared_ptr<AnswerView> mAnswerView;
    // Exists even in the styles that hide it, as its place bounds the layout.
    plumo::SUSButton::Ptr mSubmitBtn;
    // Set when a touch begins beside the parts, cleared when one ends there.
    bool _hasTouchBegunOutside = false;
};

}  // namespace orvel::makeASentence
