#pragma once

#include "runtime/controls/Control.h"
#include "runtime/controls/TextPicture.h"

#include <functional>
#include <memory>

namespace rt {

/// What a control shows its text with.
class TextRenderer : public Control {
public:
    using Ptr = std::shared_ptr<TextRenderer>;

    virtual void setText(const QString& text) = 0;
    virtual QString text() const = 0;
    virtual void setFormat(const TextFormat& format) = 0;
    virtual void setHtml(bool isHtml) = 0;
    virtual void setWordWrap(bool wordWrap) = 0;
    /// Without an explicit size the text takes what it needs, up to these limits.
    virtual void setMaxSize(double width, double height) = 0;
};

/// The usual one: text of the native engine in a texture.
class NativeTextRenderer : public TextRenderer {
public:
    NativeTextRenderer();

    void setText(const QString& text) override;
    QString text() const override { return _text; }
    void setFormat(const TextFormat& format) override;
    const TextFormat& format() const { return _format; }
    void setHtml(bool isHtml) override;
    void setWordWrap(bool wordWrap) override;
    void setMaxSize(double width, double height) override;

    /// The text as laid out now, for measuring and looking up characters; in design units.
    const NativeText& nativeText() const;
    double textWidth() const { return nativeText().textWidth(); }
    double textHeight() const { return nativeText().textHeight(); }

    void render(Painter& painter) override;
    void dispose() override;

protected:
    void layout() override;

private:
    void readText();

    QString _text;
    TextFormat _format;
    bool _isHtml = false;
    double _maxWidth = 1e9;
    double _maxHeight = 1e9;
    NativeText _native;
    TextPicture _picture;
};

class TextEditor;

/// Process-wide makers of the parts that controls show and edit text with.
struct Theme {
    std::function<TextRenderer::Ptr()> makeTextRenderer;
    std::function<std::shared_ptr<TextEditor>()> makeTextEditor;
};
Theme& theme();

}  // namespace rt
