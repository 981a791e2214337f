/*
 * Sets a sentence by turning its wheels, submits it and reads the result. The sentence expected at
 * the end is fixed, so it depends on how far each wheel is turned.
 */
#include "orvel/sceneBehaviors/makeASentence/uiComponent/ComponentListView.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using namespace orvel::makeASentence;

/// She turns each wheel by one row more than the one before, and taps its middle.
void makeSentence(const Reading& page) {
    Pupil& pupil = page.pupil;
    int rows = 0;
    for (const rt::DisplayObject::Ptr& view : pupil.all(Thing::of<ComponentListView>())) {
        const SentenceList::Ptr wheel = static_cast<ComponentListView&>(*view).list();
        // A view without a wheel is passed over and does not raise the row count.
        if (!wheel) continue;
        pupil.tap(view);
        // The wheel opens after the tap, so its middle is known only once it can be touched.
        const QPointF middle = pupil.waitToTouch(wheel);
        pupil.drag(middle, middle + QPointF(0, ++rows * SentenceList::ROW_HEIGHT));
        if (rows == 2) page.look("wheel");
        pupil.tap(middle);
        page.waitUntilFree();
    }
    pupil.tap("submit_btn");
    page.feedback();
    pupil.waitToRead("answer_view", "My little dog can jump all day.");
    page.look("finished");
}

const Playing makeASentence({"KJ_QAP_MAS_v2"}, makeSentence, {.canBeWrong = false});

}  // namespace
}  // namespace ways
