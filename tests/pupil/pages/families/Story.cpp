#include "pupil/pages/Stories.h"

namespace ways {

namespace {

/// A book that opens on this page has the buttons of the mode that the last story was in.
void watch(const Reading& page) {
    Pupil& pupil = page.pupil;
    pupil.tap(pupil.sees("readCtn") ? "playAndPauseBtn" : "playAndPauseBtn_2");
    page.feedback("playing");
    pupil.waitUntil("the page is told", [&] { return storyOnShow(pupil).isPlayingComplete(); });
    page.look("told");
}

void readAloud(const Reading& page) {
    Pupil& pupil = page.pupil;
    startReading(pupil);
    page.feedback("recording");
    pupil.tap("CommonPlaybackUI");
    page.look("playback");
    goToLastSentence(pupil);
    page.look("last");
    pupil.tap("finishBtn");
    waitForPage(pupil, "LB_REPORT_PAGE");
    page.look("report");
}

void openQuiz(const Reading& page) {
    page.pupil.tap("mc_view_1/icon");
    waitForPage(page.pupil, "LB_QAP_MC_v2");
}

const Playing story({"KJ_QAP_ST_v2"}, watch, {.canBeWrong = false});
const Playing reading({"LB_QAP_ST_v2"}, readAloud, {.canBeWrong = false});
const Playing home({"LB_QAP_HOME_v2"}, openQuiz, {.canBeWrong = false, .hasFeedback = false});

}  // namespace

}  // namespace ways
