/*
 * Gets a report token from the server while the waiting panel is up, then opens the browser at an
 * address built from the passport id and that token.
 */
#include "shell/subapp/StudyReport.h"

#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/lists/Panels.h"

void openStudyReport(rt::Facade& facade, const std::function<void()>& onOpened,
                     const OnFail& onFail) {
    // Read before the request goes out, so the address keeps the id of whoever asked, even if the
    // user changes before the answer.
    const QString passportId = facade.proxy<DBProxy>()->currentUserPassportId();
    const auto open = [=](const rt::Value& answer) {
        Panels::closeWaiting();
        navigateToBrowserURL(
            ServiceProxy::TO_STUDY_REPORT(passportId, answer["qm_logon_token"].text()));
        if (onOpened) onOpened();
    };
    const auto failed = [=](const KidoraErrorEvent::Ptr& failure) {
        Panels::closeWaiting();
        if (onFail) onFail(failure);
    };
    // The browser must not come up over something else that she has begun meanwhile.
    Panels::showWaiting();
    facade.proxy<ServiceProxy>()->generateReportsToken(open, failed);
}
