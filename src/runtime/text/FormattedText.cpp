/*
 * Keeps a text and a map of formats in step while the text grows, is cut or is restyled. A run
 * reaches from its key to the next one, and a run at 0 is present throughout, because the lookups
 * depend on it. Edits first cut the runs at their borders with split(), then move or change whole
 * runs.
 */
#include "runtime/text/FormattedText.h"

#include <algorithm>
#include <iterator>

namespace rt {

namespace {

QString withSingleLineFeeds(QString text) {
    if (text.contains(u'\r')) text.replace("\r\n", "\n").replace(u'\r', u'\n');
    return text;
}

}  // namespace

FormattedText::FormattedText(const QString& text)
    : _text(withSingleLineFeeds(text)), _runs{{0, TextFormat{}}} {}

void FormattedText::append(const QString& text, const TextFormat& format) {
    if (text.isEmpty()) return;
    if (_text.isEmpty() || format != _runs.rbegin()->second)
        _runs.insert_or_assign(length(), format);
    _text += withSingleLineFeeds(text);
}

void FormattedText::replace(int begin, int end, const QString& text) {
    begin = std::clamp(begin, 0, length());
    end = std::clamp(end, begin, length());
    const QString inserted = withSingleLineFeeds(text);
    // Taken before the runs change: replacing 2 to 5 uses the format at 2, inserting at 2 uses the
    // one at 1.
    const TextFormat format = formatAt(end > begin ? begin : begin - 1);
    const int shift = int(inserted.size()) - (end - begin);
    split(end);

    std::map<int, TextFormat> runs;
    for (const auto& [first, present] : _runs) {
        if (first < begin) runs.emplace(first, present);
        if (first >= end) runs.emplace(first + shift, present);
    }
    // Removing the whole text would leave no run, and formatAt() needs one at 0.
    if (!inserted.isEmpty() || runs.empty()) runs.insert_or_assign(begin, format);
    _runs = std::move(runs);
    _text.replace(begin, end - begin, inserted);
    endsWithParagraph = false;
}

void FormattedText::setFormat(const TextFormat& format, int begin, int end) {
    begin = std::max(begin, 0);
    end = std::min(end, length());
    if (begin >= end) return;
    split(begin);
    split(end);
    for (auto run = _runs.find(begin); run != _runs.end() && run->first < end; ++run)
        run->second = run->second.with(format);
}

const TextFormat& FormattedText::formatAt(int character) const {
    // The run sought is the last that begins at or before the character.
    return std::prev(_runs.upper_bound(std::max(character, 0)))->second;
}

void FormattedText::split(int at) {
    if (at < length()) _runs.emplace(at, formatAt(at));
}

}  // namespace rt
