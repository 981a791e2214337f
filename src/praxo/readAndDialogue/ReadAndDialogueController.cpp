/*
 * Runs a dialogue as a chain of turns. buildExercise makes a bubble for each line, beginPass
 * starts at the first, and updateItems lays out a pair before beginLine gives the turn to the app
 * or the pupil. The end of an app line and the end of an assessment both lead to nextLine, which
 * moves on to the next line, the next pair or, through nextStep, the second pass or the result
 * list. switchState sets the controls and drops what the former state had pending. A bubble's
 * index is also its recorder track.
 */
#include "praxo/readAndDialogue/ReadAndDialogueController.h"

#include "clientlib/shellui/Controls.h"
#include "learning/answers/SpeakingAnswers.h"
#include "praxo/speech/SentenceAnalysis.h"
#include "praxo/speech/SpeedController.h"
#include "praxo/speech/Use.h"
#include "runtime/display/LastTap.h"
#include "text/model/FontFit.h"

using namespace praxo::speech;
using shellui::SUContainer;

namespace praxo::readAndDialogue {

namespace {

constexpr double LEFT_BUBBLE_X = 345;
constexpr double LEFT_BUBBLE_X_WITHOUT_PICTURE = 238;
constexpr double RIGHT_BUBBLE_INDENT = 75;
constexpr double DIALOGUE_DEFAULT_GAP = 45;
constexpr double DIALOGUE_RESULT_GAP = 26;
// Compared with the text heights plus gap and margins, not with the bubbles' backgrounds. A pair
// has 380 - 45 - 40 = 295 left for its two texts, a single line the full 380.
constexpr double MAX_BUBBLE_HEIGHT = 380;
constexpr double MARGINS_OF_PAIR = 40;
constexpr QRectF RESULT_LIST(LEFT_BUBBLE_X, 213.5, 575, 450);

constexpr qint64 EXCHANGE_TIME = 2000;  // ms
constexpr qint64 PREVIEW_GAP = 1200;

double indentOf(const BubbleItem& bubble) {
    return bubble.isLeft() ? 0 : RIGHT_BUBBLE_INDENT;
}

}  // namespace

void ReadAndDialogueController::registerUiBuilder() {
    registerItem<SpeakerView>("Speaker");
    registerItem<SpeedController>(SpeedController::NAME);
    registerItem<ImageItem>("ImageItem");
}

void ReadAndDialogueController::initSkin() {
    _app.doRAExercise = true;
    _recorder.emplace(_app, SpeechRecorder::Kind::Dialogue);
    _help.emplace(_app, *moduleSkin());
    _speaker = skinItem<SpeakerView>("speaker");
    _picture = skinItem<ImageItem>("questionImg");
    _resultList = std::make_shared<ScrollArea>(RESULT_LIST, skinItem("scrollBar"),
                                               skinItem("scrollTrack"), ScrollArea::BarMode::Fixed);
    moduleSkin()->addChild(_resultList);

    const auto playback = skinItem<SUContainer>("playbackContainer");
    _playbackMic.emplace(playback->getItem<rt::MovieClip>("mcMic"));
    playback->getItem("btnPlay")->on(rt::events::TRIGGERED, _moduleLife,
                                     [this] { btnPlaybackClickHandler(); });
    skinItem("btnRetry")->on(rt::events::TRIGGERED, _moduleLife, [this] {
        btnRetryClickHandler();
    });
    shellui::onTouch(*_speaker, rt::TouchPhase::Ended, _moduleLife,
                     [this] { speakerClickHandler(); });
}

void ReadAndDialogueController::releaseSkin() {
    _playbackMic.reset();
    _help.reset();
    _recorder.reset();
    _speaker.reset();
    _picture.reset();
    _resultList.reset();
}

/// Every line is hers once.
bool ReadAndDialogueController::isPlayable() const {
    // An empty dialogue is refused, since currentBubble indexes the list unchecked. One line
    // without an English word refuses the whole dialogue.
    const auto& lines = exercise().cell(0).components;
    return !lines.empty() && std::ranges::all_of(lines, hasEnglishWord, &learning::Component::text);
}

void ReadAndDialogueController::buildExercise() {
    const QString& image = exercise().cell(0).question.image;
    _hasImage = !image.isEmpty();
    _picture->addImg(_hasImage ? getSUSkeletonMovie(image) : nullptr);
    _picture->playChild();
    _statistics = {};
    _completeNum = 0;
    initBubbles();
    showRunningView();
    switchState(STATE_GRAY);
}

void ReadAndDialogueController::initBubbles() {
    // Tracks are collected in the order of the bubbles, so track 2 belongs to _bubbles[2];
    // recording, assessment and playback rely on this match.
    std::vector<RAMetaDataVo> tracks;
    for (const learning::Component& line : exercise().cell(0).components) {
        if (line.is_key)
            _bubbles.push_back(std::make_shared<LeftBubble>(line, _app, *moduleSkin()));
        else
            _bubbles.push_back(std::make_shared<RightBubble>(line, _app, *moduleSkin()));
        _bubbles.back()->playCompleteCallback =
            _exerciseLife.bind([this] { questionPlayComplete(); });
        _bubbles.back()->soundTouchCallback = [this] {
            ++_statistics.readDialogItemRecordPlayTimes;
            switchState(STATE_GRAY);
        };
        tracks.push_back(_recorder->newMetaData(line.cid()));
    }
    _recorder->prepare(tracks);
}

// Serves both the first build and a retry, which takes the bubbles from the result list back into
// the skin. Left bubbles stand at 345 and right ones at 420 with a picture, at 238 and 313
// without. They stay hidden until updateItems shows a pair.
void ReadAndDialogueController::showRunningView() {
    _picture->setVisible(_hasImage);
    _speaker->setVisible(true);
    _resultList->setVisible(false);
    skinItem("playbackContainer")->setVisible(false);
    skinItem("btnRetry")->setVisible(false);
    hideButtons();
    hideExplainBtn();
    for (const auto& bubble : _bubbles) {
        bubble->setVisible(false);
        bubble->setX((_hasImage ? LEFT_BUBBLE_X : LEFT_BUBBLE_X_WITHOUT_PICTURE) +
                     indentOf(*bubble));
        moduleSkin()->addChild(bubble);
    }
}

void ReadAndDialogueController::switchState(State state) {
    _state = state;
    // Ends what the former state had pending, such as the minimum-time timer of a recording or the
    // chain of playback tracks. New work may be bound to _stateLife only after this call.
    _stateLife.restart();
    const bool isIdle = state == STATE_IDLE;
    const bool isTaking = state == STATE_WAIT_RECORD || state == STATE_RECORDING;
    setUse(_speaker, isIdle ? Use::Usable : state == STATE_GRAY ? Use::Grey : Use::Lit);
    if (state == STATE_ASSESSING)
        _speaker->playWaitAssessing();
    else
        isTaking ? _speaker->playRecording() : _speaker->playIdle();
    _help->setEnabled(isIdle && !isExplanationOpen());

    const bool playsBack = state == STATE_PLAYBACK;
    playsBack ? _playbackMic->play(McMicMdt::SPEAKER_DELAY) : _playbackMic->stop();
    // Switched off during playback. The play button is not among them, as a second press on it
    // stops the playback.
    const rt::DisplayObject::Ptr waysOn[] = {skinItem("btnRetry"), btnExplain(), btnNext(),
                                             btnComplete()};
    for (const auto& button : waysOn)
        shellui::setUsable(button, !playsBack);
}

// In the first pass _exchange is false, so left lines are the app's and right ones the pupil's;
// true swaps them. With external data the app speaks both sides.
bool ReadAndDialogueController::isAppLine(const BubbleItem& bubble) const {
    return _app.isExternalData() || bubble.isLeft() != _exchange;
}

void ReadAndDialogueController::beginPass(bool isExchanged) {
    _exchange = isExchanged;
    _curtBubbleIndex = 0;
    updateItems();
}

void ReadAndDialogueController::updateItems() {
    for (const auto& bubble : _bubbles)
        bubble->setVisible(false);
    const auto first = _bubbles.begin() + _curtBubbleIndex;
    const std::vector pair(first, first + std::min(2, lineCount() - _curtBubbleIndex));
    updateBubbleTextSize(pair);

    // Starts at minus one gap because the loop adds a gap for each bubble: heights 100 and 120
    // give -45 + 145 + 165 = 265, both bubbles and the one gap between them. The block is then
    // centred on the picture's background, even when the picture is hidden.
    double height = -DIALOGUE_DEFAULT_GAP;
    for (const auto& bubble : pair)
        height += bubble->bgHeight() + DIALOGUE_DEFAULT_GAP;
    double y = _picture->y() + shellui::UIHelper::half(_picture->getItem("bg")->height() - height);
    for (const auto& bubble : pair) {
        bubble->setY(y);
        bubble->bubbleAppear();
        y += bubble->bgHeight() + DIALOGUE_DEFAULT_GAP;
    }
    beginLine();
}

/// Leaves both lines waiting, in that size.
void ReadAndDialogueController::updateBubbleTextSize(const std::vector<BubbleItem::Ptr>& pair) {
    // Each trial sets font and waiting look before it measures, so the bubbles keep the size that
    // was tried last.
    text::shrinkFontUntil(BubbleItem::TEXT_SIZE, [&](int size) {
        double total = pair.size() > 1 ? DIALOGUE_DEFAULT_GAP + MARGINS_OF_PAIR : 0;
        for (const auto& bubble : pair) {
            bubble->sentenceTextField().setFontSize(size);
            isAppLine(*bubble) ? bubble->waitForPlay() : bubble->showMcGray();
            total += bubble->sentenceTextField().textBounds().height();
        }
        return total <= MAX_BUBBLE_HEIGHT;
    });
}

void ReadAndDialogueController::beginLine() {
    BubbleItem& bubble = currentBubble();
    switchState(isAppLine(bubble) ? STATE_GRAY : STATE_IDLE);
    isAppLine(bubble) ? bubble.playQuestionDialogue() : bubble.showMcNormal();
}

void ReadAndDialogueController::questionPlayComplete() {
    // While the turn is the pupil's, an ended sound only gives the record button back and does not
    // move the dialogue on.
    if (!isAppLine(currentBubble())) return switchState(STATE_IDLE);
    // With external data no pupil's turn separates the lines, so a pause of 1200 ms does.
    after(_app.isExternalData() ? PREVIEW_GAP : 0, [this] { whenActive([this] { nextLine(); }); });
}

void ReadAndDialogueController::nextLine() {
    if (_curtBubbleIndex + 1 == lineCount()) return nextStep();
    ++_curtBubbleIndex;
    // Pairs begin at even indexes: going from 1 to 2 shows a new pair, going from 2 to 3 only
    // passes the turn within it.
    _curtBubbleIndex % 2 == 0 ? updateItems() : beginLine();
}

// The count of lines read decides, not the number of passes. With six lines, three of them on the
// right, the first pass ends at 3 and the roles change; the second ends at 6 and the list appears.
// If all lines are on the right, the first pass already reaches the total.
void ReadAndDialogueController::nextStep() {
    if (_completeNum >= lineCount() || _app.isExternalData()) return showDialogueResult();
    switchState(STATE_GRAY);
    _exchangeSign.showFor(EXCHANGE_TIME, skinItem("btnExchange"), OwnPopUp::WHITE,
                          [this] { whenActive([this] { beginPass(true); }); });
}

/// In the background the dialogue waits, so that no line is spoken to nobody.
void ReadAndDialogueController::whenActive(std::function<void()> step) {
    if (isActivate) return step();
    // There is room for one step, and a later one would replace it. onActivate runs it.
    _heldStep = _exerciseLife.bind(std::move(step));
}

void ReadAndDialogueController::speakerClickHandler() {
    if (!_speaker->touchable() || _recorder->isBroken()) return;
    if (_state == STATE_RECORDING) {
        setUse(_speaker, Use::Lit);
        return _recorder->stopRecord(true);
    }
    // Without a recorder the tap itself counts the line as read, with no take, so the dialogue can
    // still reach its end.
    if (_state == STATE_IDLE) _recorder->exists() ? startRecord() : assessFinish();
}

void ReadAndDialogueController::startRecord() {
    currentBubble().showMcGray(true);
    switchState(STATE_WAIT_RECORD);
    ++_statistics.recordTimes;
    VocetRecordMode mode = _recorder->usualMode();
    if (mode.isFixed())
        mode.duration = _recorder->timeForWords(int(currentBubble().line().text.count(' ')) + 1);
    const auto onStart = [this] {
        // The switch restarts _stateLife, so it must come before the timer; the other way round
        // the timer would be dropped and the button would not become usable to stop.
        switchState(STATE_RECORDING);
        rt::clock().after(SpeechRecorder::MIN_RECORD_TIME, _stateLife,
                          [this] { setUse(_speaker, Use::Usable); });
    };
    _recorder->record(_curtBubbleIndex, mode,
                      {.onStart = onStart,
                       .onVolume = [this](double volume) { _speaker->setVol(volume); },
                       .onFinish = [this](bool isKept) { onRecordFinish(isKept); }});
}

void ReadAndDialogueController::onRecordFinish(bool isKept) {
    if (!isKept) return beginLine();
    BubbleItem& bubble = currentBubble();
    bubble.showMcGray();
    switchState(STATE_ASSESSING);
    _recorder->assess(_curtBubbleIndex, {bubble.line().text, bubble.sentenceTextField().text()},
                      [this](const std::optional<VocetAnswer>& answer) {
                          if (!answer) return beginLine();
                          // The take is stored even in the background; only the move to the next
                          // line waits for activation.
                          currentBubble().takes.add(*answer);
                          whenActive([this] { assessFinish(); });
                      });
}

void ReadAndDialogueController::assessFinish() {
    currentBubble().showMcGray();
    ++_completeNum;
    nextLine();
}

void ReadAndDialogueController::cancleVocet() {
    // An assessment already under way is left to finish. In both recording states the line is the
    // pupil's, so beginLine returns it to idle and starts no sound.
    if (_state != STATE_WAIT_RECORD && _state != STATE_RECORDING) return;
    _recorder->abandon();
    beginLine();
}

void ReadAndDialogueController::showDialogueResult() {
    double y = 0;
    for (const auto& bubble : _bubbles) {
        _resultList->addChild(bubble);
        // The result form comes first, as bgHeight is read after it. Positions now count from the
        // list: a right bubble stands at x 75, and the bubble after a first one 90 high starts at
        // y 116.
        bubble->showDialogueResult();
        bubble->setPosition(indentOf(*bubble), y);
        y += bubble->bgHeight() + DIALOGUE_RESULT_GAP;
    }
    _resultList->setVisible(true);
    _resultList->scrollToTop();
    _picture->setVisible(false);
    _speaker->setVisible(false);
    skinItem("playbackContainer")->setVisible(true);
    skinItem("btnRetry")->setVisible(true);
    offerResult();
    switchState(_app.isExternalData() ? STATE_GRAY : STATE_IDLE);
}

void ReadAndDialogueController::btnPlaybackClickHandler() {
    rt::LastTap::current().changeMeaning();
    if (_state == STATE_PLAYBACK) return stopPlayback();
    if (_state != STATE_IDLE || !_recorder->exists()) return;
    stopExplainSound();
    ++_statistics.readDialogPlayAllRecordsTimes;
    switchState(STATE_PLAYBACK);
    playTrack(0);
}

// Plays one track and calls itself for the next when that ends, until track equals the line count.
// The completion is bound to _stateLife, so leaving the playback state breaks the chain.
void ReadAndDialogueController::playTrack(int track) {
    if (track == lineCount()) return switchState(STATE_IDLE);
    _recorder->play(track, {}, _stateLife.bind([this, track] { playTrack(track + 1); }));
}

void ReadAndDialogueController::stopPlayback() {
    if (_state != STATE_PLAYBACK) return;
    // The state changes before the recorder stops, so that a completion raised by the stop could
    // not start the next track.
    switchState(STATE_IDLE);
    _recorder->stopPlayback();
}

// The bubbles are not rebuilt, so takes and statistics of earlier rounds stay and the new ones are
// added to them.
void ReadAndDialogueController::btnRetryClickHandler() {
    ++_statistics.readDialogReplayTimes;
    _completeNum = 0;
    showRunningView();
    beginPass(false);
}

void ReadAndDialogueController::btnExplainClickHandler() {
    const bool opens = !isExplanationOpen();
    if (opens) ++_statistics.explainTimes;
    _help->setEnabled(!opens);
    ExerciseController::btnExplainClickHandler();
}

void ReadAndDialogueController::onDeactivate() {
    ExerciseController::onDeactivate();
    isActivate = false;
    cancleVocet();
    stopPlayback();
}

void ReadAndDialogueController::onActivate() {
    ExerciseController::onActivate();
    isActivate = true;
    // The member is emptied before the step runs, since that step may lead to whenActive again.
    if (const auto step = std::exchange(_heldStep, {})) step();
}

void ReadAndDialogueController::onCommitFaildHandler(const rt::Value& failure) {
    ExerciseController::onCommitFaildHandler(failure);
    // Finish would lie over the record button.
    if (isOnScreen() && _speaker->visible()) hideButtons();
}

/// Not before she has read every line: one without a take would count as passed.
bool ReadAndDialogueController::isAnswered() const {
    const auto hasTake = [](const BubbleItem::Ptr& bubble) { return bubble->takes.count() > 0; };
    return isNextOffered() || std::ranges::all_of(_bubbles, hasTake);
}

BaseAnswer::Ptr ReadAndDialogueController::createNewRecord() {
    return std::make_shared<learning::ReadAloudDialogAnswer>();
}

void ReadAndDialogueController::fillAnswer(BaseAnswer& answer) {
    for (int i = 0; i < lineCount(); ++i)
        answer.updateAnswerData(_bubbles[i]->takes.toAnswer(i, _bubbles[i]->line().cid()));
    // The time is kept by the answer, not by _statistics, so it is copied in before the whole set
    // is overwritten.
    _statistics.spendTime = answer.statistics().spendTime;
    answer.statistics() = _statistics;
}

void ReadAndDialogueController::onLeaving() {
    for (const auto& bubble : _bubbles)
        bubble->takes.addFailedWordsTo(_app.failedWords, FIXED_LIMITS);
    _recorder->abandon();
    switchState(STATE_GRAY);
}

void ReadAndDialogueController::releaseExercise() {
    _recorder->abandon();
    switchState(STATE_GRAY);
    _exchangeSign.close();
    _help->close();
    for (const auto& bubble : std::exchange(_bubbles, {}))
        bubble->removeFromParent(true);
    _picture->clearContent();
}

void ReadAndDialogueController::showReportPanel(const rt::Value& report,
                                                ChoicePanel::Callback callback) {
    // _recorder is filled from initSkin to releaseSkin, so it tells whether the objects that
    // releaseExercise uses are there.
    if (_recorder) releaseExercise();
    ExerciseController::showReportPanel(report, std::move(callback));
}

}  // namespace praxo::readAndDialogue
