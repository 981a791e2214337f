/*
 * Breaks a formatted text into lines with QTextLayout, places them and answers where characters
 * stand. The constructor does the whole layout: the text is split at line feeds, addParagraph lets
 * Qt break each paragraph, and addLine measures a line before addParagraph moves it to its place.
 * The runs and the line metrics count characters from the start of the text, while Qt counts from
 * the start of the paragraph, so the first character of the paragraph is kept with each line to
 * convert between them. Queries and drawing afterwards only read the finished lines.
 */
#include "runtime/text/TextLayout.h"

#include "runtime/text/Fonts.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

/// Shares of the text size. Every face gets the same room, so that lines stand evenly and on one
/// baseline whatever languages they mix.
constexpr double ascentShare = 0.92;
constexpr double descentShare = 0.23;

constexpr double gutter = NativeText::gutter;

QTextCharFormat charFormatFor(const TextFormat& format) {
    QTextCharFormat result;
    result.setFont(fonts::fontFor(format));
    result.setForeground(QColor(QRgb(format.color.value_or(0))));
    return result;
}

QTextOption optionFor(const TextFormat& paragraph, bool wordWrap) {
    // Centered and right-aligned paragraphs are left-aligned for Qt too, because addParagraph
    // shifts their lines itself.
    QTextOption option(paragraph.align == "justify" ? Qt::AlignJustify : Qt::AlignLeft);
    option.setWrapMode(wordWrap ? QTextOption::WrapAtWordBoundaryOrAnywhere : QTextOption::NoWrap);
    return option;
}

/// The formats that hold from begin on, in the way of QTextLayout. Neighbours that look alike are
/// one range, because letters are spaced and joined only inside a range.
QList<QTextLayout::FormatRange> rangesOf(const FormattedText& text, const TextFormat& standard,
                                         int begin, int length) {
    QList<QTextLayout::FormatRange> ranges;
    const TextFormat* previous = nullptr;
    // The first run wanted is the last one that starts at or before begin, so there must be one.
    // With runs at 0, 4 and 10, a paragraph of 8 characters from 6 on starts with the run at 4,
    // cut to start 0.
    for (auto run = std::prev(text.runs().upper_bound(begin));
         run != text.runs().end() && run->first < begin + length; ++run) {
        if (previous && *previous == run->second) continue;
        const int start = std::max(run->first - begin, 0);
        // A range is first entered as reaching to the paragraph's end and is cut when a different
        // format follows. In the example above, {0, 8} becomes {0, 4} and {4, 4} is added.
        if (previous) ranges.back().length = start - ranges.back().start;
        ranges.append({start, length - start, charFormatFor(standard.with(run->second))});
        previous = &run->second;
    }
    return ranges;
}

double largestSize(const FormattedText& text, const TextFormat& standard, int begin, int end) {
    double largest = 0;
    // An empty line still looks at one character, begin itself, and so gets the height of the
    // format there.
    for (auto run = std::prev(text.runs().upper_bound(begin));
         run != text.runs().end() && run->first < std::max(end, begin + 1); ++run)
        largest = std::max(largest, run->second.size.value_or(*standard.size));
    return largest;
}

/// A single blank that letter spacing made wide keeps the place of a picture. It is wrapped like a
/// word, where plain blanks hang over the edge.
void keepPlacesOfPictures(const FormattedText& text, int begin, QString& content) {
    const int end = begin + int(content.size());
    for (auto run = text.runs().lower_bound(begin); run != text.runs().end() && run->first < end;
         ++run) {
        const auto next = std::next(run);
        const int runEnd = next == text.runs().end() ? end : std::min(next->first, end);
        QChar& character = content[run->first - begin];
        const bool isWide = run->second.letterSpacing.value_or(0) > 5;
        // One character replaces another, so the positions of runs and lines stay valid.
        if (runEnd - run->first == 1 && character == u' ' && isWide) character = QChar::Nbsp;
    }
}

}  // namespace

TextLayout::TextLayout(const FormattedText& text, const Settings& settings) {
    if (settings.multiline)
        addParagraphs(text, settings);
    else
        addParagraph(text, settings, {0, QString(text.text()).replace(u'\n', u' ')});
    // The empty text was still given one line, which lineOf and metrics rely on; only its height
    // is taken back.
    if (text.length() == 0) _height = 0;
}

void TextLayout::addParagraphs(const FormattedText& text, const Settings& settings) {
    const int length = text.length();
    // With "ab\ncd" the paragraphs begin at 0 and 3: begin is set to the line feed at 2 and the
    // loop steps over it. As length itself is still visited, an empty text and a text that ends in
    // a line feed get an empty last line, unless endsWithParagraph rules out the latter.
    for (int begin = 0; begin <= length; ++begin) {
        const bool isPastLastParagraph = begin > 0 && begin == length && text.endsWithParagraph;
        if (isPastLastParagraph) return;
        const int lineFeed = int(text.text().indexOf(u'\n', begin));
        const int end = lineFeed < 0 ? length : lineFeed;
        addParagraph(text, settings, {begin, text.text().mid(begin, end - begin)});
        // The line feed belongs to the line that it ends, so lineOf finds a line for it although
        // Qt never saw it.
        if (end < length) ++_lines.back().metrics.length;
        begin = end;
    }
}

