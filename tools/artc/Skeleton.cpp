#include "Skeleton.h"

#include "Atlas.h"
#include "Files.h"
#include "Picture.h"
#include "runtime/base/Error.h"

#include <QBuffer>
#include <QDateTime>
#include <QFile>
#include <quazip.h>
#include <quazipfile.h>

namespace artc {

namespace {

void addMember(QuaZip& zip, const QString& name, const QByteArray& content) {
    QuaZipNewInfo info(name);
    info.dateTime = QDateTime({2000, 1, 1}, {0, 0});  // the same sources give the same bytes
    QuaZipFile member(&zip);
    if (!member.open(QIODevice::WriteOnly, info) || member.write(content) != content.size())
        throw rt::Error("cannot pack " + name);
}

/// Its lengths are written for 1x; the element's own attribute enlarges them all.
QByteArray scaledDescription(const QString& file, int scale) {
    QByteArray description = read(file);
    const qsizetype root = description.indexOf("<skeleton");
    if (root < 0) throw rt::Error(file + " describes no skeleton");
    return description.insert(root + qsizetype(strlen("<skeleton")),
                              " scale=\"" + QByteArray::number(scale) + '"');
}

}  // namespace

QByteArray packSkeleton(Template& sources, const QString& folder, int scale) {
    const Atlas atlas = packAtlas(sources, folder + "/parts", scale);
    QBuffer file;
    QuaZip zip(&file);
    if (!zip.open(QuaZip::mdCreate)) throw rt::Error("cannot pack " + folder);
    addMember(zip, "skeleton.xml", scaledDescription(folder + "/skeleton.xml", scale));
    addMember(zip, "texture.xml", atlas.description);
    addMember(zip, "texture.png", toPng(atlas.sheet));
    const QString background = folder + "/bg.svg";
    if (QFile::exists(background))
        addMember(zip, "bg.png", toPng(draw(sources.fill(background), scale)));
    zip.close();
    return file.data();
}

}  // namespace artc
