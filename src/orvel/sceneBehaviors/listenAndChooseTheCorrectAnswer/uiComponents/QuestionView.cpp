/*
 * Shows one question as a speaker and shuffled words in two columns, and judges the words that are
 * picked. onInit() must add the words before the speaker, which is centred on the height they
 * give. A pick goes through checkAnswer() to _tries; a verdict other than TryAgain leads to
 * close(), which locks the words, sends LOCK_VIEW and, after a delay, has showRightAnswer() move
 * the key and the speaker into one row. UPDATE_SCROLL goes out when that move is over.
 */
#include "orvel/sceneBehaviors/listenAndChooseTheCorrectAnswer/uiComponents/QuestionView.h"

#include "orvel/plugins/view/ViewPlugins.h"
#include "orvel/utils/ArrayUtil.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndChooseTheCorrectAnswer {
namespace {

using plumo::UIHelper;

constexpr double WORDS_X = 126;
constexpr double RIGHT_ITEM_X = 389;
constexpr double MIDDLE_ITEM_X = 194;
constexpr double BASE_WORD_HEIGHT = 51;
constexpr double WORDITEM_GAP = 13;
constexpr double ROOM_FOR_TICK = 24;
constexpr double SPEAKER_SCALE = 0.75;

constexpr double REVEAL_DELAY = 1;
constexpr double MOVE_SECONDS = 0.5;

}  // namespace

void QuestionView::onInit() {
    PageView::onInit();
    _tries = Tries(mQuestionVO->questionComponents.size());
    for (const auto& option : ArrayUtil::shuffle(mQuestionVO->questionComponents))
        addOption(*option);
    mOptionsContainer->setX(WORDS_X);
    mOptionsContainer->on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) {
        if (event.touch(*mOptionsContainer, rt::TouchPhase::Began)) silenceOtherQuestions();
    });
    addChild(mOptionsContainer);
    // The last word sets the height: a fifth is at 128, in the third row, which gives 179.
    setHeight(BASE_WORD_HEIGHT + (mOptions.empty() ? 0 : mOptions.back()->y()));
    addSpeaker();
}

void QuestionView::addOption(const QuestionComponentVO& option) {
    const int index = int(mOptions.size());
    const auto view = makeView<WordItemView>();
    view->setCompomentVO(option);
    // Words fill row by row: index 3 goes to x 389 and y 64.
    view->setPosition(index % 2 * RIGHT_ITEM_X, index / 2 * (BASE_WORD_HEIGHT + WORDITEM_GAP));
    view->onChosen = [this, view = view.get()] { checkAnswer(rt::shared(view)); };
    mOptionsContainer->addChild(view);
    mOptions.push_back(view);
}

void QuestionView::addSpeaker() {
    const SoundView::Ptr view = makeSoundView();
    view->setScale(SPEAKER_SCALE);
    view->setY(UIHelper::half(height() - view->height()));
    addChild(view);
    _speaker.attach(view, {soundOf(mQuestionVO->questionStem->soundPath)}, &oneSound());
}

QRectF QuestionView::transformedBounds(const rt::Matrix& matrix) const {
    return matrix.map(QRectF(0, 0, WORDS_X + mOptionsContainer->width(), height() + ROOM_FOR_TICK));
}

void QuestionView::takeOneRow() {
    setHeight(BASE_WORD_HEIGHT);
    invalidate();
}

void QuestionView::silenceOtherQuestions() {
    // The sound is shared, so it is stopped only when it is not this question's own speaker.
    if (!_speaker.isPlaying()) oneSound().stop();
}

void QuestionView::checkAnswer(const WordItemView::Ptr& option) {
    // A second finger may have been down before the lock.
    if (!mOptionsContainer->touchable() || !mAppViewPlugin->view()->touchable()) return;
    silenceOtherQuestions();
    const Tries::Verdict verdict = _tries.judge(option->isKey);
    if (verdict == Tries::Verdict::Right) {
        mOptionsContainer->addChild(option);
        option->showRightWithTick();
        playEffect(Effect::CORRECT);
    } else {
        option->showError();
        steps()
            .hear(Effect::WRONG)
            .then([this] {
                // This step runs after the sound; by then the last try may have closed the
                // question.
                if (mOptionsContainer->touchable()) playEffect(Effect::TRY_AGAIN);
            })
            .run();
    }
    if (verdict != Tries::Verdict::TryAgain) close();
}

void QuestionView::close() {
    mOptionsContainer->setTouchable(false);
    // The list counts this question on the event, so isPageDone() in showRightAnswer() already
    // includes it.
    dispatchEventWith(LOCK_VIEW);
    steps().wait(REVEAL_DELAY).then([this] { showRightAnswer(); }).run();
}

void QuestionView::showRightAnswer() {
    const SoundView::Ptr& speaker = _speaker.view();
    const double top = mIsFirstQuestion ? OVERHANG : 0;
    // Four words are 115 high: a later question gives up 64, the first only 58, as its word stays
    // 6 lower for the speaker.
    const double shift = height() - BASE_WORD_HEIGHT - top;
    steps()
        .play(isPageDone() ? Effect::FINISHED : Effect::SHOW_CORRECT)
        .startTween(showOnlyKeys(), MOVE_SECONDS, {{"x", MIDDLE_ITEM_X}, {"y", top}}, "easeInOut")
        .tween(speaker, MOVE_SECONDS, {{"y", top - OVERHANG}}, "easeInOut")
        .then([this, shift] { dispatchEventWith(UPDATE_SCROLL, false, shift); })
        .run();
}

WordItemView::Ptr QuestionView::showOnlyKeys() {
    WordItemView::Ptr last;
    for (const WordItemView::Ptr& option : mOptions) {
        option->setVisible(option->isKey);
        if (!option->isKey) continue;
        // A word that was picked right keeps the look and the tick it has.
        if (option->look() != OptionBlock::Look::RIGHT) option->showRight(false);
        last = option;
    }
    return last;
}

}  // namespace orvel::listenAndChooseTheCorrectAnswer
