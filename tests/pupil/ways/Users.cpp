/*
 * Reaches the list of pupils through the login tab of the user panel, and switches by tapping the
 * card that shows the wanted account.
 */
#include "pupil/ways/Users.h"

#include "pupil/ways/UserPanel.h"

namespace ways {

void openUserList(Tablet& tablet) {
    openUserPanel(tablet.pupil);
    openTab(tablet.pupil, "login");
    tablet.pupil.tap("btnSwitch");
    tablet.pupil.waitToTouch("UserList/btnAdd");
}

Thing userCard(const QString& account) {
    return Thing("userCard").showing(account);
}

void switchTo(Tablet& tablet, const QString& account) {
    openUserList(tablet);
    tablet.pupil.tap(userCard(account));
    tablet.pupil.waitUntilGone("UserList");
}

}  // namespace ways
