#include "ane/extension/DeviceIdExtension.h"

#include "runtime/base/Directories.h"

#include <QFile>
#include <QUuid>

namespace ane {

QString deviceIdentifier() {
    const QString path = rt::directoryPath(rt::Directory::User) + "/.kidora-device";
    QFile file(path);
    if (file.open(QIODevice::ReadOnly)) return QString::fromLatin1(file.readAll());

    // Where it cannot be kept it is at least the same until the app ends.
    static const QString id = QUuid::createUuid().toString(QUuid::Id128);
    rt::writeFile(path, id.toLatin1());
    return id;
}

DeviceIdExtension::DeviceIdExtension() {
    provide("getUDID", [] { return rt::Value(deviceIdentifier()); });
}

}  // namespace ane
