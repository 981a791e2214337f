/*
 * Passes the notification on unchanged, so MdtSwitchProxy sees its name as well as its body.
 */
#include "shell/core/controller/MdtSwitchCmd.h"

#include "shell/core/model/navigation/MdtSwitchProxy.h"

void MdtSwitchCmd::execute(const rt::Notification& notification) {
    facade().proxy<MdtSwitchProxy>()->execute(notification);
}
