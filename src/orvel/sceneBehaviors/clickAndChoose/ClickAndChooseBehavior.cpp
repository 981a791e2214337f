/*
 * Builds a column of numbered sentences and lays a choice box over the gap of those that have
 * options. onReady() adds the sentences hidden; the last text view to become ready sets off
 * showSentences(), which adds labels and boxes. After that, an opened list leads to onListShown(),
 * a finished render to layout(), and a tap on a text to its stem's sound. Callbacks and boxes
 * refer to mSentences by index, so its order must not change once it is filled.
 */
#include "orvel/sceneBehaviors/clickAndChoose/ClickAndChooseBehavior.h"

#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseParser.h"
#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseStyleFactory.h"
#include "orvel/sceneBehaviors/common/utils/BracketedText.h"
#include "runtime/display/HandCursor.h"

namespace orvel::clickAndChoose {

namespace {

using text::GTextFieldRender;

constexpr QPointF TEXT_PLACE{55, 5};
constexpr double SENTENCE_GAP = 40;
constexpr QSizeF LABEL{60, 51};
constexpr double LABEL_FONT_SIZE = 45;
constexpr double LABEL_PADDING = 4;
constexpr double SCROLL_SECONDS = 0.2;
const QString GAP = "___";

}  // namespace

ComponentBuilderMap ClickAndChooseBehavior::getComponentBuilderMap() {
    return {{"block", CustomPlumoViewFactory<ClickBlockContainer>(mEntity)}};
}

Options ClickAndChooseBehavior::optionsOf(const QuestionVO& question) const {
    const auto key = std::make_shared<QuestionComponentVO>();
    key->id = 1;
    key->isKey = true;
    key->text = BracketedText(question.questionStem->text).firstGroup();
    // A copy, so the key is not added to the question's own list. Key K with components A and B
    // gives K, A, B.
    Options options = question.questionComponents;
    // Without a bracketed word, or without a first component that has text, the sentence is only
    // shown.
    if (key->text.isEmpty() || options.empty() || options.front()->text.isEmpty()) return {};
    options.insert(options.begin(), key);
    return options;
}

QString ClickAndChooseBehavior::withoutGaps(QString markup) {
    // Character references look the same on screen, but the parser doesn't take them for a gap.
    return markup.replace(GAP, "&#95;&#95;&#95;");
}

/// Further bracketed words stand as they are, since only one gap gets a box.
QString ClickAndChooseBehavior::markupOf(const QuestionVO& question, bool hasGap) const {
    const BracketedText stem(question.questionStem->text);
    if (!hasGap) return withoutGaps(stem.plain());
    // There is a first group here, since hasGap is set only if optionsOf() found a bracketed word.
    // Its begin and end are used as positions in plain(), not in the raw stem.
    const BracketedText::Group& key = stem.groups().front();
    const QString rest = stem.plain().mid(key.end);
    // The list hangs under the character that follows the gap.
    return withoutGaps(stem.plain().left(key.begin)) + GAP +
           (rest.isEmpty() ? "<br/>" : withoutGaps(rest));
}

text::IStyleFactory ClickAndChooseBehavior::styleFactory() const {
    return ClickAndChooseStyleFactory();
}

void ClickAndChooseBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    addResetButton();
    mQuestionContainer = mModuleView->getItem<plumo::SUFScrollContainer>("questionContainer");
    mQuestionContainer->horizontalPolicy = rt::Scroller::Policy::Off;
    // Listens on the column, as the boxes are made only later.
    mQuestionContainer->on(ClickBlockContainer::SHOW_LIST, _life,
                           [this](rt::Event& event) { onListShown(senderOf(event)); });
    for (const QuestionVO::Ptr& question : exercise().questions)
        addSentence(question);
}

int ClickAndChooseBehavior::startNumber() const {
    const double number = pageOptions()["start_num"].toNumber();
    // 2.9 gives 2; zero, a negative number or NaN gives 1. The upper limit leaves room to add a
    // sentence's index without overflow.
    return number >= 1 && number < INT_MAX / 2 ? int(number) : 1;
}

