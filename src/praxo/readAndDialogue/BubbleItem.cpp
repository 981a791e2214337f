/*
 * Shows a dialogue line as a bubble with a grey and a white background, of which one is visible at
 * a time. showLine() resets the bubble for the running dialogue, with or without a play button,
 * and showDialogueResult() turns it into a result with coloured words and a score or feedback
 * picture. Both go through layOut(), which sets the height that the other parts are centred on.
 * The sound's callbacks tell the dialogue when a line was started or is over, and use the button's
 * visibility to tell a pupil's line from a played one.
 */
#include "praxo/readAndDialogue/BubbleItem.h"

#include "praxo/common/view/SkinCopies.h"
#include "praxo/speech/Use.h"
#include "runtime/display/Steps.h"

using namespace praxo::speech;
using shellui::UIHelper;

namespace praxo::readAndDialogue {

namespace {

constexpr double TEXT_MARGIN = 15;  // above and below
constexpr double BUTTON_SCALE = 1.5;
constexpr double BUTTON_GAP = 10;
constexpr double FEEDBACK_X = 390;
/// In the middle of its box a "100" just fits in between the sentence and the edge.
constexpr QRectF SCORE_BOX(357, 0, 100, 50);
constexpr double FEEDBACK_SCALE = 1.05;
constexpr double LEADING_WITH_SCORES = 5;
constexpr ScoreLabels::Look LABEL_LOOK{.box = {50, 20}, .fontSize = 14, .indent = 3, .lift = 12};

constexpr double RISE = 100;
constexpr qint64 RISE_DELAY = 200;     // ms
constexpr double RISE_TIME = 0.5;      // seconds
constexpr qint64 TIME_TO_READ = 1200;  // ms

}  // namespace

BubbleItem::BubbleItem(const Form& form, const learning::Component& line, LearningBaseApp& app,
                       const shellui::SUContainer& skin)
    : _line(line), _style(app.LearningCfg().score_style), _startX(form.startX) {
    const auto background = [&](const char* frame) {
        return std::make_shared<rt::Scale9Image>(
            app.uiFactory().getTextureFromAtlas("readAndDialogue", form.side + frame), form.grid);
    };
    _grey = background("_bg_0");
    _white = background("_bg_1");
    // The display text is preferred; a line without one shows its plain text.
    _sentence = std::make_shared<shellui::SUATextField>(
        MAX_TEXT_WIDTH, TEXT_SIZE, line.display_text.isEmpty() ? line.text : line.display_text,
        "Arial", TEXT_SIZE, NORMAL_COLOR);
    _sentence->isAutoSizeByText = true;
    _sentence->setHAlign("left");
    _sentence->setVAlign("top");
    _sentence->setY(TEXT_MARGIN);
    _button = std::make_shared<SoundController>(*skin.getItem<SUContainer>("soundController"));
    _button->setScale(_button->scaleX() * BUTTON_SCALE);
    _button->setX(_startX);
    // The backgrounds go in first so that sentence and button lie above them.
    addChild(_grey);
    addChild(_white);
    addChild(_sentence);
    addChild(_button);
    addResultViews(skin);
    bindSound(app);
}

void BubbleItem::addResultViews(const shellui::SUContainer& skin) {
    _score = UIHelper::generateText(SCORE_BOX.width(), SCORE_BOX.height(), "", "Arial", TEXT_SIZE,
                                    NORMAL_COLOR, false, _startX + SCORE_BOX.x());
    _score->setVAlign("center");
    _feedback = copyOf(*skin.getItem<rt::MovieClip>("feedback"));
    _feedback->setScale(FEEDBACK_SCALE);
    _feedback->setX(_startX + FEEDBACK_X);
    _wordScores = std::make_shared<ScoreLabels>(LABEL_LOOK);
    addChild(_score);
    addChild(_feedback);
    addChild(_wordScores);
}

void BubbleItem::bindSound(LearningBaseApp& app) {
    _sound.emplace(app.soundManager(), *_button, PromptPlayer::Button::Restarts);
    _sound->setSound(_line.sound);
    _sound->onSound = [this](int) {
        // Reports the first sound of a run, and just when the button is visible.
        // playQuestionDialogue() hides the button before it plays, so a line started by the
        // dialogue does not count as touched.
        if (!std::exchange(_isSounding, true) && _button->visible()) soundTouchCallback();
    };
    _sound->onEnd = [this] {
        // Clears the flag for the next run and remembers whether anything was heard in this one.
        const bool wasHeard = std::exchange(_isSounding, false);
        // With a visible button, an end without any sound is ignored: the pupil has not heard the
        // line yet.
        if (_button->visible() && !wasHeard) return;
        rt::Steps(_life)
            .wait(wasHeard ? 0 : TIME_TO_READ)
            .then([this] {
                // Visibility is read when this step runs, so a button hidden during the wait
                // leaves the bubble grey.
                _white->setVisible(_button->visible());
                _grey->setVisible(!_button->visible());
                playCompleteCallback();
            })
            .run();
    };
}

void BubbleItem::playQuestionDialogue() {
    // Has to come before play(), because the sound's callbacks look at whether the button is
    // visible.
    showLine(false, true);
    _sound->play();
}

void BubbleItem::waitForPlay() {
    showLine(false, false);
}

void BubbleItem::showMcGray(bool isWhite) {
    showLine(true, isWhite);
    setUse(_button, Use::Grey);
}

void BubbleItem::showMcNormal() {
    showLine(true, true);
    setUse(_button, Use::Usable);
}

// Takes away what showDialogueResult() may have left: score, feedback, word labels, leading and
// colours. With startX 30 and a button 60 wide, the text begins at 30 + 60 + 10 = 100 and is 380
// wide; without a button it begins at 30 and is 420 wide.
void BubbleItem::showLine(bool hasButton, bool isWhite) {
    _score->setVisible(false);
    _feedback->setVisible(false);
    _wordScores->clear();
    _sentence->setLeading(0);
    _button->setVisible(hasButton);
    if (hasButton)
        layOut(_startX + _button->width() + BUTTON_GAP, MIN_TEXT_WIDTH, isWhite);
    else
        layOut(_startX, MAX_TEXT_WIDTH, isWhite);
    colorWords(*_sentence, {});
    // Follows layOut(), since the middle depends on the new height of the background.
    centre(*_button);
}

void BubbleItem::layOut(double textX, double textWidth, bool isWhite) {
    _sentence->setX(std::round(textX));
    // The width decides where the text wraps and so the height read below. A sentence 70 high
    // gives backgrounds of 70 + 2 * 15 = 100.
    _sentence->setWidth(textWidth);
    // The hidden background is sized as well, so that bgHeight(), which reads the grey one, is
    // right whichever is shown.
    for (const auto& background : {_grey, _white})
        background->setHeight(_sentence->height() + 2 * TEXT_MARGIN);
    _white->setVisible(isWhite);
    _grey->setVisible(!isWhite);
}

void BubbleItem::centre(rt::DisplayObject& part) const {
    part.setY(UIHelper::half(bgHeight() - part.height()));
}

void BubbleItem::bubbleAppear() {
    // The current y is taken as the resting place, so the bubble must be positioned before this
    // call. With y at 300 it starts unseen at 400, waits 200 ms and then rises and fades in over
    // half a second.
    const double rest = y();
    setVisible(true);
    setAlpha(0);
    setY(rest + RISE);
    _moveLife.restart();
    rt::Steps(_moveLife)
        .wait(RISE_DELAY)
        .tween(rt::shared(this), RISE_TIME, {{"y", rest}, {"alpha", 1}}, "easeOut")
        .run();
}

void BubbleItem::showDialogueResult() {
    // Ends a rise that is still under way, which would go on changing the alpha set below.
    _moveLife.restart();
    setVisible(true);
    setAlpha(1);
    _button->setVisible(false);
    _sentence->setFontSize(TEXT_SIZE);
    // Room for the word labels is made before layOut() measures the sentence. Without a take there
    // are no labels and the lines stay close.
    if (takes.latest() && _style.wordScores) _sentence->setLeading(LEADING_WITH_SCORES);
    layOut(_startX, MIN_TEXT_WIDTH, false);
    showWords();

    const Grade grade = takes.latestGrade(FIXED_LIMITS);
    // Number and feedback picture exclude each other; a failed grade gets the picture, on frame 1,
    // whatever the style says.
    const bool showsNumber = _style.sentenceScores && grade != Grade::Failed;
    _score->setText(QString::number(takes.latestDisplayScore()));
    _score->setColor(colorOf(grade));
    _score->setVisible(showsNumber);
    _feedback->setCurrentFrame(grade == Grade::Failed ? 1 : 0);
    _feedback->setVisible(!showsNumber);
    centre(*_score);
    centre(*_feedback);
}

void BubbleItem::showWords() {
    if (!takes.latest()) return;
    // Ranges are computed on the text as shown, so that they fit the characters being coloured and
    // labelled.
    const auto words =
        wordRanges(_sentence->text(), *takes.latest(), FIXED_LIMITS, {.stepsOnlyOverSpace = true});
    if (_style.wordColors) colorWords(*_sentence, words);
    if (_style.wordScores) _wordScores->show(*_sentence, words);
}

void BubbleItem::dispose() {
    _moveLife.end();
    // The player is bound to *_button, so it goes before the base class disposes of the children.
    _sound.reset();
    SUContainer::dispose();
}

}  // namespace praxo::readAndDialogue
