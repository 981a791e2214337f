/*
 * Declares a control that keeps its own copy of the text and leaves drawing and measuring to a
 * single child renderer.
 */
#pragma once

#include "runtime/controls/TextRenderer.h"

namespace rt {

/// A text that takes the room it needs.
class Label : public Control {
public:
    Label();

    virtual void setText(const QString& text);
    const QString& text() const { return _text; }
    void setFormat(const TextFormat& format);
    void setHtml(bool isHtml);
    void setWordWrap(bool wordWrap);
    void setMaxWidth(double width);
    void setMaxHeight(double height);
    const TextRenderer::Ptr& textRenderer() const { return _renderer; }

protected:
    void layout() override;

private:
    TextRenderer::Ptr _renderer;
    QString _text;
    // Large enough to act as no limit until a setter lowers it.
    double _maxWidth = 1e9;
    double _maxHeight = 1e9;
};

}  // namespace rt
