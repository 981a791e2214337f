/*
 * Builds up to two question views and leads from the first to the second. Only the first is
 * visible at the start; its NEXT_QUESTION event brings out the other. The words of both share one
 * font size, which has to be worked out again whenever the views rebuild their options.
 */
#include "orvel/sceneBehaviors/listenAndChoose/ListenAndChooseBehavior.h"

#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/WordItemView.h"
#include "orvel/utils/TextFieldUtil.h"

#include <ranges>

namespace orvel::listenAndChoose {
namespace {

constexpr int QUESTIONS = 2;
constexpr double FIRST_QUESTION_BASE_Y = 0;
constexpr double SECOND_QUESTION_Y = 140;

}  // namespace

void ListenAndChooseBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    // Further questions are ignored. The list is still empty when the first view is made, which is
    // how that view learns that it is the first.
    for (const QuestionVO::Ptr& question : exercise().questions | std::views::take(QUESTIONS)) {
        const auto view = makeView<LACQuestionView>(question, mQuestionViews.empty());
        // The last view is looked up when the event comes, not now, so it is the second question
        // if there is one.
        view->on(LACQuestionView::NEXT_QUESTION, _life,
                 [this] { mQuestionViews.back()->setVisible(true); });
        mModuleView->addChild(view);
        mQuestionViews.push_back(view);
    }
    // Needs the words of both questions, so it waits until the loop is done.
    shareWordSize();
    showOnlyFirstQuestion();
    addResetButton();
}

void ListenAndChooseBehavior::shareWordSize() {
    std::vector<rt::TextField::Ptr> words;
    for (const auto& view : mQuestionViews)
        std::ranges::copy(view->words(), std::back_inserter(words));
    TextFieldUtil::shareSmallestSize(words, WordItemView::FONT_SIZE);
}

void ListenAndChooseBehavior::showOnlyFirstQuestion() {
    for (const auto& view : mQuestionViews) {
        // The place is set along with the visibility because the first question has moved up by
        // the time it is done.
        const bool isFirst = view == mQuestionViews.front();
        view->setVisible(isFirst);
        view->setY(isFirst ? FIRST_QUESTION_BASE_Y : SECOND_QUESTION_Y);
    }
}

void ListenAndChooseBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    showOnlyFirstQuestion();
    for (const auto& view : mQuestionViews)
        view->reset();
    // The reset has made new word fields, which do not have the shared size yet.
    shareWordSize();
}

}  // namespace orvel::listenAndChoose
