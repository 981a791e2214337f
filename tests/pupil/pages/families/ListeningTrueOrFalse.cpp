/*
 * Listens to each card and ticks an option on it, taking the feedback at the second card.
 */
#include "orvel/sceneBehaviors/listeningTrueOrFalse/uiComponents/LTFOptionView.h"
#include "pupil/pages/Options.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

void judgeAll(const Reading& page) {
    const auto cards = page.pupil.all(Thing::of<orvel::listeningTrueOrFalse::LTFOptionView>());
    for (const rt::DisplayObject::Ptr& card : cards) {
        page.pupil.tap(speakerOf(card));
        page.pupil.tap(openOption(page.isRight).in(card));
        if (card == cards[1]) page.feedback();
    }
    // Even in a wrong run, the page is finished only when no right option is left open.
    page.pupil.waitUntilGone(openOption(true));
    page.look("finished");
}

const Playing trueOrFalse({"KJTF_Q_LTF_v2"}, judgeAll);

}  // namespace
}  // namespace ways
