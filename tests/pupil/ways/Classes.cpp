/*
 * Leads through joining a class, the class list and the rewards, with the same search for the
 * guidance and the popup, told apart by whether guidanceUI is seen.
 */
#include "pupil/ways/Classes.h"

#include "clientlib/shellui/UIHelper.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/UserPanel.h"

namespace ways {

void searchClass(Pupil& pupil, const QString& number) {
    pupil.fill("classNoInput", number);
    pupil.tap(pupil.sees("guidanceUI") ? "btnSearch" : "searchPanel/nextBtn");
}

void joinClass(Pupil& pupil, const QString& number) {
    searchClass(pupil, number);
    pupil.waitToTouch("joinBtn");
    pupil.look(pupil.sees("guidanceUI") ? "guidance-found" : "class-found");
    pupil.tap("joinBtn");
    pupil.waitUntilGone("joinBtn");
}

void skipGuidance(Pupil& pupil) {
    pupil.tap("btnSkip");
    pupil.tap("guidanceUI/btnOk");
    waitForLobby(pupil);
}

void openClassList(Tablet& tablet) {
    openUserPanel(tablet.pupil);
    tablet.pupil.tap("btnClassroom");
    tablet.pupil.waitToTouch("classListUI/btnClose");
}

void openRewards(Pupil& pupil) {
    pupil.tap("reward");
    pupil.waitToTouch("classRewardList/btnBack");
}

Thing flower(int place) {
    // The place is copied, because the Thing is used after this function has returned.
    const auto isThere = [place](const rt::DisplayObject& view) {
        const double middle = view.x() + view.width() / 2;
        // Places are sixths of the screen's width, rounded to the nearest: on a width of 1200 a
        // middle of 410 gives 2.05, so place 2.
        return qRound(middle * 6 / shellui::UIHelper::screenWidth) == place;
    };
    return Thing("record_*").where(QString("at place %1").arg(place), isThere);
}

}  // namespace ways
