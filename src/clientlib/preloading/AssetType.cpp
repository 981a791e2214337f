/*
 * Sorts file extensions into texts, pictures and sounds, ignoring case. Extensions come without
 * the dot: "PNG" is a picture, ".png" is not.
 */
#include "clientlib/preloading/AssetType.h"

#include <QStringList>

bool AssetType::isTextFile(const QString& extension) {
    // CSS and JSON are not in this list, so they do not count as texts here.
    static const QStringList texts{TXT, JS,  HTML, HTM, PHP, ASP, ASPX,
                                   JSP, CFM, CFG,  XML, PEX, FNT};
    return texts.contains(extension, Qt::CaseInsensitive);
}

bool AssetType::isImageFile(const QString& extension) {
    static const QStringList images{JPG, JPEG, PNG, GIF};
    return images.contains(extension, Qt::CaseInsensitive);
}

bool AssetType::isSoundFile(const QString& extension) {
    return extension.toLower() == MP3;
}
