/*
 * Takes the pupil through a carousel of cards, saying the word of each and then its sentence, if
 * it has one. A take runs from startRecord() through the example, beginTake() and onRecordFinish()
 * to onResult(), which stores colour and score and offers the way on. mRecordWord tells which of
 * the two texts is current, and the card index which question; the panel's state decides what the
 * buttons allow meanwhile. onNext() goes to the sentence, the next card or finish(), which scores
 * the page and leaves it.
 */
#include "orvel/sceneBehaviors/wordList/WordListBehavior.h"

#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/record/RecordControlPlugin.h"
#include "orvel/plugins/view/ViewPlugins.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/wordList/uiComponents/MsgPanel.h"

namespace orvel::wordList {
namespace {

using Recorder = RecordControlPlugin;
using Panel = RecordPanel;

constexpr int WORD_FONTSIZE = 50;
constexpr int SENTENCE_FONTSIZE = 30;
constexpr double TEXT_ABOVE_Y = 380;
constexpr double TEST_BELOW_Y = 440;
constexpr double FULL_SCORE = 100;

// Playback is enabled only in the idle state, and only if canPlayBack is true.
std::map<Panel::State, Panel::Look> looksOfButtons(bool canPlayBack) {
    using enum Panel::ButtonLook;
    using Record = Panel::RecordLook;
    return {{Panel::STATE_IDLE, {Record::Idle, Enabled, canPlayBack ? Enabled : Disabled}},
            {Panel::STATE_WAIT_PLAYEXAMPLE, {Record::Grey, Disabled, Disabled}},
            {Panel::STATE_WAIT_RECORD, {Record::Waiting, Disabled, Disabled}},
            {Panel::STATE_RECORDING, {Record::Recording, Locked, Locked}},
            {Panel::STATE_ASSESSING, {Record::Assessing, Same, Same}},
            {Panel::STATE_WAIT_PLAYBACK, {Record::Grey, Disabled, Resting}},
            {Panel::STATE_PLAYBACK, {Record::Same, Same, Same}}};
}

/// A take that could not be assessed passes.
quint32 colorOf(const rt::Value& result) {
    // No result at all counts as failed, unlike one without success, which keeps the normal
    // colour.
    if (result.isNone()) return WRONG_COLOR;
    if (!result["success"].toFlag()) return NORMAL_COLOR;
    const QString verdict = result["dsr_result"]["pass_result"].text();
    // Any verdict other than "failed" or "perfect" passes in the normal colour.
    return verdict == "failed" ? WRONG_COLOR : verdict == "perfect" ? RIGHT_COLOR : NORMAL_COLOR;
}

}  // namespace

ComponentBuilderMap WordListBehavior::getComponentBuilderMap() {
    return {{"CardItemView", CustomPlumoViewFactory<WLCardItemView>(mEntity)},
            {"RecordTextView", CustomPlumoViewFactory<RecordTextView>(mEntity)},
            {"MsgPanel", plumo::Factory::builderOf<MsgPanel>()}};
}

void WordListBehavior::onReady() {
    PageBehavior::onReady();
    // The code below relies on a current question, so an empty list stops here.
    if (exercise().questions.empty()) throw rt::Error("a word list needs a word");
    showModuleView();
    _isTestMode = mAppConfigPlugin->appIsQuarn;
    addCarousel();
    addPageIndicator();
    addRecordPanel();
    findItems();
}

void WordListBehavior::addCarousel() {
    _cards = makeView<CardSlideManagerView>(exercise().questions);
    // Index 0 keeps the cards behind the mask, the text and the buttons.
    mModuleView->addChildAt(_cards, 0);
    // Touches stay locked from the start of a slide to its end, so that nothing is pressed between
    // two cards.
    _cards->on(CardSlideManagerView::MOVE_BEGIN, _life,
               [this] { _moveLock = rt::TouchLock(mAppViewPlugin->view()); });
    _cards->on(CardSlideManagerView::MOVE_END, _life, [this] {
        _moveLock.release();
        // The indicator follows once the slide is over, when the index is that of the new card.
        _pageIndicator->setSelectedIndex(_cards->cardDataIndex());
    });
}

void WordListBehavior::addPageIndicator() {
    _pageIndicator =
        mSceneHelperPlugin->createSceneCommonComponentPageIndictor<PageIndicatorView>();
    mModuleView->addChild(_pageIndicator);
    _pageIndicator->setPageCount(int(exercise().questions.size()));
    _pageIndicator->setSelectedIndex(0);
}

void WordListBehavior::addRecordPanel() {
    // In test mode nothing is recorded, so there is nothing to play back.
    _panel = makeView<Panel>(looksOfButtons(!_isTestMode),
                             mModuleView->getItem<plumo::SUSButton>("finishBtn"));
    _panel->onRecord = [this] { startRecord(); };
    _panel->onPlayback = [this] { _panel->startPlayback(); };
    _panel->onGoOn = [this](bool isFinish) { onNext(isFinish); };
    mModuleView->addChild(_panel);
}

void WordListBehavior::findItems() {
    _mask = mModuleView->getItem("maskQuad");
    spreadOverScreen(*_mask);
    _feedback = mModuleView->getItem<rt::MovieClip>("feedback");
    _recordText = adopted(mModuleView->getItem<RecordTextView>("recordText"));
    onRelease(*_recordText, _life, [this] {
        // A tap on the text repeats the example without a take after it, and does nothing while
        // the panel is busy.
        if (_panel->state() == Panel::STATE_IDLE) playExample(false);
    });
}

void WordListBehavior::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    Recorder& recorder = *mRecordControlPlugin;
    recorder.initRecord(SceneModuleNamesConst::WORD_LIST);
    recorder.setIgnoreServeError(true);
    _panel->listenToRecorder();
    // The recorder's events carry a take on: its end starts the assessment, the assessment's end
    // brings the result, and the end of playback frees the panel.
    recorder.on(Recorder::RECORD_FINISH, _life,
                [this](rt::Event& event) { onRecordFinish(event.data["success"].toFlag()); });
    recorder.on(Recorder::ASSESS_AND_UPLOAD_FINISH, _life,
                [this](rt::Event& event) { onResult(event.data); });
    recorder.on(Recorder::PLAYBACK_FINISH, _life,
                [this] { _panel->switchState(Panel::STATE_IDLE); });
}

