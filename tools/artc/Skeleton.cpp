#include "Skeleton.h"

#include "Atlas.h"
#include "Files.h"
#include "Picture.h"
#include "clientlib/preloading/AtfFile.h"
#include "runtime/base/Error.h"

#include <QBuffer>
#include <QDateTime>
#include <QFile>
#include <QRegularExpression>
#include <quazip.h>
#include <quazipfile.h>

#include <bit>

namespace artc {

namespace {

void addMember(QuaZip& zip, const QString& name, const QByteArray& content) {
    QuaZipNewInfo info(name);
    info.dateTime = QDateTime({2000, 1, 1}, {0, 0});  // the same sources give the same bytes
    QuaZipFile member(&zip);
    if (!member.open(QIODevice::WriteOnly, info) || member.write(content) != content.size())
        throw rt::Error("cannot pack " + name);
}

/// The picture twice, for each of the two types that a skeleton zip can be loaded as.
void addPicture(QuaZip& zip, const QString& name, const QImage& picture) {
    const int levels = std::bit_width(unsigned(std::max(picture.width(), picture.height())));
    addMember(zip, name + ".png", toPng(picture));
    addMember(zip, name + ".atf", AtfFile{picture, levels}.toBytes());
}

/// The description is written for 1x, and its own scale asks for finer pictures. Gives it the scale
/// of this package, by which all its lengths are multiplied, and answers it.
double setScale(QByteArray& description, int screenScale) {
    static const QRegularExpression ownScale("<skeleton\\b[^>]*?(\\sscale=\"([\\d.]+)\")");
    const QRegularExpressionMatch own = ownScale.match(QString::fromLatin1(description));
    double scale = screenScale;
    if (own.hasMatch()) {
        scale *= own.captured(2).toDouble();
        description.remove(own.capturedStart(1), own.capturedLength(1));
    }
    const qsizetype root = description.indexOf("<skeleton");
    if (root < 0) throw rt::Error("skeleton.xml describes no skeleton");
    description.insert(root + qsizetype(strlen("<skeleton")),
                       " scale=\"" + QByteArray::number(scale) + '"');
    return scale;
}

}  // namespace

QByteArray packSkeleton(Template& sources, const QString& folder, int scale) {
    QByteArray description = read(folder + "/skeleton.xml");
    const double pixelsPerUnit = setScale(description, scale);
    const Atlas atlas = packAtlas(sources, folder + "/parts", pixelsPerUnit);
    QBuffer file;
    QuaZip zip(&file);
    if (!zip.open(QuaZip::mdCreate)) throw rt::Error("cannot pack " + folder);
    addMember(zip, "skeleton.xml", description);
    addMember(zip, "texture.xml", atlas.description);
    addPicture(zip, "texture", atlas.sheet);
    const QString background = folder + "/bg.svg";
    if (QFile::exists(background)) addPicture(zip, "bg", draw(sources.fill(background), scale));
    zip.close();
    return file.data();
}

}  // namespace artc
