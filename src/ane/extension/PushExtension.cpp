#include "ane/extension/PushExtension.h"

#include "ane/extension/DeviceIdExtension.h"

#include <QCryptographicHash>

namespace ane {

namespace {

/// The same after each start, and no way back to the device's id.
QString clientId() {
    const QByteArray text = "push:" + deviceIdentifier().toUtf8();
    return QCryptographicHash::hash(text, QCryptographicHash::Sha256).toHex().left(32);
}

}  // namespace

PushExtension::PushExtension() {
    provide("initializePushNotificaiton",
            [this] { report("GETUI_DID_REGISTER_CLIENT", clientId()); });
    provide("setTag", [] { return true; });
}

}  // namespace ane
