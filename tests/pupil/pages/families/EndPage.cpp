/*
 * Takes the feedback first and looks at the page only once the first question's stem sound is no
 * longer heard.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void listen(const Reading& page) {
    const QString farewell = page.exercise().questions[0]->questionStem->soundPath;
    page.feedback();
    page.pupil.waitUntil("the friends have said goodbye", [&] { return !page.hears(farewell); });
    page.look("end");
}

const Playing end({"KJ_Q_EP_v2"}, listen, {.canBeWrong = false});

}  // namespace

}  // namespace ways
