/*
 * Runs an exercise in which a sentence is heard, read aloud and scored. initSkin() builds the
 * recorder, help, sample player and score views; buildExercise() then analyses the sentence, fits
 * it into its band and starts a ReadingTurn. The turn reports back through callbacks that switch
 * the buttons, colour the words and show the grade. Its state also decides whether words can be
 * touched to hear them, so that word playback and a running take do not overlap. The turn must
 * exist before an answer is filled and is dropped when the exercise is left.
 */
#include "praxo/readAloud/ReadAloudController.h"

#include "clientlib/mobile/EnvUtil.h"
#include "learning/answers/SpeakingAnswers.h"
#include "praxo/speech/SpeedController.h"
#include "runtime/display/Shape.h"
#include "text/model/FontFit.h"

using namespace praxo::speech;

namespace praxo::readAloud {

namespace {

constexpr double TEENS_TEXT_WIDTH = 690;
constexpr double TEXT_WIDTH = 500;
constexpr double ROOM_BESIDE_TEXT = 20;
constexpr double BAND_TOP = 158;
constexpr double BAND_HEIGHT = 200;
constexpr int LONG_SENTENCE = 120;  // characters
constexpr int FONT_SIZE = 44;
constexpr int LONG_SENTENCE_FONT_SIZE = 34;
constexpr double LEADING_WITH_SCORES = 10;

constexpr QPointF CIRCLE_MIDDLE(920, 260);
constexpr double CIRCLE_RADIUS = 35;
constexpr quint32 CIRCLE_COLOR = 0xDCDCDC;

constexpr int SHORTEST_FIXED_TAKE = 5000;  // ms
constexpr qint64 WORD_END_CHECK = 16;

ScoreLabels::Look labelLook() {
    return {.box = {50, 25}, .fontSize = 18, .indent = 5, .lift = EnvUtil::isAndroid() ? 15. : 10.};
}

}  // namespace

void ReadAloudController::registerUiBuilder() {
    registerItem<SpeakerView>("Speaker");
    registerItem<SpeedController>(SpeedController::NAME);
    registerItem<shellui::SUATextField>("SUATextField");
}

void ReadAloudController::initSkin() {
    _app.doRAExercise = true;
    _recorder.emplace(_app, SpeechRecorder::Kind::ReadAloud);
    _help.emplace(_app, *moduleSkin());
    _sentence = skinItem<shellui::SUATextField>("question_txt");
    _sentence->isAutoSizeByText = true;
    _sentence->on(rt::events::TOUCH, _moduleLife,
                  [this](const rt::TouchEvent& event) { touchWord(event); });
    _scoreTxts = std::make_shared<ScoreLabels>(labelLook());
    moduleSkin()->addChild(_scoreTxts);
    addScoreCircle();

    _sample.emplace(_app.soundManager(), *skinItem<shellui::SUContainer>("sampleMic"));
    _sample->onSound = [this](int) {
        // It has taken over the sound that a word may have been playing.
        _wordSnd = nullptr;
        // With _wordSnd already empty this just ends the timer. Were the field still set, the call
        // would stop the sound that the sample now uses.
        stopWord();
        // The turn is told whether the sample had begun before: false at the first start in an
        // exercise, true at later ones.
        if (_turn) _turn->onSampleStart(std::exchange(_hasSampleBegun, true));
    };
    _sample->onEnd = [this] {
        if (_turn) _turn->onSampleEnd();
    };
}

// Disc and number share one sprite, so they are shown and hidden together, with the number added
// last to lie on top. A text 60 wide gets x = 920 - 30 = 890, which centres it on the disc.
void ReadAloudController::addScoreCircle() {
    const auto disc = std::make_shared<rt::Shape>();
    disc->drawCircle(CIRCLE_MIDDLE, CIRCLE_RADIUS, rt::colorOf(CIRCLE_COLOR));
    const auto score = skinItem("scoreTxt");
    score->setPosition(CIRCLE_MIDDLE.x() - score->width() / 2,
                       CIRCLE_MIDDLE.y() - score->height() / 2);
    _scoreShape = std::make_shared<rt::Sprite>();
    _scoreShape->addChild(disc);
    _scoreShape->addChild(score);
    moduleSkin()->addChild(_scoreShape);
}

void ReadAloudController::releaseSkin() {
    _sample.reset();
    _help.reset();
    _recorder.reset();
    _sentence.reset();
    _scoreTxts.reset();
    _scoreShape.reset();
}

bool ReadAloudController::isPlayable() const {
    // Analyses the question afresh, since _sentenceAnalysis is not filled until buildExercise()
    // runs.
    return hasEnglishWord(SentenceAnalysis(exercise().cell(0).question).sentence());
}

void ReadAloudController::buildExercise() {
    const learning::Question& question = exercise().cell(0).question;
    // Comes first because showSentence() and beginTurn() both read the analysis.
    _sentenceAnalysis = SentenceAnalysis(question);
    showSentence();
    _scoreShape->setVisible(false);
    _sample->setSound(question.sound);
    _hasSampleBegun = false;
    beginTurn();
    // Brings touch and help into line with the state of the new turn.
    onState();
}

void ReadAloudController::showSentence() {
    const QString& text = _sentenceAnalysis.displaySentence();
    // Starts from the full width again, as the last sentence may have left the field narrowed.
    _sentence->setWidth(_app.isTeens() ? TEENS_TEXT_WIDTH : TEXT_WIDTH);
    // Leading adds to the height of the text, so it is set before the font is fitted.
    if (scoreStyle().wordScores) _sentence->setLeading(LEADING_WITH_SCORES);
    _sentence->setText(text);
    // A text of more than 120 characters starts at size 34, a shorter one at 44. The size then
    // goes down until the wrapped text is no higher than the band of 200.
    text::shrinkFontUntil(text.size() > LONG_SENTENCE ? LONG_SENTENCE_FONT_SIZE : FONT_SIZE,
                          [this](int size) {
                              _sentence->setFontSize(size);
                              return _sentence->textBounds().height() <= BAND_HEIGHT;
                          });
    colorWords(*_sentence, {});
    // Narrows the field to its text so that it can be centred as a block. Text 300 wide in a field
    // of 500 gives a width of 320; on a screen 1000 wide that puts x at 340. A field 100 high gets
    // y = 158 + 50 = 208.
    _sentence->setWidth(
        std::min(_sentence->width(), _sentence->textBounds().width() + ROOM_BESIDE_TEXT));
    _sentence->setPosition(std::round((_app.screen_w - _sentence->width()) / 2),
                           std::round(BAND_TOP + (BAND_HEIGHT - _sentence->height()) / 2));
}

// Replaces any earlier turn. The recorder is passed by reference and has to outlive the turn.
// Shown and analysed sentence are both handed over, as they can differ.
void ReadAloudController::beginTurn() {
    _turn.emplace(
        _app, *_recorder,
        ReadingTurn::Setting{
            .skin = moduleSkin(),
            .parts = moduleSkin(),
            .sentence = {_sentenceAnalysis.sentence(), _sentenceAnalysis.displaySentence()},
            .mode = ReadingTurn::modeFor(*_recorder, _sentenceAnalysis, SHORTEST_FIXED_TAKE),
            .offerCheck = [this](bool isUsable) { offerCheck(isUsable); },
            .offerNext = [this](bool isUsable) { offerNext(isUsable); },
            .onState = [this] { onState(); },
            .onAssessed =
                [this] {
                    drawColor();
                    showExplainBtn();
                },
            .onFeedback = [this](Grade grade) { showScore(grade); },
        });
}

void ReadAloudController::onState() {
    const bool isIdle = _turn->state() == ReadingTurn::STATE_IDLE;
    // Words can be touched while the turn is idle, provided their places in the recording are
    // known.
    _sentence->setTouchable(isIdle && hasWordTimings());
    updateHelp();
    if (isIdle) return;
    // Leaving the idle state silences a word or an explanation that is still playing.
    stopWord();
    stopExplainSound();
}

void ReadAloudController::updateHelp() {
    // Also called when there may be no turn, as from the explain button; that counts as not busy.
    const bool isBusy = _turn && _turn->state() != ReadingTurn::STATE_IDLE && hasWordTimings();
    _help->setEnabled(!isBusy && !isExplanationOpen());
}

void ReadAloudController::drawColor() {
    if (!_turn->takes().latest()) return;
    // The ranges are asked for the text on display, because colours and labels are placed by its
    // characters.
    const auto words = _turn->wordsIn(_sentence->text());
    if (scoreStyle().wordColors) colorWords(*_sentence, words);
    if (scoreStyle().wordScores) _scoreTxts->show(*_sentence, words);
}

void ReadAloudController::showScore(Grade grade) {
    // Either the number or the feedback view is shown, not both. A failed grade gets the feedback
    // view even where sentence scores are on.
    const bool showsNumber = scoreStyle().sentenceScores && grade != Grade::Failed;
    const auto score = skinItem<rt::TextField>("scoreTxt");
    score->setText(QString::number(_turn->takes().latestDisplayScore()));
    score->setColor(colorOf(grade));
    _scoreShape->setVisible(showsNumber);
    skinItem("feedback")->setVisible(!showsNumber);
}

// Decides whether single words can be played. Without timings, touching a word does nothing and a
// running turn does not lock the help.
bool ReadAloudController::hasWordTimings() const {
    const bool hasNoPackage = _app.isRunAlone() || _app.isExternalData();
    return _status.isNewReadAloud() || (hasNoPackage && !_sentenceAnalysis.words().empty());
}

void ReadAloudController::touchWord(const rt::TouchEvent& event) {
    const auto touch = event.touch(*_sentence, rt::TouchPhase::Ended);
    if (!touch || !_sentence->touchable()) return;
    // The character lookup takes pixels, not display units: at a pixel scale of 2, a touch at (30,
    // 10) is looked up at (60, 20).
    const QPointF pixel = touch->location(*_sentence) * _sentence->pixelScale();
    const int character = _sentence->getCharIndexByLocalPoint(pixel, true);
    if (const WordMp3Vo* word = _sentenceAnalysis.getWordVoByIndex(character)) playWord(*word);
}

// A word has no file of its own: the sentence's recording is started at word.start and cut off at
// word.end. For a word from 1200 to 1650, the first check that finds the position at 1650 or
// beyond stops it.
void ReadAloudController::playWord(const WordMp3Vo& word) {
    stopWord();
    _wordSnd = _app.soundManager()->playSound(exercise().cell(0).question.sound,
                                              VantuAssetManager::GROUP_DEFAULT, 1, {}, word.start);
    if (!_wordSnd) return;
    rt::clock().every(WORD_END_CHECK, _wordLife, [this, end = word.end] {
        if (!_wordSnd->isPlaying() || _wordSnd->position() >= end) stopWord();
    });
}

void ReadAloudController::stopWord() {
    _wordLife.restart();
    // The field is emptied before the sound is stopped, so a call with nothing playing, or a
    // second one, has no effect.
    if (const auto sound = std::exchange(_wordSnd, nullptr)) sound->stop();
}

void ReadAloudController::stopSounds() {
    stopWord();
    // The player exists just between initSkin() and releaseSkin().
    if (_sample) _sample->stop();
}

void ReadAloudController::btnExplainClickHandler() {
    ExerciseController::btnExplainClickHandler();
    updateHelp();
}

void ReadAloudController::onExitPanelOpening() {
    if (_turn) _turn->cancleVocet();
}

void ReadAloudController::onDeactivate() {
    ExerciseController::onDeactivate();
    if (_turn) _turn->onDeactivate();
}

BaseAnswer::Ptr ReadAloudController::createNewRecord() {
    return std::make_shared<learning::ReadAloudAnswer>();
}

void ReadAloudController::fillAnswer(BaseAnswer& answer) {
    answer.updateAnswerData(_turn->takes().toAnswer());
    answer.statistics().recordTimes = _turn->recordTimes();
}

void ReadAloudController::onLeaving() {
    // Needs the turn, which releaseExercise() destroys next.
    _turn->recordfailWords();
    releaseExercise();
}

void ReadAloudController::releaseExercise() {
    // The turn works on *_recorder, so it has to be gone before releaseSkin() drops the recorder.
    _turn.reset();
    _help->close();
    _scoreTxts->clear();
}

void ReadAloudController::showReportPanel(const rt::Value& report, ChoicePanel::Callback callback) {
    // Ends the turn before the panel opens. From here on isAnswered() is false, and the callbacks
    // that test _turn skip it.
    _turn.reset();
    ExerciseController::showReportPanel(report, std::move(callback));
}

}  // namespace praxo::readAloud
