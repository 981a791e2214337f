/*
 * Answers two questions, each first by picture and then by word, through one helper for both kinds
 * of options. The helper ends on the show_correct sound in either run, so the next choice starts
 * after the answer is shown.
 */
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/LACQuestionView.h"
#include "pupil/pages/Options.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using namespace orvel::listenAndChoose;

/// To be wrong she uses up both tries.
void pick(const Reading& page, const Thing& options, const QString& moment) {
    page.pupil.tap(openOption(page.isRight).in(options));
    page.feedback(moment);
    if (!page.isRight) {
        page.waitToHear("try_again");
        page.pupil.tap(openOption(false).in(options));
    }
    page.waitToHear("show_correct");
}

void choosePicturesAndWords(const Reading& page) {
    for (const QString number : {"1", "2"}) {
        const Thing any = Thing::of<LACQuestionView>();
        // Earlier questions stay in the list, so question 2 is there once two views are found, and
        // the newest is the last.
        page.pupil.waitUntil("the question is on show",
                             [&] { return page.pupil.all(any).size() == number.toUInt(); });
        const Thing question = page.pupil.all(any).back();
        page.pupil.tap(speakerOf(question));
        pick(page, Thing::of<SkeletonsContainerView>().in(question), number + "-picture");
        pick(page, Thing::of<WordsContainerView>().in(question), number + "-word");
    }
    // The constant is in seconds and wait takes milliseconds.
    page.pupil.wait(int(1000 * ItemsContainerView::MOVE_SECONDS));
    page.look("finished");
}

const Playing listenAndChoose({"KJ_AP_LC_v2"}, choosePicturesAndWords);

}  // namespace
}  // namespace ways
