/*
 * Turns three requests into calls on the one facade: reading the current course, and sending the
 * notifications that enter a page or open the login.
 */
#include "shell/core/Shortcuts.h"

#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"

// CourseProxy has to be registered by then, as its pointer is used unchecked.
int curtCourseId() {
    return facade().proxy<CourseProxy>()->curtCourseId();
}

void enterPage(const QString& name, const rt::Value& payload) {
    facade().sendNotification(
        NotificationName::PAGE_ENTER,
        MdtSwitchContext::buildInstance(MdtClass::named(name), true, payload));
}

void openLogin() {
    facade().sendNotification(NotificationName::LOGIN, {}, LoginType::LOGIN_VANTU);
}
