/*
 * Fills in what the maker of an asset left out, and compares and copies assets. The type falls
 * back to the extension in the source, which later picks the loader.
 */
#include "runtime/preload/Asset.h"

#include <QFileInfo>

namespace rt {

namespace {

QString extensionOf(const QString& source) {
    // The query goes first, so "a/b.PNG?v=1.2" gives "png" and not "2".
    return QFileInfo(source.section('?', 0, 0)).suffix().toLower();
}

}  // namespace

// The defaults read the member source, which works because it is declared, and so initialised,
// first.
Asset::Asset(QString from, QString name, QString type, QString groupName, bool overwrites)
    : source(std::move(from)),
      libraryName(name.isEmpty() ? source : std::move(name)),
      fileType(type.isEmpty() ? extensionOf(source) : std::move(type)),
      group(groupName.isNull() ? defaultGroup : std::move(groupName)),
      overwrite(overwrites) {}

bool Asset::isEqual(const Asset& other) const {
    return source == other.source && zipSource == other.zipSource && fileType == other.fileType &&
           libraryName == other.libraryName && group == other.group;
}

// Byte counts, the archive and extracted member bytes stay behind too.
Asset::Ptr Asset::clone() const {
    auto copy = std::make_shared<Asset>(source, libraryName, fileType, group, overwrite);
    copy->zipSource = zipSource;
    copy->zipForceType = zipForceType;
    copy->cacheZip = cacheZip;
    copy->mipmapFlagValue = mipmapFlagValue;
    copy->atfTexturePremutiplyAlpha = atfTexturePremutiplyAlpha;
    copy->payload = payload;
    return copy;
}

}  // namespace rt
