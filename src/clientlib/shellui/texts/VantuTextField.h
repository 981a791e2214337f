#pragma once

#include "runtime/display/Filter.h"
#include "runtime/display/Image.h"
#include "runtime/text/TextField.h"

#include <QPointF>
#include <QRectF>
#include <QString>

#include <memory>
#include <optional>
#include <vector>

namespace shellui {

/// How some characters look: from beginIndex up to, not including, endIndex.
struct TextRange {
    rt::TextFormat format;
    int beginIndex;
    int endIndex;
};

/// A text whose characters can be coloured one by one, and found: to place a mark over a word, or
/// to tell which word was touched. Children may lie below the text and above it; a touch inside the
/// box meets the field itself.
class VantuTextField : public rt::TextField {
public:
    using Ptr = std::shared_ptr<VantuTextField>;

    VantuTextField(int width, int height, const QString& text, const QString& fontName = "Verdana",
                   double fontSize = 12, quint32 color = 0, bool bold = false);

    /// Extra room between the lines.
    void setLeading(double leading);
    /// From the next drawing on the field is as high as its text.
    bool isAutoSizeByText = false;
    /// Looks for the present text. They hold until something else of the field changes; an empty
    /// list changes nothing.
    virtual void setTextColorByArray(const std::vector<TextRange>& ranges);
    /// Filters for the text alone, each over the result of the one before. Throws Error where the
    /// font's name is that of a bitmap font.
    void setNativeFilters(const std::vector<std::shared_ptr<rt::Filter>>& filters);

    /// Draws now when a change is waiting.
    void redraw();
    /// A text that makes room for its filters lies that much further in.
    QRectF textBounds() override;

    // Where characters are. With needRefresh the text is measured first; without it the last
    // measuring counts, which ends with the next drawing. Characters are found as if the text stood
    // at the top of the box.

    /// From the first to the last character; nothing when one of them has no box or they stand on
    /// different lines.
    std::optional<QRectF> getCharRectangleByIndex(int startIndex, int endIndex, bool needRefresh);
    /// The point is local, in pixels of the screen. -1 where there is no character.
    int getCharIndexByLocalPoint(QPointF pixel, bool needRefresh = false);
    /// Empty where there is no character.
    QString getCharByLocalPoint(QPointF pixel, bool needRefresh = false);
    QString getCharByGlobalPoint(QPointF point);
    int getLineIndexOfChar(int charIndex) const;
    /// Changes the measured text, not the one that is shown.
    void replaceText(int startIndex, int endIndex, const QString& newText);

    void render(rt::Painter& painter) override;

protected:
    void requireRedraw() override;
    std::shared_ptr<rt::BitmapFont> bitmapFont() const override { return nullptr; }
    rt::NativeText layOut() override;
    void fitBox(rt::NativeText& text) const override;

    /// For the next layout, without asking for one.
    void keepRanges(const std::vector<TextRange>& ranges);
    /// Pixels that a field as high as its text has beyond it.
    virtual double heightBeyondText() const { return 5; }
    /// What a unit measures in the points that characters are looked up by.
    virtual double pointScale() const { return pixelScale(); }

private:
    void refresh();

    std::vector<TextRange> _ranges;
    bool _areRangesShown = false;
    rt::Image::Ptr _image;
    rt::DisplayObject::Ptr _shownText;  // the image, or what filters it
    QRectF _filterReach;
    std::optional<rt::NativeText> _measured;
};

}  // namespace shellui
