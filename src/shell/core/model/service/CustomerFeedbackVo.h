#pragma once

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/mobile/MobileNativeInfo.h"
#include "runtime/base/Value.h"
#include "shell/utils/DataUtil.h"

/// What somebody wrote to the makers of the app, and on which tablet.
struct CustomerFeedbackVo {
    QString passportId;
    QString text;
    QString contactInfo = "";

    /// The body of the call.
    rt::Value toValue() const {
        return rt::Value::object(
            {{"passport_id", passportId},
             {"content", DataUtil::encodeURI(text)},
             {"contact_info", contactInfo},
             {"dorvi_version", MobileNativeInfo::appInfo().versionCode()},
             {"client_name", EnvUtil::deviceModel() + " " + EnvUtil::osFullName()},
             {"request_token", nullptr}});
    }
};
