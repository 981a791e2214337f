#include "schoolserver/courses/Records.h"

#include "runtime/base/Error.h"

#include <QFile>

namespace school {

rt::Value readJson(const QString& path) {
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) throw rt::Error("cannot read " + path);
    try {
        return rt::Value::fromJson(file.readAll());
    } catch (const rt::Error& error) {
        throw rt::Error(path + ": " + error.message());
    }
}

}  // namespace school
