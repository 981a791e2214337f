/*
 * Adds up to two number cards to the syllable page and judges the pick. A tap marks the card and
 * plays the verdict; after ANSWER_DELAY showAnswer() hides the cards and lets the word grow with
 * its syllables in colour. The base calls initCounting() and syllableSoundsOf() while it gets
 * ready, and onReset() brings the cards back after the base has reset the word.
 */
#include "orvel/sceneBehaviors/listenAndCount/ListenAndCountBehavior.h"

#include <ranges>

namespace orvel::listenAndCount {
namespace {

using Page = ListenAndCountBehavior;

constexpr int CARDS = 2;
constexpr QPointF FIRST_CARD{242, 519};
constexpr double CARD_STEP = 388;
constexpr QPointF CHECKMARK_ON_CARD{80, 85};

}  // namespace

void Page::initCounting(const QuestionVO& question) {
    for (const auto& option : question.questionComponents | std::views::take(CARDS)) {
        const auto card = makeView<ChooseCardView>(option->text);
        const auto checkmark = mSceneHelperPlugin->createSceneCommonComponentItem_checkmark_movie();
        checkmark->setPosition(CHECKMARK_ON_CARD);
        card->setTick(checkmark);
        card->isKey = option->isKey;
        // The card is not in mCards yet, so the first is at 242 and the second at 630.
        card->setPosition(FIRST_CARD.x() + CARD_STEP * double(mCards.size()), FIRST_CARD.y());
        card->onChosen = _life.bind([this, card = card.get()] { checkAnswer(*card); });
        mModuleView->addChild(card);
        mCards.push_back(card);
    }
}

QStringList Page::syllableSoundsOf(const QuestionVO& question) const {
    // The first option that has resources gives the sounds, whether or not it is the key.
    for (const auto& option : question.questionComponents)
        if (option->resources) return option->resources->soundPaths;
    return {};
}

void Page::checkAnswer(ChooseCardView& card) {
    if (!card.visible()) return;
    mWordContainer->reset();
    card.isKey ? card.showRight() : card.showWrong();
    steps()
        .play(card.isKey ? Effect::CORRECT : Effect::WRONG)
        .wait(ANSWER_DELAY)
        .then([this] { showAnswer(); })
        .run();
}

void Page::showAnswer() {
    playEffect(Effect::SHOW_CORRECT);
    for (const ChooseCardView::Ptr& card : mCards)
        card->setVisible(false);
    mWordContainer->bigMode();
}

void Page::onReset(const rt::Value& restoreData) {
    SyllablePage::onReset(restoreData);
    for (const ChooseCardView::Ptr& card : mCards) {
        card->showNormal();
        card->setVisible(true);
    }
}

}  // namespace orvel::listenAndCount