const QuestionVO& WordListBehavior::question() const {
    return *exercise().questions[_cards->cardDataIndex()];
}

const QuestionContentVO& WordListBehavior::toBeSaid() const {
    if (mRecordWord) return *question().questionStem;
    // Needs a component; onNext() clears mRecordWord only after hasSentenceToCome() has confirmed
    // one.
    return *question().questionComponents.front();
}

bool WordListBehavior::hasSentenceToCome() const {
    return mRecordWord && !question().questionComponents.empty();
}

bool WordListBehavior::isLastCard() const {
    // With 5 cards, index 4 is the last.
    return _cards->cardDataIndex() + 1 == std::ssize(exercise().questions);
}

void WordListBehavior::startRecord() {
    showRecordText();
    // The example comes first, and its end starts the take.
    playExample(true);
}

void WordListBehavior::showRecordText() {
    _mask->setVisible(true);
    _recordText->setVisible(true);
    // The word and the sentence each have their own height and font size.
    _recordText->setY(mRecordWord ? TEXT_ABOVE_Y : TEST_BELOW_Y);
    _recordText->setText(toBeSaid().display_text, mRecordWord ? WORD_FONTSIZE : SENTENCE_FONTSIZE);
    _recordText->setColor(NORMAL_COLOR);
    _cards->stopCurt();
}

void WordListBehavior::playExample(bool recordsAfterwards) {
    // This state disables the buttons until the example has ended.
    _panel->switchState(Panel::STATE_WAIT_PLAYEXAMPLE);
    _cards->playCurt(mRecordWord, [this, recordsAfterwards] {
        _panel->switchState(Panel::STATE_IDLE);
        // Follows the switch to idle, as beginTake() sets a state of its own that must stay.
        if (recordsAfterwards) beginTake();
    });
}

void WordListBehavior::beginTake() {
    _panel->switchState(Panel::STATE_WAIT_RECORD);
    // Test mode skips the recorder and goes straight on with an empty result.
    _isTestMode ? onResult({}) : mRecordControlPlugin->startRecord(_panel->track);
}

