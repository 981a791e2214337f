#include "shell/subapp/StudyReport.h"

#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

void openStudyReport(rt::Facade& facade, const std::function<void()>& onOpened,
                     const OnFail& onFail) {
    const QString passportId = facade.proxy<DBProxy>()->currentUserPassportId();
    const auto open = [=](const rt::Value& answer) {
        navigateToBrowserURL(
            ServiceProxy::TO_STUDY_REPORT(passportId, answer["qm_logon_token"].text()));
        if (onOpened) onOpened();
    };
    facade.proxy<ServiceProxy>()->generateReportsToken(open, onFail);
}
