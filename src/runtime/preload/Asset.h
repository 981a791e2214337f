#pragma once

#include "runtime/base/SharedObject.h"
#include "runtime/base/Value.h"
#include "runtime/base/ZipArchive.h"

#include <QByteArray>
#include <QString>

#include <memory>
#include <optional>

namespace rt {

class Preloader;

/// One file to load, and what came of it. The type chooses the loader.
class Asset : public SharedObject {
public:
    using Ptr = std::shared_ptr<Asset>;
    static inline QString defaultGroup = "group_default";

    /// Without a type it is the extension of the source, without a name the source itself. A null
    /// group means the default one.
    explicit Asset(QString source, QString libraryName = {}, QString fileType = {},
                   QString group = {}, bool overwrite = false);

    /// The same file for the same place.
    bool isEqual(const Asset& other) const;
    /// The same request, without its result.
    Ptr clone() const;

    QString source;
    QString libraryName;
    QString fileType;
    QString group;
    /// Load even what is there already, past the HTTP cache.
    bool overwrite = false;
    /// The result.
    Value data;

    /// For a member of a zip archive: the archive's source and type, and whether to keep it.
    QString zipSource;
    QString zipForceType;
    bool cacheZip = false;
    /// The member's bytes, when they were taken out already, and the archive that they came from.
    std::optional<QByteArray> zipBinaryData;
    std::shared_ptr<ZipArchive> zipArchive;

    /// 1 asks for mipmaps, any other number forbids them.
    std::optional<int> mipmapFlagValue;
    bool atfTexturePremutiplyAlpha = false;
    Value payload;
    qint64 bytesLoaded = 0;
    qint64 bytesTotal = 0;
    /// The one that runs it now.
    Preloader* preloader = nullptr;
};

}  // namespace rt
