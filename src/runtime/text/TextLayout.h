#pragma once

#include "runtime/text/FormattedText.h"
#include "runtime/text/NativeText.h"

#include <QTextLayout>

#include <memory>
#include <optional>
#include <vector>

class QPainter;

namespace rt {

/// A text that was broken into lines once: where everything stands, and how it is drawn.
class TextLayout {
public:
    struct Settings {
        TextFormat standard;  // with font, size, color and align
        double width;
        bool wordWrap;
        bool multiline;
    };
    TextLayout(const FormattedText& text, const Settings& settings);

    double width() const { return _width; }
    double height() const { return _height; }
    int numLines() const { return int(_lines.size()); }
    const LineMetrics& metrics(int line) const { return _lines[size_t(line)].metrics; }
    /// -1 outside the text.
    int lineOf(int character) const;

    std::optional<QRectF> characterBox(int character) const;
    int characterAt(QPointF point) const;

    void draw(QPainter& painter, QPointF offset) const;

private:
    struct Line {
        LineMetrics metrics;
        QTextLine line;
        int paragraph;  // its first character
    };

    struct Paragraph {
        int begin;
        QString content;
    };

    void addParagraphs(const FormattedText& text, const Settings& settings);
    void addParagraph(const FormattedText& text, const Settings& settings, Paragraph paragraph);
    void addLine(const FormattedText& text, const Settings& settings, const Paragraph& paragraph,
                 QTextLine line);

    std::vector<std::unique_ptr<QTextLayout>> _paragraphs;
    std::vector<Line> _lines;
    double _width = 0;
    double _height = 0;
};

}  // namespace rt
