#pragma once

#include "text/render/ITextRender.h"

namespace text {

/// A passage that is not typed into. Its gaps are empty room, over which and under whose lines it
/// keeps displays. Every update ends with "EVENT_VIEW_CHANGE".
class ParagraphRender : public ITextRender {
public:
    void update() override;
    void updateAllTextFormat() override;
    /// Throws "not implement"; a MatchRender takes pictures.
    void addDisplayObject(const rt::DisplayObject::Ptr& display, int index, bool isAfter = false,
                          bool scaleToFontSize = true, QPointF offset = {}) override;

    /// Measures the gap and tells it its size.
    virtual QSizeF updateParagraphBlockSize(ParagraphBlock& gap);
    /// Keeps the display over the block, and updates.
    void addOverlayDisplayObject(const rt::DisplayObject::Ptr& display,
                                 const TextBlock::Ptr& block);
    /// Makes room for the display under the line of the block, keeps it there, and updates.
    void addDisplayObjectAtBlockLine(const TextBlock::Ptr& block,
                                     const rt::DisplayObject::Ptr& display);
    /// Undoes that, and updates.
    void removeDisplayObjectA(const rt::DisplayObject::Ptr& display);
    void dispose() override;

protected:
    void setUp(Width width, bool removeKeyEvent) override;
    void formatBlock(TextBlock& block, int first) override;

private:
    struct Hanging {
        SpriteRender::Display display;
        TextBlock::Ptr block;
    };
    void forget(const rt::DisplayObject::Ptr& display);

    std::vector<Hanging> _hanging;
};

/// A passage of ClozeBlocks. A gap that is wider than a line loses the end of its text.
class ClozeRender : public ParagraphRender {
public:
    void update() override;
    QSizeF updateParagraphBlockSize(ParagraphBlock& gap) override;

private:
    bool _hasShortened = false;
};

}  // namespace text
