#pragma once

#include "clientlib/mobile/MobileNativeInfo.h"
#include "runtime/facade/Facade.h"

#include <memory>

/// The environment that the app runs in: server addresses, switches, log levels, database settings.
class EnvProxy : public rt::Proxy {
public:
    static inline const QString NAME = "EnvConfigProxy";
    static inline const QString MODE_BETA = "ipad-beta";
    static inline const QString MODE_PRODUCTION = "ipad-production";

    /// Throws rt::Error when the file lacks the environment of this build.
    explicit EnvProxy(const rt::Value& file);
    void onRegister() override;

    QString mode() const { return _mode; }
    bool isProductionMode() const { return _mode == MODE_PRODUCTION; }

    // A field that the environment lacks is null, or false.
    QString serverHost() const { return text("serverHost"); }
    QString remoteCfgBaseUrl() const { return text("remoteCfgBaseUrl"); }
    QString baseURL() const { return text("baseURL"); }
    QString accountBaseUrl() const { return text("accountBaseURL"); }
    QString networkStatusURL() const { return text("networkStatusURL"); }
    QString serviceBaseUrl() const { return text("serviceBaseUrl"); }
    QString serviceHttpsBaseUrl() const { return text("serviceHttpsBaseUrl"); }
    QString dlcBaseUrl() const { return text("dlcBaseUrl"); }
    /// Under which else exercises may name the files of their packages; the longer ones first.
    QStringList contentHostPrefixes() const;
    QString libraryDlcBaseUrl() const { return text("libraryDlcBaseUrl"); }
    QString libraryBaseUrl() const { return text("libraryBaseUrl"); }
    QString courseBaseUrl() const { return text("courseBaseUrl"); }
    QString catagoryBaseUrl() const { return text("catagoryBaseUrl"); }
    QString thirdPartyBaseUrl() const { return text("thirdPartyBaseUrl"); }
    QString modulesBaseUrl() const { return text("modulesBaseUrl"); }
    QString staticDataBaseUrl() const { return text("staticDataBaseUrl"); }
    QString appServerRedirectUrl() const { return text("appServerRedirectUrl"); }
    QString uploadBaseUrl() const { return text("uploadBaseUrl"); }
    QString ugcassetBaseUrl() const { return text("ugcassetBaseUrl"); }
    QString logCollectorUrl() const { return text("logCollectorUrl"); }
    QString analyticsUrl() const { return text("analyticsUrl"); }
    QString apiTestUrl() const { return text("apiTestUrl"); }
    QString qqBaseUrl() const { return text("qqBaseUrl"); }
    QString qqClientId() const { return text("qqClientId"); }
    QString weiboBaseUrl() const { return text("weiboBaseUrl"); }
    QString weiboClientId() const { return text("weiboClientId"); }
    QString weiboMobileBaseUrl() const { return text("weiboMobileBaseUrl"); }
    QString parentSiteBaseUrl() const { return text("parentSiteBaseUrl"); }
    QString customerServicePhone() const { return text("customerServicePhone"); }
    QString logLevel() const { return text("logLevel"); }
    QString httpLogLevel() const { return text("httpLogLevel"); }
    bool useZipResource() const { return _section["useZipResource"].toFlag(); }
    rt::Value dbConfig() const { return _section["db"]; }

    QString customerServiceQQ() const { return text("customerServiceQQ"); }
    /// A field of a release, whatever this build is.
    QString ofProduction(const char* key) const { return _production[key].text(); }

    MobileNativeInfo& mobileNativeInfo() { return *_mobileNativeInfo; }

    /// Written when the app leaves the front and comes back; ms of run time.
    double lastClientDeactiveTime = 0;
    double lastClientDeactiveDuration = 0;

private:
    QString text(const char* key) const { return _section[key].text(); }

    QString _mode;
    rt::Value _section;
    rt::Value _production;
    std::shared_ptr<MobileNativeInfo> _mobileNativeInfo;
};
