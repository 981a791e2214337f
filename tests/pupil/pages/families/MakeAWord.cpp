/*
 * Shakes coconuts down one at a time and drags each to a word card it completes, until there has
 * been one for every card. A wrong run first drags the second coconut to a card it does not fit,
 * then to the right one. When the tree has gone, a finished card is tapped to show its picture.
 */
#include "orvel/sceneBehaviors/makeAWord/uiComponent/CoconutTree.h"
#include "orvel/sceneBehaviors/makeAWord/uiComponent/WordOptionView.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using namespace orvel::makeAWord;

CoconutContainer::Ptr shakeOneDown(Pupil& pupil) {
    const Thing tree = Thing::of<CoconutTree>();
    pupil.tap(Thing("trunk").in(tree));
    return pupil.waitFor<CoconutContainer>(
        Thing("on the ground", [](const rt::DisplayObject& object) {
            return object.parent() && object.parent()->name() == "KJ_QAP_MW_v2";
        }));
}

Thing cardFor(const CoconutContainer& coconut, bool fits) {
    return Thing::of<WordOptionView>().where(
        "that is open", [text = coconut.wordText(), fits](const rt::DisplayObject& object) {
            const auto& card = static_cast<const WordOptionView&>(object);
            // Completed cards are left out in both cases, so a wrong card is one still waiting for
            // another coconut.
            return !card.isCompleted() && card.checkAnswer(text) == fits;
        });
}

void completeWords(const Reading& page) {
    Pupil& pupil = page.pupil;
    const size_t words = pupil.all(Thing::of<WordOptionView>()).size();
    for (size_t word = 0; word < words; ++word) {
        const CoconutContainer::Ptr coconut = shakeOneDown(pupil);
        if (word == 1 && page.isRight) {
            pupil.waitFor("hand");
            page.look("hint");
        }
        if (word == 1 && !page.isRight) {
            pupil.drag(coconut, cardFor(*coconut, false));
            page.feedback();
        }
        pupil.drag(coconut, cardFor(*coconut, true));
        if (word == 1 && page.isRight) page.feedback();
    }
    pupil.waitUntilGone(Thing::of<CoconutTree>());
    pupil.tap(Thing::of<WordOptionView>());
    pupil.waitUntil("the picture shows",
                    [&] { return pupil.waitFor("skeleton_con")->alpha() > 0.95; });
    pupil.glance("page-KJ_QAP_MW_v2-finished");
    page.waitUntilFree();
}

const Playing makeAWord({"KJ_QAP_MW_v2"}, completeWords);

}  // namespace
}  // namespace ways
