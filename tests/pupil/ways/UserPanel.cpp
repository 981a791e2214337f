/*
 * Moves the pupil through her own panel and on to what it offers. openTab, rename and openFeedback
 * need the panel open, logOut opens it itself, and openNetworkTest goes another way, through the
 * gold panel.
 */
#include "pupil/ways/UserPanel.h"

#include "pupil/ways/Lobby.h"

namespace ways {

void openUserPanel(Pupil& pupil) {
    pupil.tap("userUI");
    pupil.waitToTouch("UserPanel/btnClose");
}

void openTab(Pupil& pupil, const QString& tab) {
    pupil.tap("UserPanel/btn_" + tab);
    // The gate comes between the tap and the tab, so it is passed before the label is awaited.
    if (tab == "about") passParentGate(pupil);
    pupil.waitFor("UserPanel/label_" + tab);
}

void closeUserPanel(Pupil& pupil) {
    pupil.tap("UserPanel/btnClose");
    pupil.waitUntilGone("UserPanel");
}

void rename(Pupil& pupil, const QString& name) {
    pupil.fill("nameInput", name);
    pupil.look("user-info-name");
    pupil.tap("btnSave");
}

void openFeedback(Pupil& pupil) {
    openTab(pupil, "about");
    pupil.tap("btnFeedback");
    pupil.waitToTouch("suggestInput");
}

void logOut(Pupil& pupil) {
    openUserPanel(pupil);
    openTab(pupil, "login");
    pupil.tap("btnDel");
    pupil.waitFor(Thing::textWith("游客").in("userUI"));
    waitForLobby(pupil);
}

void openNetworkTest(Pupil& pupil) {
    pupil.tap("goldComp");
    pupil.tap("btnApiTest");
    passParentGate(pupil);
    pupil.waitToTouch("webApiTestView/btnClose");
}

}  // namespace ways
