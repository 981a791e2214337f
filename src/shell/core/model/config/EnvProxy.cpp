/*
 * Reads the configuration section of this build's mode and spreads its addresses over static
 * fields of the service, speech and log classes. The constructor does this once, so code that uses
 * those fields has to run after it. Log levels follow in onRegister, which reaches ServiceProxy
 * through the facade.
 */
#include "shell/core/model/config/EnvProxy.h"

#include "ane/UDID.h"
#include "ane/extension/SpeechExtension.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Texts.h"
#include "shell/constant/AppConfig.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/utils/Logging.h"

namespace {

const rt::Logger logger("EnvProxy");

}  // namespace

EnvProxy::EnvProxy(const rt::Value& file)
    : Proxy(NAME),
      _mode(AppConfig::PRODUCT_MODE),
      _section(file["env"][_mode]),
      _production(file["env"][MODE_PRODUCTION]) {
    // Checked before anything is published: a mode that the file lacks ends here, with the static
    // fields below still untouched.
    if (!_section.isObject()) throw rt::Error("product mode not found: " + _mode);
    logger.info("configuration mode " + _mode);
    UDID::serveDeviceInformation();
    _mobileNativeInfo = std::make_shared<MobileNativeInfo>(networkStatusURL());
    _mobileNativeInfo->activateNetworkMonitor();

    // A name of "App" and a version code of "12" give "App_12".
    ServiceProxy::VERSION_CODE =
        AppConfig::APP_NAME + "_" + MobileNativeInfo::appInfo().versionCode();
    ServiceProxy::API_URL_BASE = serviceBaseUrl();
    ServiceProxy::API_URL_HTTPS_BASE = serviceHttpsBaseUrl();
    ServiceProxy::API_URL_ACCOUNT_DOMAIN = accountBaseUrl();
    ServiceProxy::API_URL_COURSE_BASE = courseBaseUrl();
    ServiceProxy::API_URL_APP_SERVER_REDIRECT = appServerRedirectUrl();
    ServiceProxy::API_URL_CFG_BASE = remoteCfgBaseUrl();
    ServiceProxy::UPLOAD_BASE_URL = uploadBaseUrl();
    ane::SpeechExtension::serverUrl = uploadBaseUrl();
    LogStashProxy::SERVER_HOST = serverHost();
    // Also on other tablets.
    ServiceProxy::PLATFORM_CODE = AppConfig::PLATFORM_ANDROID;
}

// An empty level leaves the current one as it is. The HTTP level takes effect when ServiceProxy is
// registered already.
void EnvProxy::onRegister() {
    if (!logLevel().isEmpty()) loggingSetupLevel(logLevel());
    const auto service = facade().proxy<ServiceProxy>();
    if (service && !httpLogLevel().isEmpty()) service->setHttpLogLevel(httpLogLevel());
}

QStringList EnvProxy::contentHostPrefixes() const {
    return rt::textsOf(_section["contentHostPrefixes"]);
}