void TextLayout::addParagraph(const FormattedText& text, const Settings& settings,
                              Paragraph paragraph) {
    const auto& [begin, content] = paragraph;
    // This must come before the layout is made from content, which refers to the paragraph's own
    // string and so sees the replaced blanks.
    keepPlacesOfPictures(text, begin, paragraph.content);
    const TextFormat format = settings.standard.with(text.formatAt(begin));
    auto layout = std::make_unique<QTextLayout>(content, fonts::fontFor(format));
    layout->setFormats(rangesOf(text, settings.standard, begin, int(content.size())));
    layout->setTextOption(optionFor(format, settings.wordWrap));

    const double right = settings.width - gutter - format.rightMargin.value_or(0);
    double left = gutter + format.leftMargin.value_or(0) + format.indent.value_or(0);
    layout->beginLayout();
    for (QTextLine line = layout->createLine(); line.isValid(); line = layout->createLine()) {
        constexpr double unlimited = 1 << 20;
        // A hair more, so that a box just as wide as its text does not wrap it.
        line.setLineWidth(settings.wordWrap ? std::max(1.0, right - left + 0.05) : unlimited);
        addLine(text, settings, paragraph, line);
        LineMetrics& metrics = _lines.back().metrics;
        const double free = std::max(0.0, right - left - metrics.box.width());
        metrics.box.moveLeft(left + free * shareBefore(*format.align));
        _width = std::max(_width, left - gutter + metrics.box.width());
        // Puts Qt's baseline on ours: for size 20 the ascent is 18, so a face whose own ascent is
        // 19 starts 1 above the box. The copy of the line in _lines moves along, since a QTextLine
        // only refers to its layout.
        line.setPosition({metrics.box.left(), metrics.box.top() + metrics.ascent - line.ascent()});
        // The indent counted for the first line only. With a left margin of 10 and an indent of
        // 20, that line starts at 30 past the gutter and the following ones at 10.
        left = gutter + format.leftMargin.value_or(0);
    }
    layout->endLayout();
    // The lines refer to this layout, so it has to live as long as they do.
    _paragraphs.push_back(std::move(layout));
}

void TextLayout::addLine(const FormattedText& text, const Settings& settings,
                         const Paragraph& paragraph, QTextLine line) {
    LineMetrics metrics;
    metrics.firstCharacter = paragraph.begin + line.textStart();
    metrics.length = line.textLength();
    const double size = largestSize(text, settings.standard, metrics.firstCharacter,
                                    metrics.firstCharacter + metrics.length);
    metrics.ascent = std::round(size * ascentShare);
    metrics.descent = std::round(size * descentShare);
    metrics.leading = text.formatAt(metrics.firstCharacter)
                          .leading.value_or(settings.standard.leading.value_or(0));

    // Blanks where a line was wrapped take no room.
    int end = line.textStart() + line.textLength();
    // For "ab cd" wrapped after the blank, the width ends behind the "b", while metrics.length
    // stays 3. A paragraph's last line keeps its blanks in the width.
    const bool isWrapped = end < paragraph.content.size();
    while (isWrapped && end > line.textStart() && paragraph.content[end - 1] == u' ')
        --end;
    const double width = line.cursorToX(end) - line.x();
    metrics.box = {0, gutter + _height, width, metrics.ascent + metrics.descent};
    // The leading lies below the box, not in it, and is counted after the last line as well.
    _height += metrics.box.height() + metrics.leading;
    _lines.push_back({metrics, line, paragraph.begin});
}

int TextLayout::lineOf(int character) const {
    const LineMetrics& last = _lines.back().metrics;
    if (character < 0 || character >= last.firstCharacter + last.length) return -1;
    // Finds the first line that starts behind the character; the one before it is the answer. With
    // lines from 0, 3 and 7, character 5 leads to the third line and gives index 1.
    const auto next = std::upper_bound(
        _lines.begin(), _lines.end(), character,
        [](int index, const Line& line) { return index < line.metrics.firstCharacter; });
    return int(next - _lines.begin()) - 1;
}

std::optional<QRectF> TextLayout::characterBox(int character) const {
    const int index = lineOf(character);
    if (index < 0) return std::nullopt;
    const auto& [metrics, line, paragraph] = _lines[size_t(index)];
    const int inParagraph = character - paragraph;
    // A line feed is part of the line's metrics but not of Qt's line, so it has no box.
    const bool isLineBreak = inParagraph >= line.textStart() + line.textLength();
    if (isLineBreak) return std::nullopt;
    const double left = line.cursorToX(inParagraph);
    const double right = line.cursorToX(inParagraph + 1);
    return QRectF(left, metrics.box.top(), right - left, metrics.box.height());
}

int TextLayout::characterAt(QPointF point) const {
    // The boxes are as wide as the text of their line, so a point beside a short line gives -1, as
    // does one in the leading between two lines.
    for (const auto& [metrics, line, paragraph] : _lines) {
        if (metrics.box.contains(point))
            return paragraph + line.xToCursor(point.x(), QTextLine::CursorOnCharacter);
    }
    return -1;
}

void TextLayout::draw(QPainter& painter, QPointF offset) const {
    const double scale = painter.device()->devicePixelRatio();
    const double pictureHeight = painter.device()->height() / scale;
    for (const auto& [metrics, line, paragraph] : _lines) {
        // Letters may reach a little out of their line.
        const double margin = metrics.box.height();
        const double top = offset.y() + metrics.box.top();
        // Skips lines that lie outside the picture by more than their own height: with a box 20
        // high, those whose top is above -40 or more than 20 below the lower edge.
        if (top + 2 * margin < 0 || top - margin > pictureHeight) continue;

        // Letters are sharpest where they stand on a whole pixel. A trace more, so that every tile
        // of a picture rounds half a pixel the same way.
        const double baseline = top + metrics.ascent;
        // At scale 2 a baseline of 10.3 is at pixel 20.6, which rounds to 21, so the line moves
        // down by 0.2 to 10.5.
        const double shift = std::floor(baseline * scale + 0.5001) / scale - baseline;
        line.draw(&painter, offset + QPointF(0, shift));
    }
}

}  // namespace rt
