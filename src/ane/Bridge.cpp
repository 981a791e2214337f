/*
 * Opens a native extension, takes its reports and passes calls on, and becomes a bridge that does
 * nothing where the platform is not served or the extension cannot be opened.
 */
#include "ane/Bridge.h"

QString BridgeEvent::toString() const {
    const QString flag = bubbles() ? "true" : "false";
    return "[ type: " + type() + ", data: " + data.toText() + ", bubbles: " + flag +
           ",cancelable: false ]";
}

Bridge::Bridge(const QString& name, const QString& extensionId, bool isServedPlatform,
               const QString& purpose)
    : _log(name) {
    if (!isServedPlatform) {
        _log.debug("current platform is not support for {0} !!", {purpose});
        return;
    }
    _extension = ane::Extension::open(extensionId);
    if (_extension)
        _extension->onReport =
            _life.bind([this](const QString& code, const QString& level) { receive(code, level); });
    else
        _log.debug("extension context is null !!");
}

// An empty value answers every call when the constructor left _extension null, whether the
// platform was not served or opening failed.
rt::Value Bridge::call(const QString& function, const ane::Extension::Arguments& arguments) {
    return _extension ? _extension->call(function, arguments) : rt::Value();
}

void Bridge::trace(const QString& line) const {
    if (isDebug) _log.debug("{0}", {line});
}
