#pragma once

#include "Template.h"

#include <QByteArray>
#include <QImage>
#include <QString>

namespace artc {

/// The drawings of a folder on one sheet, and the description that gives each its place.
struct Atlas {
    QImage sheet;
    QByteArray description;
};

/// Throws rt::Error naming the drawing at fault.
Atlas packAtlas(Template& sources, const QString& folder, double scale);

}  // namespace artc
