/*
 * Runs a page with one question: a tick card and a cross card, one of them the key, with a picture
 * and a speaker. onReady() takes the two cards from the built layout, then gives them their keys
 * and adds picture and sound from the question's stem. A chosen card goes to checkAnswer(), which
 * locks both cards, plays the verdict and ends in showCorrectAnswer(), where the key card slides
 * to the middle. onReset() undoes what these two changed, so a new change to a card there needs
 * its counterpart in the reset.
 */
#include "orvel/sceneBehaviors/listenAndChoose2/ListenAndChoose2Behavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/uiComponents/PictureBlock.h"
#include "orvel/sceneBehaviors/common/utils/Keys.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndChoose2 {
namespace {

using Page = ListenAndChoose2Behavior;

constexpr QRectF PICTURE{402, 248, 220, 220};
constexpr QRectF SPEAKER{470, 129.5, 80, 80};
// Where the layout has the cards.
constexpr double LEFT_X = 225;
constexpr double RIGHT_X = 622.5;

constexpr double BOTH_SHOWN_SECONDS = 0.2;
constexpr double SLIDE_SECONDS = 0.5;

}  // namespace

/// The class for each item type that only this layout has.
ComponentBuilderMap Page::getComponentBuilderMap() {
    return {{"OptionItem", CustomPlumoViewFactory<OptionItemView>(mEntity)}};
}

void Page::onReady() {
    PageBehavior::onReady();
    showModuleView();
    _tick = initCard(OptionItemView::TICK);
    _cross = initCard(OptionItemView::CROSS);
    addResetButton();
    // Without a question the cards and the reset button are still there, but no keys, picture or
    // sound are set.
    if (exercise().questions.empty()) return;

    const QuestionVO& question = *exercise().questions.front();
    _tick->isKey = isKeyAt(question, 0);
    _cross->isKey = isKeyAt(question, 1);
    initPicture(*question.questionStem);
    initSoundView(*question.questionStem);
}

OptionItemView::Ptr Page::initCard(const QString& type) {
    // showModuleView() has built it from the layout.
    const auto card = adopted(mModuleView->getItem<OptionItemView>(type + "_item"));
    card->setType(type);
    card->onChosen = _life.bind([this, card = card.get()] { checkAnswer(*card); });
    return card;
}

void Page::initPicture(const QuestionStemVO& stem) {
    const auto picture = makeView<PictureBlock>(stem.imagePath, PICTURE.width(),
                                                OptionBlock::pictureBox(PICTURE.size()));
    picture->setPosition(PICTURE.topLeft());
    mModuleView->addChild(picture);
}

void Page::initSoundView(const QuestionStemVO& stem) {
    const SoundView::Ptr view = makeSoundView();
    view->setPosition(SPEAKER.topLeft());
    view->setWidth(SPEAKER.width());
    view->setHeight(SPEAKER.height());
    mModuleView->addChild(view);
    _speaker.attach(view, {soundOf(stem.soundPath)}, &oneSound());
}

void Page::checkAnswer(OptionItemView& chosen) {
    _speaker.stop();
    // Both are locked before any step runs, so a second tap cannot start a second verdict.
    _tick->setTouchable(false);
    _cross->setTouchable(false);

    PageSteps feedback = steps();
    if (chosen.isKey) {
        chosen.showRight();
        feedback.hear(Effect::CORRECT);
    } else {
        const OptionItemView::Ptr other = &chosen == _tick.get() ? _cross : _tick;
        chosen.showWrong();
        // After a wrong choice the right card lights up too, and both stay in view for a moment
        // before the wrong one goes.
        feedback.hear(Effect::WRONG).then([other] { other->showRight(); }).wait(BOTH_SHOWN_SECONDS);
    }
    feedback.then([this] { showCorrectAnswer(); }).run();
}

void Page::showCorrectAnswer() {
    _tick->setVisible(_tick->isKey);
    _cross->setVisible(_cross->isKey);
    const OptionItemView::Ptr key = _tick->isKey ? _tick : _cross;
    const double middle = plumo::UIHelper::half(mAppConfigPlugin->sceneContentWidth - key->width());
    steps().play(Effect::SHOW_CORRECT).tween(key, SLIDE_SECONDS, {{"x", middle}}).run();
}

/// The base has ended the steps and the sounds; only the looks are left to put back.
void Page::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    // Only the key card has slid, but both go back, so it does not matter which one it was.
    _tick->setX(LEFT_X);
    _tick->reset();
    _cross->setX(RIGHT_X);
    _cross->reset();
}

}  // namespace orvel::listenAndChoose2
