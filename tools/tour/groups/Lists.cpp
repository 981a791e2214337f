#include "pupil/ways/Lists.h"

#include "pupil/ways/Lobby.h"
#include "pupil/ways/SigningIn.h"
#include "schoolserver/server/Grades.h"
#include "tour/Tour.h"

using namespace ways;

namespace {

void goBack(Pupil& pupil) {
    pupil.tap("btnBack");
}

/// The pupil's first unit was done at a computer.
void haveUnitDone(Tablet& tablet) {
    school::School& school = tablet.server.school();
    school::Pupil& pupil = *school.pupil("20150001");
    const school::HomeworkUnit unit = school.homeworkOf(pupil).front().units.front();
    for (const school::Package& package : unit.unit->packages)
        for (const school::Exercise& exercise : package.exercises)
            school::grade(pupil, exercise, {100, 100}, {}, {unit.id, school.now()});
}

}  // namespace

TOUR(Homework, "homework-") {
    haveUnitDone(tablet);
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
    tablet.server.setFault(".zip", school::Fault::silence(20'000));
    pupil.tap(packageTile(0));
    pupil.wait(500);
    pupil.look("homework-download");
    goBack(pupil);
    pupil.look("homework-leave");
    answerPanel(pupil, "okBtn");

    turnPage(pupil, Direction::Right);
    turnPage(pupil, Direction::Right);
    pupil.look("homework-done");
}

TOUR(NoHomework, "no-homework-") {
    openApp(tablet);
    openHomework(pupil);
    pupil.look("no-homework-guest");
    goBack(pupil);

    school::School& school = tablet.server.school();
    school.pupil("20150002")->clazzs = {};
    openLogin(pupil);
    signIn(pupil, "20150002");
    openHomework(pupil);
    pupil.look("no-homework-no-class");

    const int classWithoutHomework = 10;
    school.pupil("20150002")->clazzs = {classWithoutHomework};
    openApp(tablet);
    openHomework(pupil);
    pupil.look("no-homework-given");
}

TOUR(Units, "units-") {
    openAppAs(tablet);
    openCourse(pupil);
    pupil.look("units-new");

    tablet.server.setFault(".mp4", school::Fault::silence(1000));
    pupil.tap("btnDownload");
    pupil.waitToRead("txtProgress", "4/5");
    pupil.look("units-download");
    pupil.tap("btnStop");
    pupil.tap(videoTile());
    pupil.look("units-video-download");
    goBack(pupil);
    answerPanel(pupil, "okBtn");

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
    openUnit(pupil, "Unit 1");
    goBack(pupil);
    pupil.waitToTouch(unitTile("Unit 1"));
    pupil.look("older-units");
}
