#include "tools/artc/Skeleton.h"

#include "clientlib/preloading/AtfFile.h"
#include "tools/artc/Files.h"
#include "tools/artc/Picture.h"

#include <QFile>
#include <QRegularExpression>

#include <bit>

namespace artc {

namespace {

/// The picture twice, for each of the two types that a skeleton zip can be loaded as.
void addPicture(Members& members, const QString& name, const QImage& picture) {
    const int levels = std::bit_width(unsigned(std::max(picture.width(), picture.height())));
    members.emplace_back(name + ".png", toPng(picture));
    members.emplace_back(name + ".atf", AtfFile{picture, levels}.toBytes());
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

QByteArray pack(const Skeleton& skeleton, int scale) {
    QByteArray description = skeleton.description;
    const Atlas atlas = packAtlas(skeleton.parts, setScale(description, scale));
    Members members{{"skeleton.xml", description}, {"texture.xml", atlas.description}};
    addPicture(members, "texture", atlas.sheet);
    if (!skeleton.background.isEmpty()) addPicture(members, "bg", draw(skeleton.background, scale));
    return zipped(members);
}

}  // namespace

Skeleton Skeleton::ofFolder(const Template& sources, const QString& folder, const Names& names) {
    const QString background = folder + "/bg.svg";
    return {sources.fill(folder + "/skeleton.xml", names),
            drawingsOf(sources, folder + "/parts", names),
            QFile::exists(background) ? sources.fill(background, names) : QByteArray()};
}

Work skeletonWork(const Skeleton& skeleton, int scale) {
    const auto inputs = inputsOf(skeleton.parts)
                        << "skeleton" << skeleton.description << skeleton.background
                        << QByteArray::number(scale);
    return cached(Craft::Pictures, inputs, [=] { return pack(skeleton, scale); });
}

}  // namespace artc
