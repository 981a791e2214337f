#pragma once

#include "runtime/text/TextFormat.h"

#include <QString>

#include <map>

namespace rt {

/// A text and what is set for its ranges. Line breaks are single line feeds.
class FormattedText {
public:
    explicit FormattedText(const QString& text = {});

    const QString& text() const { return _text; }
    int length() const { return int(_text.size()); }

    void append(const QString& text, const TextFormat& format);
    /// What takes the place of characters looks like the first of them, what is put between
    /// characters like the one before.
    void replace(int begin, int end, const QString& text);
    void setFormat(const TextFormat& format, int begin, int end);

    /// The format of the last character goes on after the text.
    const TextFormat& formatAt(int character) const;
    /// Formats by their first character, the first at 0; each holds up to the next.
    const std::map<int, TextFormat>& runs() const { return _runs; }

    /// The last line break ends a paragraph and opens no further line.
    bool endsWithParagraph = false;

private:
    void split(int at);

    QString _text;
    std::map<int, TextFormat> _runs;
};

}  // namespace rt
