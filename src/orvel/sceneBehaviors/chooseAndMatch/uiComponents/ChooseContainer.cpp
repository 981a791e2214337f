/*
 * Shows a sentence with a gap and two words above each other at that gap, and takes one choice.
 * The bracketed part of the stem is the right word, and the first question component is the other.
 * Either choice ends alike: after the verdict the wrong word goes, the right one slides to the
 * middle, and the owner is told. The row then stays shut until doReset() mixes the words again.
 */
#include "orvel/sceneBehaviors/chooseAndMatch/uiComponents/ChooseContainer.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/BracketedText.h"
#include "plumo/VantuTextField.h"
#include "runtime/base/Random.h"

#include <QRegularExpression>

namespace orvel::chooseAndMatch {

namespace {

constexpr double LEFT_PADDING = 25;
constexpr QSize SENTENCE{512, 40};
constexpr double FONT_SIZE = 30;
// Must stay longer than any run of spaces in the sentence itself, as addSentence() finds the gap
// again by looking for three or more.
const QString BLANK(42, ' ');
constexpr double VERDICT_SECONDS = 1;
constexpr double SLIDE_SECONDS = 1;

}  // namespace

void ChooseContainer::onInit() {
    PageView::onInit();
    const auto& components = _question->questionComponents;
    _answer = addOption(BracketedText(_question->questionStem->text).firstGroup());
    _distractor = addOption(components.empty() ? QString() : components.front()->text);
    const double x = addSentence();
    _answer->setX(x);
    _distractor->setX(x);
    layoutItem();
}

ChooseItem::Ptr ChooseContainer::addOption(const QString& word) {
    const auto option = makeView<ChooseItem>(word);
    option->onChosen = [this, option = option.get()] { choose(*option); };
    addChild(option);
    return option;
}

double ChooseContainer::addSentence() {
    const BracketedText stem(_question->questionStem->text);
    // Without brackets the options follow the sentence.
    const QString text =
        stem.groups().empty() ? stem.plain() + BLANK : stem.withGroupsReplaced(BLANK);
    const auto field =
        std::make_shared<plumo::VantuTextField>(SENTENCE.width(), SENTENCE.height(), text,
                                                mAppConfigPlugin->sceneDefaultFontName, FONT_SIZE);
    field->setAutoSize("bothDirections");
    field->setHAlign("left");
    // The field is added after the options and so lies over them; it must let their touches
    // through.
    field->setTouchable(false);
    field->setPosition(LEFT_PADDING, (_viewHeight - SENTENCE.height()) / 2);
    addChild(field);
    // When the sentence opens with the gap, the words stand at its left edge and need no
    // measuring.
    if (stem.between().front().isEmpty()) return LEFT_PADDING;

    static const QRegularExpression blanks(R"(\s{3,})");
    const QRegularExpressionMatch run = blanks.match(text);
    const auto blank =
        field->getCharRectangleByIndex(int(run.capturedStart()), int(run.capturedEnd()) - 1, true);
    // Centres an option on the gap; if no rectangle is found, it stands at the left padding.
    return LEFT_PADDING + (blank ? blank->center().x() - ChooseItem::SIZE.width() / 2 : 0);
}

void ChooseContainer::layoutItem() {
    const double height = _answer->height();
    // The free height is split into three equal gaps. With a view of 110 and options of 40, each
    // gap is 10 and the options lie at 10 and 60.
    const double free = (_viewHeight - 2 * height) / 3;
    for (int slot = 0; const auto& option : rt::shuffled(std::array{_answer, _distractor})) {
        option->setY(height * slot + free * (slot + 1));
        ++slot;
    }
}

void ChooseContainer::choose(ChooseItem& option) {
    // A second finger may rest on the other word.
    if (!touchable()) return;
    // Stays shut until doReset(), so onCompleteFunction is called for one choice per round.
    setTouchable(false);
    // Words are compared, not options, so if both read the same, either is right.
    const bool isRight = option.word == _answer->word;
    isRight ? option.showRight() : option.showWrong();
    // Cut to a whole number: 22.5 becomes 22.
    const double middle = int((_viewHeight - _answer->height()) / 2);
    steps()
        .play(isRight ? Effect::CORRECT : Effect::WRONG)
        .wait(VERDICT_SECONDS)
        .play(Effect::SHOW_CORRECT)
        .then([this] {
            // Hidden before the slide, so that the answer does not pass over it.
            _distractor->setVisible(false);
            _answer->showRight();
        })
        .tween(_answer, SLIDE_SECONDS, {{"y", middle}}, "easeInOut")
        .then(onCompleteFunction)
        .run();
}

void ChooseContainer::doReset() {
    // Also takes the answer back from the middle, where the slide left it.
    layoutItem();
    _distractor->setVisible(true);
    _distractor->showNormal();
    _answer->showNormal();
    setTouchable(true);
}

}  // namespace orvel::chooseAndMatch
