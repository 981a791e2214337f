/*
 * Draws the backgrounds of a block in its various states and packs them into texture atlases. Each
 * look is a set of colours, border and shadow; it is drawn as a rectangle, laid on a canvas of
 * common size and added to the atlas in the order of the list. The plain white atlas skips the
 * canvas.
 */
#include "orvel/utils/CommonBlock.h"

#include "plumo/ShapeUtil.h"
#include "runtime/display/Shape.h"

#include <QPainter>

namespace orvel {
namespace {

using plumo::ShapeUtil;

// By default there is no border and no shadow, so a plain look needs only its fill.
struct Look {
    quint32 fill;
    int border = 0;
    quint32 borderColor = 0;
    bool hasShadow = false;
};

constexpr quint32 BLUE = 0x32B1E7;
constexpr Look NORMAL_LOOK{0xFFFFFF, 0, 0, true};
constexpr Look CHOSEN_LOOK{0xEAEAEA, CommonBlock::SLIM_WIDTH, BLUE, true};
constexpr Look RIGHT_LOOK{0xFFFFFF, CommonBlock::THICK_WIDTH, BLUE};
constexpr Look WRONG_LOOK{0xCCCCCC, CommonBlock::THICK_WIDTH, 0xFE5656};
constexpr Look PLAIN_LOOK{0xFFFFFF};

constexpr double SHADOW_ALPHA = 0.15;
constexpr QPointF SHADOW_OFFSET{4, 4};
// Added to width and height before scaling: a block of 100 by 50 at scale 2 gets a canvas of 212
// by 112.
constexpr int CANVAS_MARGIN = 6;
constexpr int ATLAS_GAP = 2;

QImage drawn(const Look& look, QSizeF size, double scale) {
    return ShapeUtil::drawRect({.width = size.width(),
                                .height = size.height(),
                                .cornerRadius = double(CommonBlock::mCornerRadius),
                                .fillColor = look.fill,
                                .strokeThickness = double(look.border),
                                .strokeColor = look.borderColor,
                                .shadowAlpha = look.hasShadow ? SHADOW_ALPHA : 0,
                                .shadowOffset = SHADOW_OFFSET},
                               scale);
}

/// Whatever its border, the block has its middle at the same point.
QImage onCanvas(const Look& look, QSizeF size, double scale) {
    // The thickest border starts at 0, and a thinner one moves in by half the difference, cut to
    // whole pixels. Without this the block would shift when its look changes.
    const int offset = int((CommonBlock::THICK_WIDTH - look.border) * scale / 2);
    return rt::drawnImage(
        (size.width() + CANVAS_MARGIN) * scale, (size.height() + CANVAS_MARGIN) * scale,
        [&](QPainter& painter) { painter.drawImage(offset, offset, drawn(look, size, scale)); });
}

rt::TextureAtlas::Ptr atlasOf(const std::vector<Look>& looks, QSizeF size, double scale) {
    std::vector<QImage> canvases;
    // The canvases keep the order of the looks, so changing a list changes which image stands
    // where.
    for (const Look& look : looks)
        canvases.push_back(onCanvas(look, size, scale));
    return ShapeUtil::textureAtlasFromBitmapDatas(canvases, ATLAS_GAP, scale);
}

}  // namespace

rt::TextureAtlas::Ptr CommonBlock::getBlockTextures(double width, double height, double scaleFactor,
                                                    bool hasBlueBorder) {
    // The third place is the right look or, without the blue border, the plain one; the others
    // keep their places.
    return atlasOf({NORMAL_LOOK, CHOSEN_LOOK, hasBlueBorder ? RIGHT_LOOK : PLAIN_LOOK, WRONG_LOOK},
                   {width, height}, scaleFactor);
}

rt::TextureAtlas::Ptr CommonBlock::getBlockTexturesWithAllType(double width, double height,
                                                               double scaleFactor) {
    // The plain look comes last, so the first four stand as they do in getBlockTextures() with a
    // blue border.
    return atlasOf({NORMAL_LOOK, CHOSEN_LOOK, RIGHT_LOOK, WRONG_LOOK, PLAIN_LOOK}, {width, height},
                   scaleFactor);
}

rt::TextureAtlas::Ptr CommonBlock::getWhiteBlockTextureAtlas(double width, double height,
                                                             double scaleFactor) {
    // A single image needs no gap, and no margin to match others.
    return ShapeUtil::textureAtlasFromBitmapDatas({drawn(PLAIN_LOOK, {width, height}, scaleFactor)},
                                                  0, scaleFactor);
}

}  // namespace orvel
