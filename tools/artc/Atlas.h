#pragma once

#include "tools/artc/Template.h"
#include "tools/artc/Work.h"

#include <QByteArray>
#include <QImage>
#include <QString>

namespace artc {

/// A drawing whose file ends so becomes a picture of its own and no frame.
inline const QString SINGLE_PICTURE = ".png.svg";

using Drawings = std::vector<Template::Filled>;

/// The frames that the files of a folder stand for. Throws rt::Error naming the file at fault.
Drawings drawingsOf(const Template& sources, const QString& folder, const Names& names = {});
QByteArrayList inputsOf(const Drawings& drawings);

/// Drawings on one sheet, and the description that gives each its place.
struct Atlas {
    QImage sheet;
    QByteArray description;
};

/// Throws rt::Error naming the drawing at fault.
Atlas packAtlas(const Drawings& drawings, double scale);

struct AtlasWorks {
    Work png;
    Work xml;
};

AtlasWorks atlasWorks(const Drawings& drawings, double scale);

}  // namespace artc
