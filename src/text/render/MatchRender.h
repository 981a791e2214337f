#pragma once

#include "runtime/display/Touch.h"
#include "text/render/Band.h"
#include "text/render/ParagraphRender.h"

namespace text {

/// The ground of one blank.
class MatchBlockView : public Band {
public:
    using Ptr = std::shared_ptr<MatchBlockView>;

    ReadAndMatchBlock::Ptr block;
};

/// A passage of ReadAndMatchBlocks: each blank is a rounded box, empty or with its word. A tap on
/// one sends "MATCH_BLOCK_CLICK".
class MatchRender : public ParagraphRender {
public:
    /// At the very end of every update.
    static inline const QString RENDER_COMPLETE = "RENDER_COMPLETE";

    void update() override;
    void addDisplayObject(const rt::DisplayObject::Ptr& display, int index, bool isAfter = false,
                          bool scaleToFontSize = true, QPointF offset = {}) override;

    /// The boxes of the characters of the blank with that number. Throws "invalid block" when the
    /// last update found none.
    std::vector<QRectF> getBlockPos(int blank) const;
    /// Null for a block that the last update did not find.
    MatchBlockView::Ptr viewOf(const TextBlock::Ptr& block) const;
    /// The first blank that an object of the same tree overlaps, or null.
    ReadAndMatchBlock::Ptr getBlockOnTouch(const rt::DisplayObject& item) const;

    /// Marks the box of a blank until the next update; null takes the mark away.
    void setBlockFilter(const TextBlock::Ptr& block, std::shared_ptr<rt::Filter> filter = {});
    void setGlowView(MatchBlockView& view);
    /// Whether the blank under a moving finger glows.
    void setActive(bool isActive) { _isActive = isActive; }
    void dispose() override;

protected:
    void setUp(Width width, bool removeKeyEvent) override;
    void formatBlock(TextBlock& block, int first) override;

private:
    void drawBackgrounds();
    void followFinger(const rt::Touch& touch);
    MatchBlockView::Ptr viewAt(QPointF point) const;

    rt::Sprite::Ptr _backgrounds = std::make_shared<rt::Sprite>();
    std::vector<MatchBlockView::Ptr> _views;
    MatchBlockView::Ptr _pressed;
    bool _isActive = false;
};

}  // namespace text
