/*
 * Describes three chores as lists of steps and carries one out from any number of things already
 * saved. Chore::resume() opens the app, makes sure of the sign-in, goes to where the steps begin,
 * checks the steps that were saved and does the rest. Each step's leave has to bring her back to
 * that same spot, because the next step's act or isKept starts from there. The helpers build the
 * steps from lambdas that hold copies of their labels, as they run long after the helper has
 * returned.
 */
#include "sudden/Chore.h"

#include "pupil/exercises/Exercises.h"
#include "pupil/pages/Stories.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Shell.h"
#include "pupil/ways/SigningIn.h"
#include "runtime/display/MovieClip.h"
#include "shell/core/model/database/DBProxy.h"

using namespace ways;

namespace {

const QString ACCOUNT = "20150001";
const QString HOME = "LB_QAP_HOME_v2";

// Starts from the list of packages and ends with the report on the screen. How many exercises
// there are need not be known: after each answer, btnNext or btnFinish tells whether another one
// follows.
void answerUntilReport(Pupil& pupil, int place) {
    startPackage(pupil, place);
    for (bool isLast = false; !isLast;) {
        answerExercise(pupil, Attempt::Right);
        pupil.waitUntil("she may go on",
                        [&] { return pupil.canTouch("btnNext") || pupil.canTouch("btnFinish"); });
        // Read before goOn(), which moves her away from these buttons.
        isLast = pupil.canTouch("btnFinish");
        goOn(pupil);
    }
    pupil.waitFor("btnComplete");
}

Chore::Step package(int place) {
    constexpr int fullStar = 2;
    return {QString("package %1").arg(place),
            [place](Tablet& tablet) { answerUntilReport(tablet.pupil, place); },
            [place](Tablet& tablet) {
                // One star is enough to look at: act answers everything right, so the last star
                // has to stand at the full frame.
                const Thing lastStar = Thing("star_4").in(packageTile(place));
                return tablet.pupil.waitFor<rt::MovieClip>(lastStar)->currentFrame() == fullStar;
            },
            [](Tablet& tablet) { closeReport(tablet.pupil); }};
}

Chore homework() {
    return {"homework",
            [](Tablet& tablet) {
                openHomework(tablet.pupil);
                openHomeworkUnit(tablet.pupil, 1);
            },
            {package(0), package(1)}};
}

Chore::Step unit(const QString& label) {
    const Thing tip = Thing("tip_download").in(unitTile(label));
    return {label,
            [=](Tablet& tablet) {
                tablet.pupil.waitToTouch(unitTile(label));
                // The app may have been killed after the download but before the step was
                // reported. Then the tip is gone already, and the tile is not tapped again.
                if (tablet.pupil.sees(tip)) tablet.pupil.tap(unitTile(label));
                tablet.pupil.waitUntilGone(tip);
            },
            [=](Tablet& tablet) {
                tablet.pupil.waitToTouch(unitTile(label));
                return !tablet.pupil.sees(tip);
            }};
}

/// A tile can be wrong about its files.
Chore::Step use(const QStringList& labels) {
    return {"using the units",
            [labels](Tablet& tablet) {
                for (const QString& label : labels) {
                    openUnit(tablet.pupil, label);
                    answerUntilReport(tablet.pupil, 0);
                    closeReport(tablet.pupil);
                    // The list has to be touchable again before btnBack is tapped, so that the tap
                    // leaves the list for the units.
                    tablet.pupil.waitToTouch(packageTile(0));
                    tablet.pupil.tap("btnBack");
                }
            },
            [](Tablet&) { return true; }};
}

Chore download() {
    const QStringList labels = {"Fruit", "Toys"};
    const auto goThere = [labels](Tablet& tablet) {
        openCourse(tablet.pupil);
        // The list opens where she last worked.
        if (!tablet.pupil.sees(unitTile(labels[0]))) turnPage(tablet.pupil, Direction::Left);
    };
    Chore chore{"download", goThere, {}};
    // The units come before their use. With the sign-in as 1, Fruit is saved thing 2, Toys 3 and
    // the use of both 4.
    for (const QString& label : labels)
        chore.steps.push_back(unit(label));
    chore.steps.push_back(use(labels));
    return chore;
}

Chore::Step activity(const QString& tile, const Chore::Way& act) {
    return {tile, act,
            [tile](Tablet& tablet) {
                return !tablet.pupil.waitFor(tile + "_view_1/imgFoot")->filter();
            },
            [](Tablet& tablet) {
                // She may be on the home page already, and then there is nothing to tap.
                if (waitForPage(tablet.pupil).tid != HOME) tablet.pupil.tap("homePageBtn");
                waitForPage(tablet.pupil, HOME);
            }};
}

// Which module the tile opens is known only once its page is there, so the way to play it is
// looked up by the page's tid.
Chore::Step playedActivity(const QString& tile) {
    return activity(tile, [tile](Tablet& tablet) {
        orvel::SceneData& page = openActivity(tablet.pupil, tile);
        Playing::of(page.tid).way({tablet, tablet.pupil, page});
        waitForPage(tablet.pupil, "LB_REPORT_PAGE");
    });
}

// Reads only the first and the last sentence; qrImage is the sign that the recording is finished.
void recordStory(Tablet& tablet) {
    Pupil& pupil = tablet.pupil;
    openActivity(pupil, "record");
    readSentence(pupil);
    goToLastSentence(pupil);
    readSentence(pupil);
    pupil.tap("finishBtn");
    pupil.waitFor("qrImage");
}

Chore book() {
    return {"book",
            [](Tablet& tablet) {
                openLibrary(tablet.pupil);
                openBookFromTile(tablet.pupil, KITE_BOOK);
                waitForPage(tablet.pupil, HOME);
            },
            {activity("story", [](Tablet& tablet) { hearStory(tablet.pupil); }),
             activity("record", recordStory), playedActivity("mc")}};
}

bool isSignedIn() {
    return shell<DBProxy>().currentUserPassportId() == ACCOUNT;
}

}  // namespace

// The app's process is told its chore by the index in this list, so the order has to be the same
// in each call.
std::vector<Chore> Chore::all() {
    return {homework(), download(), book()};
}

void Chore::resume(Tablet& tablet, size_t saved, const std::function<void()>& onSaved) const {
    Pupil& pupil = tablet.pupil;
    openApp(tablet);
    waitForLobby(pupil);
    if (!isSignedIn()) {
        // Signing in is the first saved thing, so with anything saved the account has to be there
        // still.
        if (saved > 0) pupil.giveUp("she is signed in no longer");
        openLogin(pupil);
        signIn(pupil, ACCOUNT);
    }
    // Also reported when she was signed in already: the app may have been killed between signing
    // in and the report.
    if (saved == 0) onSaved();
    goThere(tablet);
    for (size_t count = 1; const Step& step : steps) {
        // The count starts at 1 for the sign-in. With 3 saved, the first two steps are checked and
        // the third is done; with 0 or 1, all are done.
        if (count++ < saved) {
            if (!step.isKept(tablet)) pupil.giveUp(step.name + " was saved and is missing");
            continue;
        }
        step.act(tablet);
        // Reported before leave, so a kill on the way back still counts the step as saved.
        onSaved();
        step.leave(tablet);
    }
}
