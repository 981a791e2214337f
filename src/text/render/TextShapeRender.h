#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/text/NativeText.h"
#include "text/model/BlockManager.h"
#include "text/model/DefaultStyleFactory.h"
#include "text/render/Bars.h"

namespace text {

/// What lies over a text that is typed into: underlines, middle lines and the cursor.
class TextShapeRender : public rt::Sprite {
public:
    static constexpr int CURSOR_WIDTH = 2;
    static constexpr int INTERVAL = 500;

    explicit TextShapeRender(IStyleFactory styles);

    /// Draws the lines anew, and a cursor that is shown as visible.
    void redraw(const BlockManager& blocks, const rt::NativeText& text);
    const Bars& lines() const { return *_lines; }
    const Bars& cursor() const { return *_cursor; }

    bool showCourser() const { return _showCourser; }
    void setShowCourser(bool isShown);
    /// Its top left corner, from the next drawing on.
    void setCursorPos(QPointF corner) { _cursorPoint = corner; }

    bool blinks = true;

private:
    void underline(const TextBlock& block, int first, const rt::NativeText& text);
    void underlineSlots(const TextBlock& block, int first, const rt::NativeText& text);
    void drawCursor();

    IStyleFactory _styles;
    std::shared_ptr<Bars> _lines = std::make_shared<Bars>();
    std::shared_ptr<Bars> _cursor = std::make_shared<Bars>();
    std::optional<QPointF> _cursorPoint;
    bool _showCourser = false;
    quint64 _blinkTimer = 0;
};

}  // namespace text
