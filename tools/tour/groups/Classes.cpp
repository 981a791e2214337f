/*
 * Pictures joining and quitting a class, then the rewards page for a guest and three pupils. The
 * pupils' data is changed directly in the tablet's school, before the sign-in that shows it.
 */
#include "pupil/ways/Classes.h"

#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(Classes, "class") {
    signInAtOnce(tablet);
    waitForLobby(pupil);
    openClassList(tablet);
    pupil.look("class-list");
    pupil.tap("btnAddPrivateClass");
    pupil.waitToTouch("classNoInput");
    pupil.look("class-search");
    searchClass(pupil, "10050101");
    pupil.look("class-refused");
    // The refused number comes first; this one is accepted and gives the list a class to quit.
    joinClass(pupil, "20010003");
    pupil.tap("item0/btnQuitClass");
    pupil.waitToTouch("quitBtn");
    pupil.look("class-quit");
    pupil.tap("quitBtn");
    pupil.waitToTouch("btnAddPublicClass");
    pupil.look("class-list-no-school");
}

TOUR(Rewards, "rewards") {
    // Leaves the rewards page open, so btnBack has to be tapped before the next account signs in.
    // An empty account means a guest.
    const auto lookAs = [&](const QString& account, const QString& picture) {
        signInAtOnce(tablet, account);
        openRewards(pupil);
        pupil.look(picture);
    };
    lookAs("", "rewards-guest");
    pupil.tap("btnBack");

    school::Pupil& li = *tablet.server.school().pupil("20150002");
    li.rewards.clear();
    lookAs(li.passportId, "rewards-none");
    pupil.tap("btnBack");
    school::Pupil& brother = *tablet.server.school().pupil("20150003");
    brother.rewards.clear();
    brother.clazzs.clear();
    lookAs(brother.passportId, "rewards-no-class");
    pupil.tap("btnBack");

    lookAs("20150001", "rewards");
    pupil.tap(Thing("goldShell").in(flower(4)));
    pupil.look("rewards-tip");
    pupil.tap(Thing("goldShell").in(flower(2)));
    pupil.look("rewards-tip-left");
}
