/*
 * Rubs the letter views of a page with the finger until show_correct is heard, then taps them and
 * the sound, and waits to hear the question's own sound.
 */
#include "orvel/sceneBehaviors/sayTheWord/uiComponents/STWLetterView.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using scripted::Thing;

/// To and fro, from the top down.
void rub(const Reading& page, const rt::DisplayObject::Ptr& part, int strokes) {
    const QRectF area = page.pupil.areaOf(part).adjusted(8, 12, -8, 0);
    page.pupil.press(area.topLeft());
    // Odd strokes end at the right edge and even ones at the left, each 5 lower than the last: 2
    // strokes end at the left, 10 below the start.
    for (int stroke = 1; stroke <= strokes; ++stroke)
        page.pupil.moveTo({stroke % 2 ? area.right() : area.left(), area.top() + 5 * stroke}, 60);
    page.pupil.lift();
}

void play(const Reading& page) {
    const auto parts = page.pupil.all(Thing::of<orvel::sayTheWord::STWLetterView>());
    page.pupil.waitToTouch(parts.at(0));
    // Two strokes are for the picture; the loop below rubs this part again with the others.
    rub(page, parts[0], 2);
    page.look("rubbed");
    for (const auto& part : parts)
        rub(page, part, 8);
    page.waitToHear("show_correct");
    page.feedback();
    for (const auto& part : parts)
        page.pupil.tap(part);
    page.pupil.tap(Thing::of<orvel::SoundView>());
    page.waitToHear(page.exercise().questions[0]->questionStem->soundPath);
    page.feedback("finished");
}

const Playing sayTheWord({"KJ_QAP_SW_v2"}, play, {.canBeWrong = false});

}  // namespace
}  // namespace ways
