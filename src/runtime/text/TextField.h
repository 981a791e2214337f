#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "runtime/text/NativeText.h"

#include <QString>

#include <memory>

namespace rt {

class BitmapFont;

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
    const QString& fontName() const { return *_format.font; }
    double fontSize() const { return *_format.size; }
    quint32 color() const { return *_format.color; }
    /// Changes what the format sets.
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
    const QString& hAlign() const { return *_format.align; }
    const QString& vAlign() const { return _vAlign; }

    /// The font shrinks until the text fits the box.
    void setAutoScale(bool autoScale);
    /// "none", "horizontal", "vertical" or "bothDirections": where the box takes the text's size.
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
    virtual QRectF textBounds();
    /// The size that the letters have once the text has shrunk to fit.
    double fittedFontSize();
    /// Gives all fields one size: the largest, up to `largest`, at which each text fits its box.
    static void shareFontSize(const std::vector<Ptr>& fields, double largest);

    QRectF transformedBounds(const Matrix& matrix) const override;
    /// The whole box is one target.
    DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    void render(Painter& painter) override;
    void dispose() override;

protected:
    /// Draws now when a change is waiting.
    void redraw();
    virtual void requireRedraw();
    /// The picture of a text that the native engine drew; null for an empty one.
    const Texture::Ptr& picture() const { return _texture; }
    void drawBorder(Painter& painter) const;

    /// The font that draws the text in place of the native engine, or null.
    virtual std::shared_ptr<BitmapFont> bitmapFont() const;
    /// The text as it will be drawn, in the box that it got.
    virtual NativeText layOut();
    /// The two halves of it: the text in its format, and the size of letters and box.
    NativeText formattedText() const;
    void fit(NativeText& text);
    /// The last word on the native text before it is measured and drawn.
    virtual void formatText(NativeText&) {}
    /// Takes the text's size for the box where it may.
    virtual void fitBox(NativeText& text) const;
    /// Which part of the free room lies above the text.
    virtual double shareAbove() const { return shareBefore(_vAlign); }
    bool growsWide() const;
    bool growsHigh() const;

private:
    template <class T>
    void change(T& setting, const T& value);
    void measure() const;
    void layOutWith(const BitmapFont& font);
    void layOutNatively();
    void drawNativeText(double scale);

    QString _text;
    TextFormat _format;
    QString _vAlign = "center";
    QString _autoSize = "none";
    QSizeF _box;
    bool _isHtml = false;
    bool _autoScale = false;
    bool _wordWrap = true;
    bool _multiline = true;
    bool _hasBorder = false;

    bool _isMeasured = false;
    QSizeF _size;  // of the box after it grew
    QRectF _textBounds;
    std::unique_ptr<NativeText> _native;  // from the measuring to the drawing

    double _drawnScale = 0;  // 0: a drawing is due
    Texture::Ptr _texture;
    Sprite::Ptr _characters;  // with a bitmap font
};

}  // namespace rt