void WordListBehavior::onRecordFinish(bool isSuccess) {
    // A take that failed frees the panel, so that the pupil can try again.
    _panel->switchState(isSuccess ? Panel::STATE_ASSESSING : Panel::STATE_IDLE);
    if (!isSuccess) return;
    // The assessment gets the same text that was on show, as mRecordWord does not change during a
    // take.
    mRecordControlPlugin->startAssessAndUpload(toBeSaid().text, toBeSaid().display_text,
                                               exercise().id, question().id);
}

void WordListBehavior::onResult(const rt::Value& result) {
    const quint32 color = colorOf(result);
    const bool hasFailed = color == WRONG_COLOR;
    // The score is all or nothing: 0 for a failed take and 100 for any other, whether perfect or
    // not.
    _cards->resetCardVoByRecordResult(mRecordWord, color, hasFailed ? 0 : FULL_SCORE);
    if (!result.isNone()) _recordText->setColor(color);
    // A card counts as done here after any result, even a failed one.
    _pageIndicator->setIndicatorIsComplete(_cards->cardDataIndex(), true);
    // The way on is offered after a failure too, so a wrong answer does not hold the pupil back.
    showGoOn(true);
    showVerdict(hasFailed);
}

void WordListBehavior::showVerdict(bool hasFailed) {
    _feedback->setCurrentFrame(hasFailed ? 1 : 0);
    _feedback->setVisible(true);
    steps()
        .lock(_panel->recordView())
        .hear(hasFailed ? Effect::WRONG : Effect::CORRECT, PageSteps::WhenCut::GoOn)
        .then([this] { _feedback->setVisible(false); })
        .run();
}

void WordListBehavior::showGoOn(bool hasPlayback) {
    // On the last card the word leads to Next while its sentence is still to come, and only the
    // sentence to Last. Without a sentence the word itself ends the page.
    const bool endsPage = isLastCard() && !hasSentenceToCome();
    _panel->showButtons(endsPage ? Panel::GoOn::Last : Panel::GoOn::Next, hasPlayback);
    _panel->switchState(Panel::STATE_IDLE);
}

void WordListBehavior::onNext(bool isFinish) {
    // The pupil may go on before the verdict has hidden itself.
    _feedback->setVisible(false);
    if (isFinish) return finish();
    if (!hasSentenceToCome()) return doNext();
    mRecordWord = false;
    showRecordText();
    // There is no take of the sentence yet, so playback is not offered.
    showGoOn(false);
}

void WordListBehavior::doNext() {
    putRecordingAway();
    // Marked before the slide, while the index is still that of the card just done.
    _cards->setCardCompleted(_cards->cardDataIndex());
    _cards->stopCurt();
    // The last card stays in place, which lets finish() use this method as well.
    if (!isLastCard()) _cards->moveToLeft(true);
}

void WordListBehavior::putRecordingAway() {
    // Each card begins with its word.
    mRecordWord = true;
    _mask->setVisible(false);
    _recordText->setVisible(false);
    _panel->showButtons(Panel::GoOn::None, false);
    _panel->switchState(Panel::STATE_IDLE);
}

void WordListBehavior::finish() {
    // Completes the current card and puts the recording away, which also hides the buttons.
    doNext();
    _panel->showButtons(Panel::GoOn::Last, false);  // for another try when the commit fails
    if (const AnswerVO::Ptr& answer = sceneData->answer) {
        const std::vector<CardVO>& cards = _cards->cardVOs();
        // Only word scores count, not those of sentences: 3 right words on 4 cards give 75.
        const auto right = std::ranges::count(cards, FULL_SCORE, &CardVO::wordScore);
        answer->isFinished = true;
        answer->score = FULL_SCORE * double(right) / double(cards.size());
    }
    mSceneHelperPlugin->requestGotoNextScene();
}

void WordListBehavior::onExit() {
    // Stops the current card before the page itself exits.
    _cards->stopCurt();
    PageBehavior::onExit();
}

void WordListBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _cards->reset();
    _pageIndicator->reset();
    _feedback->setVisible(false);
    // Hides the text and mask, and makes the word current again in case the reset came during a
    // sentence.
    putRecordingAway();
}

void WordListBehavior::addTestLines() {
    for (const double slot : {-1.0, -0.0001, 0.0, 1.0}) {
        const auto line = std::make_shared<rt::Quad>(1, mSceneContentView->height(), 0x0000FF);
        line->setX(WordCard3D::poseAt(slot).x);
        mModuleView->addChild(line);
    }
}

}  // namespace orvel::wordList
