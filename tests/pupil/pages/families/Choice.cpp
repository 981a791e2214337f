/*
 * Enters three ways of playing: deciding statements, popping bubbles, and a page that is only
 * awaited until it is free. The first two judge by the courseware's `isKey` and go against it to
 * be wrong.
 */
#include "orvel/sceneBehaviors/phonicspop/uiComponents/BubbleView.h"
#include "orvel/sceneBehaviors/phonicspop/uiComponents/StoneView.h"
#include "orvel/sceneBehaviors/trueOrFalse/uiComponents/TrueOrFalseItemView.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using orvel::phonicspop::BubbleView;

/// When she is wrong, it is at every other statement.
void decideAll(const Reading& page) {
    const auto rows = page.pupil.all(Thing::of<orvel::trueOrFalse::TrueOrFalseItemView>());
    for (size_t i = 0; i < rows.size(); ++i) {
        const bool isTrue = page.exercise().questions[i]->questionComponents[0]->isKey;
        const bool errs = !page.isRight && i % 2 == 0;
        // A true statement needs T, unless she errs: then `isTrue != errs` is false and she taps
        // F. A false one goes the other way round.
        page.pupil.tap(Thing(isTrue != errs ? "option_T" : "option_F").in(rows[i]));
        page.waitToHear(errs ? "wrong" : "correct");
        if (i == 0) page.feedback();
    }
    page.pupil.waitToTouch("imgReset");
    page.look("decided");
}

void popAll(const Reading& page) {
    page.pupil.tap("bg_btn");
    for (const auto& bubble : page.pupil.all(Thing::of<BubbleView>())) {
        // Right, she pops the bubbles that are keys; wrong, only the others.
        if (static_cast<BubbleView&>(*bubble).componentVo().isKey != page.isRight) continue;
        bool hasBurst = false;
        const rt::Lifetime life;
        // Listened for before the tap, since the burst may end during feedback(). `life` is
        // declared after `hasBurst` and so ends before it, and with it the listener.
        bubble->on(BubbleView::BUBBLE_BOOM_COMPLETE, life, [&] { hasBurst = true; });
        page.pupil.tap(bubble);
        page.feedback();
        page.pupil.waitUntil("it has burst", [&] { return hasBurst; });
    }
    if (!page.isRight) page.pupil.waitFor(Thing::of<orvel::phonicspop::StoneView>());
    page.look("popped");
}

const Playing statements({"KJTF_Q_TF_v2"}, decideAll);
const Playing bubbles({"KJ_QA_PP_v2"}, popAll);
const Playing pairs({"KJ_QA_MPM_v2"}, [](const Reading& page) { page.waitUntilFree(); },
                    {.canBeWrong = false, .hasFeedback = false});

}  // namespace
}  // namespace ways
