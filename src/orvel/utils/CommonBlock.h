#pragma once

#include "runtime/display/Texture.h"

namespace orvel {

/// Draws the rounded blocks that options lie on. SceneHelperPlugin keeps them by size.
struct CommonBlock {
    /// The frames of a set. Plain is only in the set of five.
    enum State { NORMAL, CHOSEN, RIGHT, WRONG, PLAIN };

    static constexpr int BLOCKS_LENGTH = 4;
    static constexpr int BLOCKS_LENGTH_WITH_ALL_TYPE = 5;
    static constexpr int THICK_WIDTH = 3;
    static constexpr int SLIM_WIDTH = 2;
    static constexpr int DEFAULT_CORNER_RADIUS = 8;
    static constexpr int TOTS_CORNER_RADIUS = 40;

    static inline int mCornerRadius = DEFAULT_CORNER_RADIUS;

    // The regions have the names of plumo::ShapeUtil::getTextureAtlasNames(), and are 6 larger than
    // the block.
    static rt::TextureAtlas::Ptr getBlockTextures(double width, double height, double scaleFactor,
                                                  bool hasBlueBorder);
    static rt::TextureAtlas::Ptr getBlockTexturesWithAllType(double width, double height,
                                                             double scaleFactor);
    /// One region, as large as the block.
    static rt::TextureAtlas::Ptr getWhiteBlockTextureAtlas(double width, double height,
                                                           double scaleFactor);
};

}  // namespace orvel
