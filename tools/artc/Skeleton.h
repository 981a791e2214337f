#pragma once

#include "tools/artc/Atlas.h"

#include <QByteArray>
#include <QString>

namespace artc {

struct Skeleton {
    QByteArray description;
    Drawings parts;
    /// A drawing that lies behind the figure, or nothing.
    QByteArray background;

    /// Of skeleton.xml, the drawings in parts/ and, where there is one, bg.svg. Throws rt::Error
    /// naming the file at fault.
    static Skeleton ofFolder(const Template& sources, const QString& folder,
                             const Names& names = {});
};

/// The zip that the app loads.
Work skeletonWork(const Skeleton& skeleton, int scale);

}  // namespace artc
