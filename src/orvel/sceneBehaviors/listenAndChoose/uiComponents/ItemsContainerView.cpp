/*
 * Runs one step of a question, from the shuffled options to the single right one that remains. A
 * right pick goes straight to the ending, while a wrong one leaves the step open until the tries
 * are spent, and then the key is shown. Both ways meet in keepOnly, which fades the others and
 * hands the key to nextStep of the subclass.
 */
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/ItemsContainerView.h"

#include "runtime/base/Random.h"

namespace orvel::listenAndChoose {
namespace {

constexpr double FADE_SECONDS = 1;

}  // namespace

ItemsContainerView::ItemsContainerView(const Options& options)
    : mComponentVOs(rt::shuffled(options)), _tries(options.size()) {}

void ItemsContainerView::onInit() {
    PageView::onInit();
    for (const QuestionComponentVO::Ptr& option : mComponentVOs) {
        const ItemView::Ptr item = makeItem(option, mItems.size());
        // The item is captured as a plain pointer, since a shared one kept in its own callback
        // would keep it alive for ever.
        item->onChosen = [this, item = item.get()] { checkAnswer(rt::shared(item)); };
        addChild(item);
        mItems.push_back(item);
    }
}

void ItemsContainerView::checkAnswer(const ItemView::Ptr& item) {
    if (_state != State::Open) return;
    oneSound().stop();
    const Tries::Verdict verdict = _tries.judge(item->isKey);
    if (verdict == Tries::Verdict::Right) {
        item->showAsKey();
        item->play();
        playEffect(Effect::CORRECT);
        return keepOnly(item);
    }
    item->showError();
    if (verdict == Tries::Verdict::Spent) {
        // Set before the sound, so that no further pick is judged while it plays.
        _state = State::Spent;
        setTouchable(false);
    }
    steps().hear(Effect::WRONG).then([this] { afterWrong(); }).run();
}

/// She may have picked again meanwhile.
void ItemsContainerView::afterWrong() {
    // The state is read now, not when the pick was made. If a right pick came during the sound, it
    // is Ending and neither line acts.
    if (_state == State::Open) playEffect(Effect::TRY_AGAIN);
    if (_state == State::Spent) showKeys();
}

void ItemsContainerView::showKeys() {
    for (const ItemView::Ptr& item : mItems) {
        if (!item->isKey) continue;
        item->showAsKey();
        // With several keys each is marked, but only the first starts the ending and stays; the
        // others fade with the rest.
        if (_state != State::Ending) keepOnly(item);
    }
}

void ItemsContainerView::keepOnly(const ItemView::Ptr& key) {
    _state = State::Ending;
    setTouchable(false);
    PageSteps ending = steps();
    for (const ItemView::Ptr& item : mItems) {
        if (item == key) continue;
        item->setTouchable(false);
        ending.startTween(item, FADE_SECONDS, {{"alpha", 0}}, EASING);
    }
    // The fades run side by side, so one wait of their length covers them all.
    ending.wait(FADE_SECONDS).play(Effect::SHOW_CORRECT).then([this, key] { nextStep(key); }).run();
}

}  // namespace orvel::listenAndChoose
