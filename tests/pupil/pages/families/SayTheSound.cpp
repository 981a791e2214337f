/*
 * Goes through a page by touch alone: the question first, then the options in turn until they show
 * their colour, and last the reward, pictured between its coming and its going.
 */
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/OptionSkItem.h"
#include "orvel/sceneBehaviors/sayTheSound/uiComponents/QuestionSkItem.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using namespace orvel::sayTheSound;
using scripted::Thing;

void play(const Reading& page) {
    page.pupil.tap(Thing::of<QuestionSkItem>());
    page.look("grey");
    for (const auto& card : page.pupil.all(Thing::of<OptionSkItem>())) {
        page.pupil.tap(card);
        // Without this wait the next card would be tapped while this one may still be grey.
        page.pupil.waitUntil("it is coloured",
                             [&] { return static_cast<OptionSkItem&>(*card).isOnColor(); });
    }
    page.pupil.waitFor("reward_*");
    page.pupil.wait(600);
    page.feedback("reward");
    page.pupil.waitUntilGone("reward_*");
}

const Playing sayTheSound({"KJT_AP_SAY_v2"}, play, {.canBeWrong = false});

}  // namespace
}  // namespace ways
