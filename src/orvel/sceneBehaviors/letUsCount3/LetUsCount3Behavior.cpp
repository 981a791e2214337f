/*
 * Leads through the questions of an exercise, one sum at a time. A right card shows the pen, then
 * raises the palette, reveals the result and opens the picture; a palette click fills the pen, and
 * a tap on a part reaches colour(). From there the verdict sound, the answer sound and
 * goToNextQuestion() follow one another. The palette moves down, and the end of that movement
 * loads the next question. After the last one the picture takes the whole page and the reward is
 * shown.
 */
#include "orvel/sceneBehaviors/letUsCount3/LetUsCount3Behavior.h"

#include "orvel/sceneBehaviors/common/utils/Following.h"
#include "orvel/views/SceneCommonUIConst.h"

namespace orvel::letUsCount3 {
namespace {

constexpr QPointF PEN_TIP{5, 25};

}  // namespace

ComponentBuilderMap LetUsCount3Behavior::getComponentBuilderMap() {
    using plumo::Factory;
    return {{"AdditionAndSubtractionUI", Factory::builderOf<AdditionAndSubtractionView>()},
            {"EquationUI", Factory::builderOf<EquationView>()},
            {"OptionUI", Factory::builderOf<OptionView>()},
            {"PaletteContainerUI", Factory::builderOf<PaletteContainerView>()},
            {"PaletteUI_1", Factory::builderOf<PaletteView>()},
            {"PaletteUI_2", Factory::builderOf<PaletteView>()},
            {"PaletteUI_3", Factory::builderOf<PaletteView>()},
            {"PenUI", Factory::builderOf<PenView>()}};
}

void LetUsCount3Behavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    _sum = adopted(mModuleView->getItem<AdditionAndSubtractionView>("AdditionAndSubtractionUI_1"));
    addPicture();
    addCards();

    _palette = adopted(mModuleView->getItem<PaletteContainerView>("PaletteContainerUI_1"));
    _palette->on(PaletteView::CLICKED, _life,
                 [this](rt::Event& event) { dipPen(quint32(event.data.toNumber())); });
    _palette->on(PaletteContainerView::MOVE_DOWN_COMPLETE, _life, [this] {
        changeToQuestionAtIndex(_index + 1);
        playQuestionSound();
    });
    addResetButton([this] {
        reset();
        playEffect(Effect::RESET);
        playQuestionSound();
    });
    _pen = adopted(mModuleView->getItem<PenView>("PenUI_1"));
    // Added after the picture and the cards, so that the pen lies above them.
    mModuleView->addChild(_pen);
}

void LetUsCount3Behavior::addPicture() {
    _picture = makeView<CountDrawView>();
    // _index is still 0 here, and later questions do not set a picture: the first question's
    // serves all the sums.
    _picture->setImagePath(question().questionStem->imagePath);
    _picture->setMode(CountDrawView::MODE_1);
    _picture->on(CountDrawView::COLORED, _life,
                 [this](rt::Event& event) { colour(*event.data.as<rt::Image>()); });
    mModuleView->addChild(_picture);
}

void LetUsCount3Behavior::addCards() {
    _cards = makeView<OptionsContainerView>();
    _cards->on(OptionsContainerView::WRONG_ANSWER_CHOSEN, _life, [this] { oneSound().stop(); });
    _cards->on(OptionsContainerView::RIGHT_ANSWER_CHOSEN, _life, [this] {
        addPenUpdate();
        oneSound().stop();
    });
    _cards->on(OptionsContainerView::AFTER_RIGHT_ANSWER_CHOSEN, _life, [this] {
        _palette->moveUp();
        _sum->showAnswer();
        _picture->enableColor();
    });
    mModuleView->addChild(_cards);
}

void LetUsCount3Behavior::onEnter() {
    PageBehavior::onEnter();
    // The question is set up before the transition ends, but its sound waits for
    // onEnterTransitionDidFinish().
    changeToQuestionAtIndex(0);
}

void LetUsCount3Behavior::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    playQuestionSound();
}

void LetUsCount3Behavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _picture->reset();
    changeToQuestionAtIndex(0);
}

void LetUsCount3Behavior::changeToQuestionAtIndex(size_t index) {
    // Set first, because question() reads it in the lines below.
    _index = index;
    removePenUpdate();
    const Sum sum = Sum::of(question().questionStem->text);
    _sum->setEquation(sum);
    _cards->setComponentVOs(question().questionComponents);
    _palette->setColors(sum.colorNames);
    _picture->disableColor();
}

void LetUsCount3Behavior::playQuestionSound() {
    oneSound().play(soundOf(question().questionStem->soundPath));
}

void LetUsCount3Behavior::playAnswerSound() {
    const auto& cards = question().questionComponents;
    const auto key = std::ranges::find_if(cards, &QuestionComponentVO::isKey);
    oneSound().play(key == cards.end() ? nullptr : soundOf((*key)->soundPath),
                    [this] { goToNextQuestion(); });
}

void LetUsCount3Behavior::goToNextQuestion() {
    // With three questions _index 2 is the last, since 2 + 1 is not below 3.
    if (_index + 1 < exercise().questions.size()) return _palette->moveDown();
    _picture->setMode(CountDrawView::MODE_2);
    removePenUpdate();
    reward().show(*mModuleView, Reward::Ends::WithSound);
}

void LetUsCount3Behavior::addPenUpdate() {
    _pen->show();
    followTouches(*_pen, _following, [this](const rt::Touch& touch) {
        // A touch at (300, 200) puts the pen at (295, 175), so that its tip and not its corner
        // meets the touch.
        const QPointF place = touch.location(*_pen->parent()) - PEN_TIP;
        _pen->setPosition(place);
    });
}

void LetUsCount3Behavior::removePenUpdate() {
    // Restarting the lifetime ends the following that addPenUpdate() tied to it.
    _following.restart();
    _pen->hide();
}

void LetUsCount3Behavior::dipPen(quint32 color) {
    // A full pen is emptied whatever colour was clicked, so changing colours takes a second click.
    if (!_pen->isEmpty()) return _pen->showEmpty();
    _pen->setColor(color);
    _pen->showWithColor();
}

void LetUsCount3Behavior::colour(rt::Image& fill) {
    // A part takes paint once and then refuses more until the picture is reset.
    if (_pen->isEmpty() || fill.color() != CountDrawViewPlayer::UNCOLORED) return;
    fill.setColor(_pen->color());
    _pen->showEmpty();
    // One part per sum: the picture stays closed until the next right answer opens it.
    _picture->disableColor();
    steps()
        .hear(Effect::CORRECT, PageSteps::WhenCut::GoOn)
        .then([this] { playAnswerSound(); })
        .run();
}

}  // namespace orvel::letUsCount3
