#pragma once

#include "ane/Bridge.h"
#include "clientlib/mobile/EnvUtil.h"

/// The device's identifier. The first use throws rt::Error where the extension is missing.
class UDID : public SingleBridge<UDID> {
public:
    UDID();

    static bool isSupported() { return EnvUtil::isDevice(); }
    /// Null when there is none.
    QString getUDID();

    /// From now on MobileNativeInfo asks here for the device's id.
    static void serveDeviceInformation();

private:
    ane::Extension::Ptr _extension;
};
