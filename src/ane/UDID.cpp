/*
 * Reads the device's identifier from its own extension and offers it to MobileNativeInfo.
 */
#include "ane/UDID.h"

#include "clientlib/mobile/MobileNativeInfo.h"

// The base class comes first, so a second object is refused before the extension is opened.
UDID::UDID()
    : SingleBridge("This is a singleton, use getInstance(), do not call the constructor directly."),
      _extension(ane::Extension::open("com.vantu.ane.udid")) {
    if (!_extension)
        throw rt::Error(
            "ERROR - Extension context is null. Please check if extension.xml is setup correctly.");
}

QString UDID::getUDID() {
    return isSupported() ? _extension->call("getUDID").text() : QString();
}

void UDID::serveDeviceInformation() {
    // The instance is looked up when the id is asked for, not when this is set.
    MobileNativeInfo::nativeDeviceId = [] { return getInstance()->getUDID(); };
}
