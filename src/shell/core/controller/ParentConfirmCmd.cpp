/*
 * Wraps the notification's body, the callback for the answer, in a switch context for
 * ParentConfirmMdt and sends that as a POPUP notification.
 */
#include "shell/core/controller/ParentConfirmCmd.h"

#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/view/ParentConfirmMdt.h"

void ParentConfirmCmd::execute(const rt::Notification& notification) {
    sendNotification(
        NotificationName::POPUP,
        MdtSwitchContext::buildInstance(MdtClass::of<ParentConfirmMdt>(), true, notification.body));
}
