#pragma once

#include "Template.h"

#include <QByteArray>
#include <QString>

namespace artc {

/// Packs skeleton.xml, the drawings in parts/ and, where there is one, bg.svg into the zip that the
/// app loads. Throws rt::Error naming the file at fault.
QByteArray packSkeleton(Template& sources, const QString& folder, int scale);

}  // namespace artc
