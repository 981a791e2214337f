#pragma once

#include <QString>

#include <optional>

namespace rt {

/// How characters look. What is not set stays as it was, or as the field's default format says.
struct TextFormat {
    std::optional<QString> font;
    std::optional<double> size;  // pixels
    std::optional<quint32> color;
    std::optional<bool> bold, italic, underline, kerning;
    std::optional<double> letterSpacing;
    std::optional<QString> url;  // the target of a link

    // These belong to whole paragraphs.
    std::optional<QString> align;   // "left", "center", "right", "justify"
    std::optional<double> leading;  // extra room below a line; its first character decides
    std::optional<double> indent;   // of a paragraph's first line
    std::optional<double> leftMargin, rightMargin;

    /// This format with everything that the other one sets, and no length beyond 1024.
    TextFormat with(const TextFormat& other) const;
    bool operator==(const TextFormat&) const = default;
};

/// Which part of the free room lies before a text that is aligned so: 0, a half or 1.
double shareBefore(const QString& align);

}  // namespace rt