/// It stays hidden until all are ready.
void ClickAndChooseBehavior::addSentence(const QuestionVO::Ptr& question) {
    // The callbacks below keep this index rather than the reference, because adding the next
    // sentence may move the elements.
    const size_t index = mSentences.size();
    Sentence& sentence = mSentences.emplace_back();
    sentence.question = question;
    sentence.options = optionsOf(*question);

    ClickAndChooseParser parser;
    parser.parse(markupOf(*question, !sentence.options.empty()), styleFactory());
    const auto view = sentence.textView = std::make_shared<GTextFieldRender>();
    sentence.render = view->init<ClickAndChooseRender>(
        std::make_shared<text::BlockManager>(parser.blocks()), parser.styleFactory(), TEXT_WIDTH);
    view->setPosition(TEXT_PLACE);
    view->on(GTextFieldRender::EVENT_READY, _life, [this] {
        if (++_readyCount == mSentences.size()) showSentences();
    });
    view->on(GTextFieldRender::EVENT_RENDER_COMPLETE, _life, [this] { layout(); });
    view->on(GTextFieldRender::EVENT_CLICK_LINK, _life, [this, index] {
        const SoundObject::Ptr sound = stemSoundOf(mSentences[index]);
        if (sound && maySound(mSentences[index])) oneSound().toggle(sound);
    });
    // The same test as for a tap, so the hand appears only where a tap would work the sound.
    rt::useHandCursor(*view, _life, [this, index] {
        return stemSoundOf(mSentences[index]) && maySound(mSentences[index]);
    });

    sentence.group = std::make_shared<rt::Sprite>();
    sentence.group->setVisible(false);
    sentence.group->addChild(view);
    mQuestionContainer->addChild(sentence.group);
}

void ClickAndChooseBehavior::showSentences() {
    for (int index = 0; Sentence & sentence : mSentences) {
        sentence.label = makeText(LABEL.width(), LABEL.height(),
                                  QString::number(startNumber() + index), LABEL_FONT_SIZE);
        // Cut to the height of its text, so that layout() can centre it on the sentence.
        sentence.label->setHeight(sentence.label->textBounds().height() + LABEL_PADDING);
        mQuestionContainer->addChild(sentence.label);
        sentence.group->setVisible(true);
        addBox(sentence, index++);
    }
    layout();
}

void ClickAndChooseBehavior::addBox(Sentence& sentence, int index) {
    const auto gaps = sentence.render->blockManager()->getBlocksByType<ClickAndChooseBlock>();
    // The box then stays null, so whoever uses it has to check.
    if (sentence.options.empty() || gaps.empty()) return;
    sentence.box = makeComponent<ClickBlockContainer>("block");
    // The place in mSentences, by which senderOf() finds the sentence again. It is not the number
    // shown: with a start of 5, index 0 is labelled 5.
    sentence.box->questionIndex = index;
    sentence.box->initialize(gaps.front(), *sentence.textView, sentence.options);
}

void ClickAndChooseBehavior::layout() {
    using BarMode = rt::Scroller::BarMode;
    double top = TEXT_PLACE.y();
    for (const Sentence& sentence : mSentences) {
        const double height = sentence.group->height();
        // The text sits 5 down inside its group, so the group starts 5 higher. With a first height
        // of 50, top goes from 5 to 5 + 50 + 40 = 95 and the second group starts at 90.
        sentence.group->setY(top - TEXT_PLACE.y());
        sentence.label->setY(top + (height - sentence.label->height()) / 2);
        top += height + SENTENCE_GAP;
    }
    // The loop leaves top one gap past the last sentence, and that gap doesn't count.
    const bool fits = top - SENTENCE_GAP < mQuestionContainer->height();
    mQuestionContainer->setBarMode(fits ? BarMode::Float : BarMode::None);
}

void ClickAndChooseBehavior::onListShown(const Sentence& focused) {
    // A box that is not open has nothing to hush, close or scroll to.
    if (!focused.box->isOpen()) return;
    hushFor(focused);
    for (const Sentence& other : mSentences)
        if (other.box && &other != &focused) other.box->close();
    // Comes after the closing, since it measures the groups, and before the scrolling below, which
    // reads their new places.
    layout();

    rt::Scroller& column = *mQuestionContainer;
    const double top = focused.group->y() + TEXT_PLACE.y();
    // With top 350, a height of 200 and a scroll position of 100, the end lies at 450; in a column
    // 400 high that is cut off, so it scrolls to 350.
    const bool isCutOff =
        top + focused.group->height() - column.verticalPosition() > column.height();
    // The first sentence is left where it is.
    if (isCutOff && focused.box->questionIndex > 0)
        column.scrollTo(column.horizontalPosition(), top, SCROLL_SECONDS);
}

// Callers test the result for null before they use it.
SoundObject::Ptr ClickAndChooseBehavior::stemSoundOf(const Sentence& sentence) const {
    return soundOf(sentence.question->questionStem->soundPath);
}

const ClickAndChooseBehavior::Sentence& ClickAndChooseBehavior::senderOf(
    const rt::Event& event) const {
    // Throws if the target is not a box or its index has no sentence, so use it for events of
    // boxes only.
    return mSentences.at(size_t(dynamic_cast<ClickBlockContainer&>(*event.target()).questionIndex));
}

void ClickAndChooseBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    for (const Sentence& sentence : mSentences)
        if (sentence.box) sentence.box->reset();
}

}  // namespace orvel::clickAndChoose
