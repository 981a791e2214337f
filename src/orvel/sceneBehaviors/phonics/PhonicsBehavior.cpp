/*
 * Sets out the word cards of all questions on one page, with a title over each group whose stem
 * has a text. The stems and pictures first decide the state of the cards, the state decides plate
 * and font size, and the layout follows from the number and size of the cards. Cards and titles
 * both pass through addItem, which places them and sees to it that a new sound stops that of the
 * item played before.
 */
#include "orvel/sceneBehaviors/phonics/PhonicsBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/phonics/uiComponents/TitleView.h"
#include "plumo/UIHelper.h"
#include "runtime/text/NativeText.h"
#include "text/model/FontFit.h"

namespace orvel::phonics {

namespace {

using plumo::UIHelper;

constexpr double OPTION_Y = 378;
constexpr double TITLE_Y = 203;
constexpr int DEFAULT_SMALL_FONT_SIZE = 45;
constexpr int DEFAULT_LARGE_FONT_SIZE = 55;
// What a word leaves free of its plate, and a title of its box.
constexpr double WORD_MARGINS = 60;
constexpr double TITLE_MARGINS = 5;

}  // namespace

ComponentBuilderMap PhonicsBehavior::getComponentBuilderMap() {
    return {{"OptionView", CustomPlumoViewFactory<OptionView>(mEntity)}};
}

void PhonicsBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    Components components;
    for (const QuestionVO::Ptr& question : exercise().questions)
        std::ranges::copy(question->questionComponents, std::back_inserter(components));
    const OptionView::State state = stateFor(components);
    const int size = wordSize(components, state);

    // This card only gives its size to the layout and is disposed of without joining the page.
    const OptionView::Ptr sample = makeCard();
    const PhonicsLayout layout =
        layoutFor(int(components.size()), state, {sample->width(), sample->height()});
    sample->dispose();
    for (size_t i = 0; i < components.size(); ++i) {
        const OptionView::Ptr card = makeCard();
        card->componentVO = components[i];
        card->uiState = state;
        card->fontSize = size;
        addItem(adopted(card), layout.cards[i]);
    }
    addTitles(layout);
}

OptionView::Ptr PhonicsBehavior::makeCard() const {
    return mViewAssetsBundlePlugin->createComponentByName<OptionView>("OptionView");
}

QStringList PhonicsBehavior::stemTexts() const {
    QStringList texts;
    for (const QuestionVO::Ptr& question : exercise().questions)
        texts << question->questionStem->text;
    return texts;
}

OptionView::State PhonicsBehavior::stateFor(const Components& components) const {
    // True unless there is exactly one question and its text is empty. Two questions without texts
    // still count as the default state, since their list holds two empty strings.
    if (stemTexts() != QStringList{""}) return OptionView::STATE_DEFAULT;
    const auto hasImage = [](const auto& component) { return !component->imagePath.isEmpty(); };
    return std::ranges::any_of(components, hasImage) ? OptionView::STATE_WITHOUT_QUESTION
                                                     : OptionView::STATE_WITHOUT_QUESTION_AND_IMG;
}

// Finds one size, at most the given one, at which all the texts fit the width. They are joined as
// lines of a single text without wrapping, so its width is that of the widest line and one
// measurement per size is enough.
int PhonicsBehavior::calMinFontSize(const QStringList& texts, int size, double width,
                                    bool isBold) const {
    rt::NativeText ruler;
    ruler.wordWrap = false;
    ruler.setText(texts.join('\n'));
    rt::TextFormat format;
    format.font = mAppConfigPlugin->sceneDefaultFontName;
    format.bold = isBold;
    return text::shrinkFontUntil(size, [&](int tried) {
        format.size = tried;
        ruler.setDefaultFormat(format);
        return ruler.textWidth() <= width;
    });
}

int PhonicsBehavior::wordSize(const Components& components, OptionView::State state) const {
    QStringList words;
    // Measures the letters of the parsed word and not the raw text of the component.
    for (const auto& component : components)
        words << PhonicsWord(component->text).letters;
    const bool isLarge = state == OptionView::STATE_WITHOUT_QUESTION_AND_IMG;
    // A plate 240 wide leaves 180 for the word. The measurement is made in bold, which runs wider
    // than the plain font of the titles.
    return calMinFontSize(words, isLarge ? DEFAULT_LARGE_FONT_SIZE : DEFAULT_SMALL_FONT_SIZE,
                          OptionView::plateOf(state).width() - WORD_MARGINS, true);
}

PhonicsLayout PhonicsBehavior::layoutFor(int count, OptionView::State state, QSizeF card) const {
    if (state != OptionView::STATE_DEFAULT)
        return PhonicsLayout::withoutQuestion(count, card,
                                              state == OptionView::STATE_WITHOUT_QUESTION);
    std::vector<int> counts;
    for (const QuestionVO::Ptr& question : exercise().questions)
        counts.push_back(int(question->questionComponents.size()));
    // If no stem has a text, the room for titles is not needed and the cards stand in the middle:
    // on a page 700 high, cards of 200 start at 250.
    const bool hasTitles = !stemTexts().join("").isEmpty();
    return PhonicsLayout::withQuestions(
        counts, hasTitles ? OPTION_Y : (PhonicsLayout::PAGE.height() - card.height()) / 2);
}

void PhonicsBehavior::addTitles(const PhonicsLayout& layout) {
    // All titles share one size, set by the widest of them.
    const int size = calMinFontSize(stemTexts(), DEFAULT_LARGE_FONT_SIZE,
                                    TitleView::TEXT_WIDTH - TITLE_MARGINS, false);
    for (size_t i = 0; const auto [x, width] : layout.questions) {
        // The index moves on before an empty stem is skipped, so stems and layout groups stay in
        // step.
        const QuestionStemVO::Ptr& stem = exercise().questions[i++]->questionStem;
        if (stem->text.isEmpty()) continue;
        const auto title = makeView<TitleView>(stem, size);
        // Centres the title over its group: a title 300 wide over a group at x 100 with width 400
        // starts at 150.
        addItem(title, {x + UIHelper::half(width - title->width()), TITLE_Y});
    }
}

void PhonicsBehavior::addItem(const std::shared_ptr<Item>& item, QPointF place) {
    item->setPosition(place);
    // The inner `item` is a plain pointer. A shared one would keep the item alive through its own
    // listener.
    item->on(Item::ITEM_SOUND_PLAY, _life, [this, item = item.get()] {
        // An item that plays again is not stopped here, as that would cut off the sound it has
        // just announced.
        if (mCurrentItem && mCurrentItem.get() != item) mCurrentItem->stopSound();
        mCurrentItem = rt::shared(item);
    });
    mModuleView->addChild(item);
}

void PhonicsBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    // The cards and titles stay as they are; only the sound of the last item played has to end.
    if (mCurrentItem) mCurrentItem->stopSound();
}

}  // namespace orvel::phonics
