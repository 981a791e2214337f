/*
 * Lets the pupil toggle options freely and judges the whole set at once. Each tap flips one option
 * and works out anew whether there is an answer to check. The verdict then compares every option's
 * selection with its key, so a missed key counts as much as a wrong selection.
 */
#include "praxo/multiChoice/MultiChoiceMultiWordController.h"

#include "learning/answers/ChoiceAnswers.h"
#include "runtime/display/LastTap.h"

namespace praxo::multiChoice {

namespace {

bool isMistaken(const OptionItem::Ptr& option) {
    return option->isSeleted != option->isKey();
}

}  // namespace

void MultiChoiceMultiWordController::itemClickHandler(OptionItem& option) {
    option.isSeleted = !option.isSeleted;
    option.showSelection();
    rt::LastTap::current().changeMeaning();
    // Unselecting the last selected option makes the answer incomplete again.
    setAnswerComplete(std::ranges::any_of(_items, &OptionItem::isSeleted));
}

void MultiChoiceMultiWordController::onLeaving() {
    list()->scrollContainer().scrollToTop();
    MultiChoiceWordController::onLeaving();
}

bool MultiChoiceMultiWordController::isRight() {
    return std::ranges::none_of(_items, isMistaken);
}

void MultiChoiceMultiWordController::showVerdict(Verdict verdict) {
    list()->scrollContainer().scrollToTop();
    // Another try follows, so neither the mistakes nor the keys may show yet.
    if (verdict == Verdict::TryAgain) return;
    // True marks an option selected by mistake, false a key that was missed.
    for (const auto& option : _items)
        if (isMistaken(option)) option->showError(option->isSeleted);
    showKeys(verdict);
}

void MultiChoiceMultiWordController::resetAnswer() {
    for (const auto& option : _items)
        option->clearContent();
    setAnswerComplete(false);
}

BaseAnswer::Ptr MultiChoiceMultiWordController::createNewRecord() {
    return std::make_shared<learning::MSA_IAQ_PLCAnswer>();
}

}  // namespace praxo::multiChoice
