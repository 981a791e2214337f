/*
 * Turns the exercise's questions into word cards and links a list of small cards with one large
 * panel. A tap in the list arrives in choose(), which moves the choice and hands the card to the
 * panel; the mode buttons arrive in changeModeTo(), which tells both views. The two sides share
 * only an index into _cards, so the list must be built from the same vector in the same order.
 */
#include "orvel/sceneBehaviors/letUsLearn/LetUsLearnBehavior.h"

#include "orvel/data/exercise/CourseStyleConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/views/SceneCommonUIConst.h"

namespace orvel::letUsLearn {
namespace {

constexpr std::array MODES{MODE_ALL, MODE_IMAGE, MODE_TEXT};
/// The numbers of the first mode's button, and of its chosen look.
constexpr int FIRST_BUTTON = 1, FIRST_MARK = 4;

}  // namespace

std::vector<CardVO> LetUsLearnBehavior::getCardVOs() const {
    std::vector<CardVO> cards;
    for (const QuestionVO::Ptr& question : exercise().questions) {
        const QuestionStemVO& stem = *question->questionStem;
        const ResourcesVO media = stem.resources.value_or(ResourcesVO());
        cards.push_back({stem.text, media.soundPaths.value(0), media.imagePaths.value(0)});
    }
    // Sorted before the list is built, so that its indices fit _cards. Cards with equal text keep
    // the order of their questions.
    if (pageOptions().isOn("order_type")) std::ranges::stable_sort(cards, {}, &CardVO::text);
    return cards;
}

void LetUsLearnBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    _cards = getCardVOs();
    const bool isForTots = mAppConfigPlugin->sceneThemeName == CourseStyleConst::KJ_TOTS;

    _list = makeView<CardList>();
    _list->build(*mModuleView, _cards, isForTots);
    _list->onChosen = [this](size_t index) { choose(index); };
    mModuleView->addChild(_list);
    _panel = makeView<ShowPanel>();
    _panel->build(mModuleView->getItem<plumo::SUContainer>("showCtn"), isForTots);
    mModuleView->addChild(_panel);

    for (const Mode mode : MODES)
        button(FIRST_BUTTON + mode).on(rt::events::TRIGGERED, _life, [this, mode] {
            changeModeTo(mode);
        });
    markMode(MODE_ALL);
}

void LetUsLearnBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    // Forgets the choice, so that the first tap afterwards shows its card even if it is the same
    // one as before.
    _shown.reset();
    markMode(MODE_ALL);
    _panel->reset();
    _list->reset();
}

rt::DisplayObject& LetUsLearnBehavior::button(int number) const {
    return *mModuleView->getItem<plumo::SUContainer>("btnCtn")->getItem("btn_" +
                                                                        QString::number(number));
}

void LetUsLearnBehavior::choose(size_t index) {
    playEffect(Effect::SELECT);
    // A second tap on the shown card plays the effect but does not turn the panel.
    if (_shown == index) return;
    if (_shown) _list->unchoose(*_shown);
    _shown = index;
    _panel->showCard(_cards[index]);
}

void LetUsLearnBehavior::changeModeTo(Mode mode) {
    markMode(mode);
    // The list shows pictures in MODE_IMAGE and words in the other two modes, so going from
    // MODE_ALL to MODE_TEXT leaves it still. The panel's old mode is needed here, hence the panel
    // changes last.
    if ((mode == MODE_IMAGE) != (_panel->mode() == MODE_IMAGE)) _list->playMoveAnimation();
    _panel->changeModeTo(mode);
}

void LetUsLearnBehavior::markMode(Mode chosen) {
    for (const Mode mode : MODES) {
        // Each mode has two buttons, of which one is visible: MODE_TEXT is 2, so it has btn_3, and
        // btn_6 while it is chosen.
        button(FIRST_BUTTON + mode).setVisible(mode != chosen);
        button(FIRST_MARK + mode).setVisible(mode == chosen);
    }
}

}  // namespace orvel::letUsLearn
