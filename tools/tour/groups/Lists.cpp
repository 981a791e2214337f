/*
 * Pictures the lists of homework and of course units, with their downloads, stars and rewards. The
 * school's data is prepared before the app reads it, and faults on the server freeze downloads
 * until clearFaults lets them go on. Where something moves, the pupil waits a set time and glances
 * instead of looking.
 */
#include "pupil/ways/Lists.h"

#include "pupil/exercises/Exercises.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/SigningIn.h"
#include "schoolserver/server/Grades.h"
#include "tour/Tour.h"

using namespace ways;

namespace {

void goBack(Pupil& pupil) {
    pupil.tap("btnBack");
}

/// Her newest homework was done at a computer, but for its very last package, which is the answer.
const school::Package& haveNearlyAllDone(school::School& school) {
    school::Pupil& pupil = *school.pupil("20150001");
    // The homework is a copy, but its units are reached by pointer, so the package returned does
    // not go away with it.
    const school::Homework homework = school.homeworkOf(pupil).front();
    const school::Package& last = homework.units.back().unit->packages.back();
    // Grades each exercise of the homework with full marks, save those of the last package.
    // Packages are compared by address, so another one with the same content would still be
    // graded.
    for (const school::HomeworkUnit& unit : homework.units)
        for (const school::Package& package : unit.unit->packages)
            for (const school::Exercise& exercise : package.exercises)
                if (&package != &last)
                    school::grade(pupil, exercise, {100, 100}, {}, {unit.id, school.now()});
    return last;
}

}  // namespace

TOUR(Homework, "homework-") {
    // Done before the app opens, so that the homework arrives with one package to do.
    const school::Package& last = haveNearlyAllDone(tablet.server.school());
    openAppAs(tablet);
    openHomework(pupil);
    pupil.look("homework-list");

    pupil.tap(Thing("goldMc").in(homeworkRow(pupil, 0)));
    pupil.look("homework-chest");
    pupil.tap("msgUI/okBtn");
    pupil.waitFor("gold_effect");
    pupil.wait(1400);
    pupil.glance("homework-gold");
    answerPanel(pupil);

    openHomeworkUnit(pupil, 1);
    pupil.look("homework-packages");
    // Keeps the package from arriving, so that the download can be pictured and left by the back
    // button.
    tablet.server.setFault(".zip", school::Fault::silence(8000));
    pupil.tap(packageTile(1));
    pupil.wait(500);
    pupil.look("homework-download");
    goBack(pupil);
    pupil.look("homework-leave");
    answerPanel(pupil, "okBtn");

    tablet.server.clearFaults();
    openHomeworkUnit(pupil, 1);
    startPackage(pupil, 1);
    // One answer for each exercise of the package left over. With the last of them the homework is
    // complete, which brings the stars and, back in the list, the finished sign.
    for (size_t i = 0; i < last.exercises.size(); ++i) {
        answerExercise(tablet, Attempt::Right);
        goOn(pupil);
    }
    closeReport(pupil);
    pupil.waitToTouch(packageTile(1));
    pupil.look("homework-stars");
    goBack(pupil);
    pupil.waitFor("finished_one");
    pupil.wait(950);
    pupil.glance("homework-finished");

    turnPage(pupil, Direction::Right);
    pupil.look("homework-older");
    turnPage(pupil, Direction::Right);
    // The finger moves up by 90, from 420 to 330, and is lifted after the glance, so the list is
    // caught while it is held.
    pupil.press({550, 420});
    pupil.moveTo({550, 330});
    pupil.glance("homework-scrolling");
    pupil.lift();
}

TOUR(NoHomework, "no-homework-") {
    openApp(tablet);
    openHomework(pupil);
    pupil.look("no-homework-guest");
    goBack(pupil);

    school::School& school = tablet.server.school();
    // Taken out of the classes before signing in, so that the app finds a pupil without any.
    school.pupil("20150002")->clazzs = {};
    openLogin(pupil);
    signIn(pupil, "20150002");
    openHomework(pupil);
    pupil.look("no-homework-no-class");

    const int classWithoutHomework = 10;
    school.pupil("20150002")->clazzs = {classWithoutHomework};
    // Opened anew, so that the app reads the class just given instead of keeping what it had.
    openApp(tablet);
    openHomework(pupil);
    pupil.look("no-homework-given");
}

TOUR(Units, "units-") {
    openAppAs(tablet);
    openCourse(pupil);
    pupil.look("units-new");

    // Holds up the film while the other files come through, so the progress stays at 4 of 5 long
    // enough for the pictures.
    tablet.server.setFault(".mp4", school::Fault::silence(250'000));
    pupil.tap("btnDownload");
    pupil.waitToRead("txtProgress", "4/5");
    pupil.look("units-download");
    pupil.tap("btnStop");
    pupil.tap(videoTile());
    pupil.look("units-video-download");
    goBack(pupil);
    answerPanel(pupil, "okBtn");

    // Lets the film load this time; tipPlay below shows that it has arrived.
    tablet.server.clearFaults();
    openCourse(pupil);
    pupil.tap(videoTile());
    pupil.waitFor("tipPlay");
    pupil.look("units-downloaded");
    pupil.tap(videoTile());
    pupil.tap("video");
    pupil.wait(1600);
    pupil.glance("units-video");
    pupil.tap("btnFull");

    turnPage(pupil, Direction::Left);
    turnPage(pupil, Direction::Left);
    pupil.tap("btnDownload");
    pupil.waitToTouch("pageIndexArea");
    pupil.look("units-six");
    pupil.tap("pageIndexArea");
    pupil.look("units-navigation");
    turnPage(pupil, Direction::Left);
    openUnit(pupil, "Show what you know");
    pupil.look("units-packages");
}

TOUR(OlderUnits, "older-units") {
    openAppAs(tablet, "20150003");
    openCourse(pupil, "走出去学英语");
    // Opening Unit 1 and going back brings the list to that unit, which is what the picture needs.
    openUnit(pupil, "Unit 1");
    goBack(pupil);
    pupil.waitToTouch(unitTile("Unit 1"));
    pupil.look("older-units");
}
