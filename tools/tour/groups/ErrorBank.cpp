/*
 * Pictures the error bank in three states: with many mistakes, with a single one left and with
 * none. The latter two are made by changing the pupil's answers on the server before she signs in,
 * so the app starts out with them.
 */
#include "pupil/ways/ErrorBank.h"

#include "pupil/exercises/Exercises.h"
#include "pupil/ways/Lists.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(ErrorBank, "errorbank-intro", "errorbank-wheel", "errorbank-download", "errorbank-history") {
    signInAtOnce(tablet, OFTEN_WRONG);
    pupil.tap("errorbank");
    pupil.waitFor("approach");
    pupil.wait(2200);
    pupil.glance("errorbank-intro");
    waitForErrorBank(pupil);
    pupil.wait(1000);
    pupil.look("errorbank-wheel");

    // The delay of four seconds leaves time to picture the download; the refusal then ends it
    // without an exercise. The message that may follow is answered, so that it does not cover the
    // history.
    tablet.server.setFault("/get_unit_error_info", {.delayMs = 4000, .refusal = "服务器出错了"});
    pupil.tap(monster(0));
    pupil.look("errorbank-download");
    pupil.waitUntilGone("downloadOverlay");
    if (pupil.sees("msgUI")) answerPanel(pupil);

    openHistory(pupil);
    pupil.look("errorbank-history");
    pupil.tap(historyTile("Unit 1"));
    pupil.look("errorbank-history-choices");
    pupil.tap("btnClose");
    pupil.tap("course1");
    pupil.look("errorbank-history-other-course");
}

TOUR(LastMonster, "errorbank-last") {
    const school::Place place = tablet.server.school().curriculum.find("IM4_IA_VAIM", "kids");
    forgetAnswers(tablet, "20150003");
    // With the other answers forgotten, this exercise is the one left in the bank; solving it
    // below empties the wheel and brings the cloud.
    tablet.server.school().pupil("20150003")->results[place.exercise->id].times = 1;
    signInAtOnce(tablet, "20150003");
    openErrorBank(pupil);
    pupil.wait(1000);
    pupil.look("errorbank-last");
    pupil.tap(monster(0));
    answerExercise(pupil, Attempt::Right);
    goOn(pupil);
    closeReport(pupil);
    pupil.waitFor("wheelList/cloud");
    pupil.wait(150);
    pupil.glance("errorbank-last-cloud");
}

TOUR(EmptyErrorBank, "errorbank-empty") {
    forgetAnswers(tablet, OFTEN_WRONG);
    signInAtOnce(tablet, OFTEN_WRONG);
    openErrorBank(pupil);
    pupil.look("errorbank-empty");
    openHistory(pupil);
    pupil.look("errorbank-empty-history");
}
