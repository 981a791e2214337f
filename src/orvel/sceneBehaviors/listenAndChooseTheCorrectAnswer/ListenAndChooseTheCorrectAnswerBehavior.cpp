/*
 * Builds a scrolling list of questions and closes the gap when one is answered. A question reports
 * twice: first LOCK_VIEW, which counts it and locks the app's view, then UPDATE_SCROLL with the
 * height it no longer needs. closeUpAfter() then scrolls back if the list would become too short,
 * moves the lower questions and releases the lock. The count must rise at the first report,
 * because the question asks isPageDone before it sends the second.
 */
#include "orvel/sceneBehaviors/listenAndChooseTheCorrectAnswer/ListenAndChooseTheCorrectAnswerBehavior.h"

#include "orvel/plugins/view/ViewPlugins.h"
#include "orvel/utils/TextFieldUtil.h"
#include "runtime/display/EachFrame.h"

namespace orvel::listenAndChooseTheCorrectAnswer {
namespace {

using Page = ListenAndChooseTheCorrectAnswerBehavior;
using BarMode = rt::Scroller::BarMode;

constexpr double QUESTION_GAP = 50;
constexpr double SCROLL_BACK_A_FRAME = 10;
constexpr double MOVE_SECONDS = 0.5;

}  // namespace

ComponentBuilderMap Page::getComponentBuilderMap() {
    return {{"WordItem", CustomPlumoViewFactory<WordItemView>(mEntity)}};
}

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    mScrollContainer = mModuleView->getItem<plumo::SUFScrollContainer>("scrollContainer");
    mScrollContainer->setBarMode(BarMode::Fixed);
    initQuestions();
    addResetButton();
}

void Page::initQuestions() {
    const auto& questions = exercise().questions;
    const bool beginsWithOneRow =
        !questions.empty() && questions[0]->questionComponents.size() == 2;
    // The speaker stands out 6 above a single row, so such a first question starts at 6 to keep it
    // in the list.
    double y = beginsWithOneRow ? QuestionView::OVERHANG : 0;
    for (const QuestionVO::Ptr& question : questions) {
        addQuestion(question, y);
        // Four words make a question 115 high, so after one at 0 the next starts at 165.
        y += mQuestionViews.back()->height() + QUESTION_GAP;
    }
    updateWordItemSize();
}

void Page::addQuestion(const QuestionVO::Ptr& question, double y) {
    const auto view = makeView<QuestionView>(question, mQuestionViews.empty());
    view->setY(y);
    view->isPageDone = [this] { return mAnsweredCount == mQuestionViews.size(); };
    view->on(QuestionView::LOCK_VIEW, _life, [this] { onAnswered(); });
    // The view owns this handler, so it is held by raw pointer; a shared one would keep the view
    // alive for good.
    view->on(QuestionView::UPDATE_SCROLL, _life, [this, view = view.get()](rt::Event& event) {
        closeUpAfter(rt::shared(view), event.data.toNumber());
    });
    mScrollContainer->addChild(view);
    mQuestionViews.push_back(view);
}

void Page::updateWordItemSize() {
    std::vector<rt::TextField::Ptr> words;
    for (const QuestionView::Ptr& question : mQuestionViews)
        for (const WordItemView::Ptr& option : question->options())
            words.push_back(option->textField());
    TextFieldUtil::shareSmallestSize(words, WordItemView::FONT_SIZE);
}

void Page::onAnswered() {
    ++mAnsweredCount;
    _lock = rt::TouchLock(mAppViewPlugin->view());
}

void Page::closeUpAfter(const QuestionView::Ptr& answered, double shift) {
    if (shift == 0) return _lock.release();
    steps()
        .await([=, this](rt::Steps::Done done) { scrollBack(shift, std::move(done)); })
        .then([=, this] { updateScrollContainer(answered, shift); })
        .run();
}

void Page::scrollBack(double shift, rt::Steps::Done done) {
    // With a maximum of 300, a position of 250 and a shift of 64, the list goes to 240 and 230,
    // where 294 is below 300 and the steps go on.
    rt::eachFrame(untilReset().token(), [list = mScrollContainer, shift, done](double) {
        const double position = list->verticalPosition();
        const bool isTooFar = position > 0 && position + shift >= list->maxVerticalPosition();
        isTooFar ? list->scrollTo(0, position - SCROLL_BACK_A_FRAME) : done();
        return isTooFar;
    });
}

void Page::updateScrollContainer(const QuestionView::Ptr& answered, double shift) {
    PageSteps move = steps();
    const auto unlock = [this] { _lock.release(); };
    if (answered == mQuestionViews.back()) {
        move.then(unlock).wait(MOVE_SECONDS).then([this] {
            mScrollContainer->setBarMode(BarMode::Float);
        });
    } else {
        for (const QuestionView::Ptr& view : mQuestionViews)
            if (view->y() > answered->y())
                move.startTween(view, MOVE_SECONDS, {{"y", view->y() - shift}}, "easeInOut");
        move.wait(MOVE_SECONDS).then(unlock);
    }
    // The height shrinks only after the move, so the list keeps its length while the others are on
    // their way.
    move.then([answered] { answered->takeOneRow(); }).run();
}

void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _lock.release();
    mAnsweredCount = 0;
    mQuestionViews.clear();
    mScrollContainer->removeItems(true);
    mScrollContainer->setBarMode(BarMode::None);
    mScrollContainer->scrollTo(0, 0);
    initQuestions();
}

void Page::onDestroy() {
    // The lock is on the app's view, not on this page, so it must not be left behind.
    _lock.release();
    PageBehavior::onDestroy();
}

}  // namespace orvel::listenAndChooseTheCorrectAnswer
