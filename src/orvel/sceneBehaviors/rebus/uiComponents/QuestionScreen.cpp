/*
 * Puts a sentence with a gap on the page and collects one answer to it. setQData clears what the
 * last question left, then builds either a fixed sentence with option slots or a TypingField.
 * Options arrive through choose and drawings through setDrawAnswer; both end in putIntoGap, which
 * enables btnOK, while a typing field enables it by its change events. confirm dims the page and
 * sends NEXT_STEP. Whether _typingField or _framedDrawing is set tells the kinds of answer apart.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/QuestionScreen.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "orvel/sceneBehaviors/rebus/textEngine/RebusStyleFactory.h"
#include "plumo/VantuTextField.h"

namespace orvel::rebus {
namespace {

const QString BLOCK_SYMBOL = "___";
const QString REPLACE_SYMBOL(13, u' ');
const QString ANSWER_AREA = "<=>";

constexpr int SLOTS = 4;
constexpr double MARGIN = 30;
constexpr QSize SENTENCE{800, 45};
constexpr int FONT_SIZE = 35;
constexpr int FONT_STEP = 2;
constexpr int SMALLEST_FONT_SIZE = 9;
constexpr double LINE_HEIGHT = 2;
constexpr double ANSWER_BEYOND_GAP = 3;
constexpr QRectF DRAWING_IN_FRAME{8, 8, 90, 90};
constexpr double ROOM_BELOW_TYPED_WORD = 5;
constexpr double MASK_ALPHA = 0.2;

/// A stem without a gap has it at its end.
qsizetype gapIn(const QString& stem) {
    return stem.contains(BLOCK_SYMBOL) ? stem.indexOf(BLOCK_SYMBOL) : stem.size();
}

// "I ___ you" with "<=>" becomes "I <=> you": two characters, the replacement, then the rest from
// index 5. In a stem without a gap the rest starts past the end and is empty, so the replacement
// is simply appended.
QString withGapAs(const QString& stem, const QString& replacement) {
    return stem.left(gapIn(stem)) + replacement + stem.mid(gapIn(stem) + BLOCK_SYMBOL.size());
}

}  // namespace

void QuestionScreen::onInit() {
    RebusView::onInit();
    _panel = getItem("typingBG")->getBounds();
    _optionContainer = getItem<plumo::SUContainer>("OptionContainer");
    for (int i = 1; i <= SLOTS; ++i) {
        const auto slot = _slots.emplace_back(
            adopted(_optionContainer->getItem<OptionView>(QString("OptionView_%1").arg(i))));
        onRelease(*slot, _life, [this, slot = slot.get()] { choose(slot->componentVO()); });
    }
    _optionContainer->getItem("btnPics")->on(rt::events::TRIGGERED, _life, [this] {
        stopSound();
        dispatchEventWith(MORE_PICTURE);
    });
    onTriggered("btnOK", [this] { confirm(); });

    _mask = std::make_shared<rt::Quad>(1, 1, 0x000000);
    _mask->setAlpha(MASK_ALPHA);
}

void QuestionScreen::setQData(const QuestionVO::Ptr& question) {
    clear();
    const QuestionStemVO& stem = *question->questionStem;
    const bool isChoice = !question->questionComponents.empty();
    // Set before the sentence is built, because addSentence makes it touchable only if there is a
    // sound.
    _stemSound = soundOf(stem.soundPath);
    _optionContainer->setVisible(isChoice);
    getItem("btnOK")->setVisible(true);
    setEnabled("btnOK", false);
    if (!isChoice) return addTypingField(stem.text);
    addSentence(stem.text);
    fillSlots(question->questionComponents);
}

void QuestionScreen::clear() {
    takeAway(_sentence);
    takeAway(_gapLine);
    takeAway(_selectedOption);
    takeAway(_framedDrawing);
    takeAway(_typingField);
    takeAway(_typedWord);
    if (_stemSound) std::exchange(_stemSound, nullptr)->stop();
}

void QuestionScreen::addSentence(const QString& stem) {
    const auto sentence = std::make_shared<plumo::VantuTextField>(
        SENTENCE.width(), SENTENCE.height(), withGapAs(stem, REPLACE_SYMBOL),
        mAppConfigPlugin->sceneDefaultFontName, FONT_SIZE);
    sentence->setWordWrap(false);
    sentence->setHAlign("left");
    sentence->setAutoSize("bothDirections");
    // The size goes 35, 33 and so on until the text fits 800; at worst thirteen steps land exactly
    // on 9.
    while (sentence->textWidth() > SENTENCE.width() && sentence->fontSize() > SMALLEST_FONT_SIZE)
        sentence->setFontSize(sentence->fontSize() - FONT_STEP);
    sentence->setPosition(_panel.x() + MARGIN, _panel.center().y() - sentence->height() / 2);
    addChild(_sentence = sentence);
    if (_stemSound) onRelease(*sentence, _life, [this] { play(); });

    const int first = int(gapIn(stem));
    // For "I ___ you" these are characters 2 to 14, the 13 blanks. Without a rectangle for them
    // the gap is 90 wide and starts where the sentence ends.
    const QRectF gap =
        sentence->getCharRectangleByIndex(first, first + int(REPLACE_SYMBOL.size()) - 1, true)
            .value_or(QRectF(sentence->width(), 0, DRAWING_IN_FRAME.width(), 0));
    _gapLine = std::make_shared<rt::Quad>(gap.width(), LINE_HEIGHT, 0x000000);
    _gapLine->setPosition(sentence->x() + gap.x(), sentence->y() + sentence->height());
    addChild(_gapLine);
}

void QuestionScreen::fillSlots(const std::vector<QuestionComponentVO::Ptr>& options) {
    for (size_t i = 0; i < _slots.size(); ++i) {
        _slots[i]->setVisible(i < options.size());
        if (i < options.size()) _slots[i]->setComponentVO(options[i]);
    }
    closeRow(std::min(int(options.size()), SLOTS));
}

/// The drawing button follows the last option, and the row stays in the middle.
void QuestionScreen::closeRow(int options) {
    // With two options and a step of 160 the button goes to 320, and the pivot of -160 moves the
    // row right by 160, half the room of the two unused slots.
    const double step = _slots[1]->x() - _slots[0]->x();
    _optionContainer->getItem("btnPics")->setX(options * step);
    _optionContainer->setPivotX(-std::floor((SLOTS - options) * step / 2));
}

void QuestionScreen::addTypingField(const QString& stem) {
    _typingField = std::make_shared<TypingField>(withGapAs(stem, ANSWER_AREA));
    _typingField->setPosition(_panel.x() + MARGIN, _panel.y() + MARGIN);
    _typingField->on(rt::events::CHANGE, _life,
                     [this] { setEnabled("btnOK", _typingField->isFinished()); });
    addChild(_typingField);
    // The page may come on show before or after the question is set; whichever is later opens the
    // field.
    if (_isOnShow) _typingField->open();
}

void QuestionScreen::setOnShow(bool isOnShow) {
    _isOnShow = isOnShow;
    if (_typingField) isOnShow ? _typingField->open() : _typingField->close();
}

void QuestionScreen::play() {
    if (!_stemSound) return;
    stopSound();
    _stemSound->play();
}

// A drawing gives way to the option. The view in the gap is made once for a question and then
// reused: later choices only change its component, and touching the same option again does not
// even do that.
void QuestionScreen::choose(const QuestionComponentVO::Ptr& option) {
    takeAway(_framedDrawing);
    if (!_selectedOption) {
        _selectedOption = makeComponent<OptionView>("OptionView");
        _selectedOption->mIsMin = true;
        putIntoGap(_selectedOption);
    }
    if (_selectedOption->componentVO() != option) _selectedOption->setComponentVO(option);
    _selectedOption->setVisible(true);
}

void QuestionScreen::setDrawAnswer(const QImage& drawing) {
    takeAway(_framedDrawing);
    if (_selectedOption) _selectedOption->setVisible(false);
    const rt::Image::Ptr image = imageOf(drawing, DRAWING_IN_FRAME.width());
    image->setPosition(DRAWING_IN_FRAME.topLeft());
    _framedDrawing = std::make_shared<rt::Sprite>();
    _framedDrawing->setName("drawing");
    _framedDrawing->addChild(
        mViewAssetsBundlePlugin->createComponentItemByName("QuestionScreen", "imgBG"));
    _framedDrawing->addChild(image);
    putIntoGap(_framedDrawing);
}

// Scales the answer to the gap's width plus 3: for a gap of 97 and an answer 200 wide the factor
// is 0.5. An object passes through here once, when it is new, so the factor never builds on an
// earlier fitting.
void QuestionScreen::putIntoGap(const rt::DisplayObject::Ptr& answer) {
    answer->setScale((_gapLine->width() + ANSWER_BEYOND_GAP) / answer->width());
    answer->setPosition(_gapLine->x(), _panel.center().y() - answer->height() / 2);
    addChild(answer);
    _gapLine->setVisible(false);
    setEnabled("btnOK", true);
}

void QuestionScreen::confirm() {
    if (_typingField) {
        _typingField->close();
        // Must come before showMask, which slips the mask in beneath the topmost child, here the
        // typed word.
        addTypedWord();
    }
    _optionContainer->setVisible(false);
    getItem("btnOK")->setVisible(false);
    showMask();
    stopSound();
    dispatchEventWith(NEXT_STEP, false, answer());
}

rt::Value QuestionScreen::answer() const {
    if (_typingField) return Parcel<Answer>::of(_typingField->input());
    // The drawing is tested first, since a hidden option may still exist beside it. Without a
    // drawing an option must have been chosen, which holds because btnOK stays disabled until
    // something is in the gap.
    return _framedDrawing ? rt::Value() : Parcel<Answer>::of(_selectedOption->componentVO());
}

void QuestionScreen::addTypedWord() {
    const std::optional<QRectF> bounds = _typingField->inputBounds();
    if (!bounds) return;
    const auto word = std::make_shared<plumo::SUSTextField>(
        bounds->width(), bounds->height() + ROOM_BELOW_TYPED_WORD, _typingField->input(),
        RebusStyleFactory().defaultMonospacedFont, FONT_SIZE);
    word->setWordWrap(false);
    word->setHAlign("left");
    word->setVAlign("top");
    _typedWord = std::make_shared<rt::Sprite>();
    _typedWord->addChild(std::make_shared<rt::Quad>(word->textBounds().right(), bounds->height()));
    _typedWord->addChild(word);
    _typedWord->setPosition(_typingField->x() + bounds->x(), _typingField->y() + bounds->y());
    addChild(_typedWord);
}

/// What stays above it is not dimmed: the answer, and the first time the child below that.
void QuestionScreen::showMask() {
    spreadOverScreen(*_mask);
    _mask->setVisible(true);
    // With ten children the index is 8: a new mask then has two children above it, a mask already
    // among the ten has one.
    addChildAt(_mask, numChildren() - 2);
}

void QuestionScreen::dispose() {
    clear();
    RebusView::dispose();
}

}  // namespace orvel::rebus
