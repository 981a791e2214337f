#include "pupil/ways/Users.h"

#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"

namespace ways {

void openUserList(Tablet& tablet) {
    tablet.tell(NotificationName::PAGE_ENTER,
                MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::USER_LIST)));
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
