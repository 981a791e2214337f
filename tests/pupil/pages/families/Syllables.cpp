/*
 * Plays two kinds of page about the syllables of a word, by choosing an option or by beating, and
 * ends both with a tap on the word that turns a syllable bold.
 */
#include "pupil/pages/Options.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

void hearASyllable(const Reading& page) {
    const auto word = page.pupil.waitFor<rt::TextField>("wordContainerUI/textField");
    // The field is there before it takes a touch, so the tap has to wait for that.
    page.pupil.waitUntil("the word has grown", [&] { return word->touchable(); });
    page.pupil.tap(word);
    page.pupil.waitUntil("a syllable is bold", [&] { return word->text().contains("<b>"); });
    page.feedback("finished");
}

void count(const Reading& page) {
    page.pupil.tap("speakerMC");
    page.pupil.tap(openOption(page.isRight));
    page.feedback();
    // Awaited after a right option as well as a wrong one, unlike in drum(), where the right way
    // ends with "finished".
    page.waitToHear("show_correct");
    hearASyllable(page);
}

/// To be wrong she beats once too often.
void drum(const Reading& page) {
    const size_t syllables = page.exercise().questions[0]->questionComponents.size();
    // With three syllables she beats three times to be right and four times to be wrong.
    for (size_t beat = 1; beat <= syllables + (page.isRight ? 0 : 1); ++beat) {
        page.pupil.tap("touchArea");
        if (beat == 2) page.pupil.glance("page-KJ_QAP_LD_v2-beat");
    }
    page.waitToHear(page.isRight ? "correct" : "wrong");
    page.feedback();
    page.waitToHear(page.isRight ? "finished" : "show_correct");
    hearASyllable(page);
}

const Playing listenAndCount({"KJ_QAP_LC_v2"}, count);
const Playing listenAndDrum({"KJ_QAP_LD_v2"}, drum);

}  // namespace
}  // namespace ways
