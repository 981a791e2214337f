/*
 * Drags each picture to a slot in the order of the questions, submits, and then either hears the
 * end or asks for the right answer. Pictures are found by the question they hold, not by where
 * they lie.
 */
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/OptionView.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/RightAnswerView.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using namespace orvel::listenAndDrag;

Thing pictureOf(const orvel::QuestionVO::Ptr& question) {
    return Thing::of<OptionView>().where(
        "of " + question->questionStem->imagePath, [question](const rt::DisplayObject& picture) {
            return static_cast<const OptionView&>(picture).data == question;
        });
}

/// To be wrong she mixes up the first two.
void arrange(const Reading& page) {
    // This is a copy, so swapping leaves the exercise itself in its order.
    auto order = page.exercise().questions;
    if (!page.isRight) std::swap(order[0], order[1]);
    const auto slots = page.pupil.all("SkeletonItemContainer");
    // The first picture is moved by hand rather than with bring, so the page can be looked at
    // while it is held.
    page.pupil.press(pictureOf(order[0]));
    // Targets are in the second half of the list: with four questions, picture 0 goes to slot 4.
    page.pupil.moveTo(page.pupil.areaOf(slots[order.size()]).translated(30, 50));
    if (page.isRight) page.look("dragging");
    page.pupil.lift();
    for (size_t i = 1; i < order.size(); ++i)
        page.pupil.bring(pictureOf(order[i]), slots[order.size() + i]);
}

void sortPictures(const Reading& page) {
    page.pupil.tap("bg_btn");
    arrange(page);
    page.pupil.tap("submit_btn");
    page.feedback();
    if (page.isRight) {
        page.waitToHear("finished");
        page.pupil.tap(pictureOf(page.exercise().questions[0]));
    } else {
        page.pupil.tap("show_answer_btn");
        page.pupil.waitFor(Thing::of<RightAnswerView>());
    }
    page.look("finished");
}

const Playing listenAndDrag({"KJ_AP_LD_v2", "KJ_AP_LN_v2"}, sortPictures);

}  // namespace
}  // namespace ways
