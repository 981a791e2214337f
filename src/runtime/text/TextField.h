#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "runtime/text/NativeText.h"

#include <QString>

#include <memory>

namespace rt {

/// A text in a box on the display list: drawn with a bitmap font when one is registered under the
/// font's name, else by the native text engine, as sharp as the screen. It is drawn anew only when
/// something changed, and not before it is shown or measured.
class TextField : public Sprite {
public:
    using Ptr = std::shared_ptr<TextField>;

    TextField(double width, double height, const QString& text, const QString& font = "Verdana",
              double size = 12, quint32 color = 0, bool bold = false);

    const QString& text() const { return _text; }
    void setText(const QString& text);
    /// The text is read as the html subset of the native engine.
    void setHtml(bool isHtml);
    bool isHtml() const { return _isHtml; }

    const TextFormat& format() const { return _format; }
    void setFormat(const TextFormat& format);
    void setFontName(const QString& font);
    void setFontSize(double size);
    void setColor(quint32 color);
    void setBold(bool bold);
    void setItalic(bool italic);

    /// "left", "center", "right" and "top", "center", "bottom"; at first "center". Throw
    /// ArgumentError for other texts.
    void setHAlign(const QString& align);
    void setVAlign(const QString& align);
    const QString& hAlign() const { return _hAlign; }
    const QString& vAlign() const { return _vAlign; }

    /// The font shrinks until the text fits the box.
    void setAutoScale(bool autoScale);
    /// "none", "horizontal", "vertical" or "bothDirections": the box grows to the text.
    void setAutoSize(const QString& autoSize);
    void setWordWrap(bool wordWrap);
    void setMultiline(bool multiline);
    void setBorder(bool border);

    /// The box; setting it lays the text out anew instead of scaling it.
    double width() const override;
    double height() const override;
    void setWidth(double width) override;
    void setHeight(double height) override;

    /// Where the text itself lies in the box.
    QRectF textBounds();

    QRectF transformedBounds(const Matrix& matrix) const override;
    DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    void render(Painter& painter) override;
    void dispose() override;

protected:
    /// Draws now when a change is waiting.
    void redraw();
    void requireRedraw();
    /// The last word on the native text before it is measured and drawn.
    virtual void formatText(NativeText&) {}

private:
    void drawWithNativeText();
    void drawWithBitmapFont();
    void updateBorder();

    QString _text;
    TextFormat _format;
    QString _hAlign = "center";
    QString _vAlign = "center";
    QString _autoSize = "none";
    double _boxWidth;
    double _boxHeight;
    bool _isHtml = false;
    bool _autoScale = false;
    bool _wordWrap = true;
    bool _multiline = true;
    bool _needsRedraw = true;
    QRectF _textBounds;
    Image::Ptr _image;
    Sprite::Ptr _characters;
    Sprite::Ptr _border;
};

}  // namespace rt
