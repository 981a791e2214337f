/*
 * Runs flashcards that are read aloud. A card that arrives with an English word on it gets its own
 * ReadingTurn, built on the one recorder of the module, and the turn reports back through
 * callbacks that free the drag, colour the words and offer the buttons. The turn is empty between
 * cards, on a card that is passed over and once the report opens, so handlers that can come at
 * such a time test it first. Next, exit and deactivation hand over to the turn before or after the
 * base class does its part.
 */
#include "praxo/dsrFlashCard/DsrFlashCardController.h"

#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "learning/answers/SpeakingAnswers.h"
#include "praxo/common/view/ScrollTextRenderer.h"
#include "praxo/dsrFlashCard/DsrCardView.h"

using namespace praxo::speech;

namespace praxo::dsrFlashCard {

void DsrFlashCardController::registerUiBuilder() {
    FlashCardController::registerUiBuilder();
    registerItem<DsrCardView>("CardView");
    registerItem<SpeakerView>("Speaker");
    registerItem<shellui::SUATextField>("SUATextField");
    registerItem<shellui::SUFScrollContainer>("SUFScrollContainer");
    registerItem<ScrollTextRenderer>("ScrollTextRenderer");
}

void DsrFlashCardController::initModuleUI() {
    FlashCardController::initModuleUI();
    _recorder.emplace(_app, SpeechRecorder::Kind::FlashCard);
}

void DsrFlashCardController::releaseModuleUI() {
    // The turn was built on *_recorder, so it has to go before the recorder does.
    _turn.reset();
    _recorder.reset();
    FlashCardController::releaseModuleUI();
}

void DsrFlashCardController::doExercise(const ExerciseQueueCell::Ptr& cell) {
    // Ends the old card's turn before the base class sets up the new card, so that a sound event
    // in between finds no turn until onCardArrived() makes one.
    _turn.reset();
    FlashCardController::doExercise(cell);
}

void DsrFlashCardController::onCardArrived() {
    const SentenceAnalysis text(exercise().cell(0).question);
    // With no English word there is nothing to read, so no turn is made. The card is passed over
    // through rt::later, not inside its own arrival, and the call is bound to _exerciseLife.
    if (!hasEnglishWord(text.sentence()))
        return rt::later(_exerciseLife.bind([this] { passOverCard(); }));
    _turn.emplace(_app, *_recorder,
                  ReadingTurn::Setting{
                      .skin = moduleSkin(),
                      .parts = _curtCard,
                      .sentence = {text.sentence(), text.sentence()},
                      .mode = ReadingTurn::modeFor(*_recorder, text, 1),
                      .keepsFeedback = false,
                      .offerCheck = [this](bool isUsable) { offerCheck(isUsable); },
                      .offerNext = [this](bool isUsable) { offerNext(isUsable); },
                      .onState = [this] { onState(); },
                      .onAssessed =
                          [this] {
                              drawColor();
                              showExplainBtn();
                          },
                  });
    // She can read a card that nobody reads to her.
    if (!isSoundPlaying()) _turn->onSampleEnd();
}

void DsrFlashCardController::passOverCard() {
    // Goes straight to the base class, since the override in this class returns at once when there
    // is no turn and a card still follows. The last card has nothing to slide on to and gives a
    // reason instead.
    _status.hasNext() ? FlashCardController::btnNextClickHandler()
                      : passOver("its text has no English word");
}

void DsrFlashCardController::onState() {
    const auto state = _turn->state();
    const bool isFree = state == ReadingTurn::STATE_IDLE || state == ReadingTurn::STATE_PLAY_SAMPLE;
    // Two conditions must hold: the turn is idle or plays the sample, and the card has been
    // recorded or turned over once. In any other state the drag is off, even after a recording.
    allowDrag(isFree && (_turn->hasRecordedOnce() || _hasTurnOverOnce));
    if (state != ReadingTurn::STATE_IDLE) stopExplainSound();
}

void DsrFlashCardController::drawColor() {
    if (!_turn->takes().latest() || !ScoreStyle(_app.LearningCfg().score_style).wordColors) return;
    // The cast relies on the cards being DsrCardView, the type that registerUiBuilder() ties to
    // "CardView". The words are looked up in the text of the field itself, so that the colours
    // fall on what is displayed.
    auto& sentence = static_cast<DsrCardView&>(*_curtCard).txtQuestion();
    colorWords(sentence, _turn->wordsIn(sentence.text(), {.backslashIsPunctuation = true}));
}

void DsrFlashCardController::btnPlayClickHandler() {
    FlashCardController::btnPlayClickHandler();
    // Asked after the base class has handled the press: only a press that leaves a sound playing
    // starts the sample for the turn.
    if (_turn && isSoundPlaying()) _turn->onSampleStart(true);
}

void DsrFlashCardController::soundComplete(bool isRepeated) {
    if (_turn && !isRepeated) _turn->onSampleEnd();
}

void DsrFlashCardController::onPanUpdate(double offset) {
    if (offset < 0) FlashCardController::onPanUpdate(offset);
}

void DsrFlashCardController::btnNextClickHandler() {
    // The last card has no turn when it was passed over, but Finish may still send the others.
    if (isMoving() || (!_turn && _status.hasNext())) return;
    if (_turn) {
        // Both calls need the turn of this card, so they come before the base class moves on;
        // doExercise() drops the turn when the next card is set up.
        _turn->cancleVocet();
        _turn->recordfailWords();
    }
    playClickSndEffect();
    if (_status.hasNext()) hideButtons();
    FlashCardController::btnNextClickHandler();
}

BaseAnswer::Ptr DsrFlashCardController::createNewRecord() {
    return std::make_shared<learning::ReadAloudAnswer>();
}

bool DsrFlashCardController::owesRecord() const {
    if (!_turn || !_turn->hasTake()) return false;
    // A record is owed when none is stored or when she has recorded since: 2 stored against 3 in
    // the turn owes one, 3 against 3 does not.
    const auto record = _status.getAnswerAt(_status.curtExeIndex());
    return !record || record->statistics().recordTimes != _turn->recordTimes();
}

void DsrFlashCardController::processResult() {
    if (!_turn) return;  // the card was passed over
    FlashCardController::processResult();
    const auto& stored = _currentAnswer->answer();
    // Only a strictly higher stored score wins. A stored 80 survives a new best of 75, while a new
    // 80 replaces it.
    const bool hadBetter = !stored.empty() && stored.front() &&
                           stored.front()->value["score"].toNumber() > _turn->takes().bestScore();
    if (hadBetter) return;
    _currentAnswer->updateAnswerData(_turn->takes().toAnswer());
    _currentAnswer->statistics().recordTimes = _turn->recordTimes();
}

void DsrFlashCardController::onExitPanelOpening() {
    if (_turn) _turn->cancleVocet();
}

void DsrFlashCardController::onDeactivate() {
    FlashCardController::onDeactivate();
    if (_turn) _turn->onDeactivate();
}

void DsrFlashCardController::showReportPanel(const rt::Value& report,
                                             ChoicePanel::Callback callback) {
    // From here on owesRecord() is false and late sound events find no turn.
    _turn.reset();
    FlashCardController::showReportPanel(report, std::move(callback));
}

}  // namespace praxo::dsrFlashCard
