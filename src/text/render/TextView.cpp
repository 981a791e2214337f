/*
 * Shows a laid-out text through a kept picture and clears only the parts whose lines have changed.
 * `edit` marks the text as changed; the next `render` compares its lines with those drawn last,
 * once for any number of edits.
 */
#include "text/render/TextView.h"

namespace text {

rt::NativeText& TextView::edit() {
    _isEdited = true;
    invalidate();
    return _text;
}

void TextView::format(const rt::TextFormat& format) {
    edit().setFormat(format, 0, int(_text.text().size()));
}

TextView::Line TextView::lineAt(int index) const {
    const rt::LineMetrics metrics = _text.lineMetrics(index);
    Line line{metrics.box, _text.text().mid(metrics.firstCharacter, metrics.length), {}};
    // Notes a format only where it changes: "aab" with a bold b gives entries at 0 and 2.
    for (int i = 0; i < metrics.length; ++i) {
        rt::TextFormat format = _text.formatAt(metrics.firstCharacter + i);
        if (i == 0 || format != line.formats.rbegin()->second) line.formats[i] = std::move(format);
    }
    return line;
}

void TextView::forgetChangedLines() {
    if (std::exchange(_drawnBox, box()) != box()) _picture.clear();
    std::vector<Line> lines;
    for (int index = 0; index < _text.numLines(); ++index)
        lines.push_back(lineAt(index));

    const auto forgetOthers = [&](const std::vector<Line>& these, const std::vector<Line>& known) {
        for (size_t i = 0; i < these.size(); ++i) {
            if (i < known.size() && these[i] == known[i]) continue;
            // Letters may reach a little out of their line.
            const QRectF& area = these[i].box;
            // Half a line more on both sides: a line from 100 to 120 clears 90 to 130.
            _picture.clear(area.top() - area.height() / 2, area.bottom() + area.height() / 2);
        }
    };
    // Both ways are needed: the first clears where old lines stood, the second where new ones
    // come.
    forgetOthers(_drawnLines, lines);
    forgetOthers(lines, _drawnLines);
    _drawnLines = std::move(lines);
}

void TextView::render(rt::Painter& painter) {
    if (std::exchange(_isEdited, false)) forgetChangedLines();
    _picture.draw(painter, _text, box().size(), pixelScale());
}

void TextView::dispose() {
    _picture.clear();
    DisplayObject::dispose();
}

}  // namespace text
