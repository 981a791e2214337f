/*
 * Cuts names and extensions out of addresses by text search alone.
 */
#include "orvel/utils/PathUtil.h"

namespace orvel {

QString PathUtil::baseName(const QString& url, const QString& extension) {
    const QString name = url.mid(url.lastIndexOf('/') + 1);
    // It need not stand at the end: "a.png.bak" with ".png" gives "a".
    const qsizetype end = extension.isEmpty() ? -1 : name.lastIndexOf(extension);
    return end < 0 ? name : name.left(end);
}

QString PathUtil::extension(const QString& url) {
    return baseName(url).section('.', 1);
}

}  // namespace orvel
