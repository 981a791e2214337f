/*
 * Answers each sum with a card, then takes a colour from a palette and taps the balloon of the
 * same number. A wrong run taps a wrong card first but still finishes with the right one, since
 * the palette is used only after that.
 */
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/OptionView.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/PaletteView.h"
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

using namespace orvel::letUsCount3;

Thing card(bool isKey) {
    return Thing::of<OptionView>().where(
        isKey ? "that is right" : "that is wrong", [isKey](const rt::DisplayObject& card) {
            return static_cast<const OptionView&>(card).isKey == isKey;
        });
}

void doSums(const Reading& page) {
    Pupil& pupil = page.pupil;
    for (const auto& question : page.exercise().questions) {
        const QString number = QString::number(question->index + 1);
        // The cards of the next sum may not be there yet, and the wrong card is tapped without a
        // wait for it here.
        pupil.waitFor(card(true));
        if (!page.isRight) {
            pupil.tap(card(false));
            page.feedback("feedback" + number);
        }
        pupil.tap(card(true));
        pupil.waitToTouch(Thing::of<PaletteView>());
        // Palettes are picked by position from 0, balloons by name from 1.
        pupil.tap(pupil.all(Thing::of<PaletteView>()).at(size_t(question->index)));
        if (page.isRight) page.look("palette" + number);
        pupil.tap("balloon" + number);
        page.waitToHear("correct");
        if (page.isRight && question->index == 0) page.feedback();
    }
    pupil.waitFor("reward_*");
    pupil.waitUntilGone("reward_*");
    page.look("finished");
}

const Playing sums({"KJT_AP_COUNT3_v2"}, doSums);

}  // namespace

}  // namespace ways
