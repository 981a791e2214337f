#pragma once

#include "runtime/display/Shape.h"

#include <QImage>
#include <QStringList>

#include <vector>

namespace plumo {

/// A rounded rectangle. A border makes it larger by its thickness, a shadow by its offset.
struct RoundedRect {
    double width = 100;
    double height = 100;
    /// The diameter of a corner.
    double cornerRadius = 8;
    quint32 fillColor = 0;
    double strokeThickness = 0;
    quint32 strokeColor = 0;
    double shadowAlpha = 0;
    quint32 shadowColor = 0;
    QPointF shadowOffset = {};
};

/// Shapes that are drawn when they are needed, in any size.
struct ShapeUtil {
    static inline const QString NAME_PREFIX = "NAME_PREFIX";

    /// Dashes along y = 0. Throws ArgumentError when dash and gap together have no length.
    static rt::Shape::Ptr getDottedLine(double totalLen, double lineLen, double lineGap,
                                        double lineWidth = 2, quint32 lineColor = 0xFFFFFF);
    static QImage drawRect(const RoundedRect& rect = {}, double scaleFactor = 1);

    /// The bitmaps in rows of up to 1024 x scaleFactor pixels, under the names of
    /// getTextureAtlasNames(). Throws ArgumentError without any.
    static rt::TextureAtlas::Ptr textureAtlasFromBitmapDatas(const std::vector<QImage>& bitmaps,
                                                             int gap, double scaleFactor);
    static QStringList getTextureAtlasNames(int count);
};

}  // namespace plumo
