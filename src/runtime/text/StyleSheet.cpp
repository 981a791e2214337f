/*
 * Cuts CSS at its braces, commas and semicolons into one text format for each selector. Rules for
 * the same selector are merged in their order, later values over earlier ones, and formatOf()
 * looks the result up without regard to case.
 */
#include "runtime/text/StyleSheet.h"

#include <QStringList>

namespace rt {

namespace {

TextFormat readDeclarations(const QString& declarations) {
    TextFormat format;
    for (const QString& declaration : declarations.split(u';')) {
        const QString name = declaration.section(u':', 0, 0).trimmed().toLower();
        const QString value = declaration.section(u':', 1).trimmed();
        // Of a list of families the first counts, without its quotes.
        if (name == "font-family") format.font = value.section(u',', 0, 0).remove(u'"');
        // The number ends at the "p": "12px" gives 12.
        if (name == "font-size") format.size = value.section(u'p', 0, 0).toDouble();
        if (name == "color") format.color = value.mid(1).toUInt(nullptr, 16);
        // Another weight sets false instead of nothing, so a later rule can take the boldness
        // away.
        if (name == "font-weight") format.bold = value == "bold";
        if (name == "font-style") format.italic = value == "italic";
        if (name == "text-decoration") format.underline = value == "underline";
        if (name == "text-align") format.align = value;
    }
    return format;
}

}  // namespace

StyleSheet::StyleSheet(const QString& css) {
    for (const QString& rule : css.split(u'}')) {
        const TextFormat format = readDeclarations(rule.section(u'{', 1));
        for (const QString& selector : rule.section(u'{', 0, 0).split(u',')) {
            TextFormat& known = _formats[selector.trimmed().toLower()];
            known = known.with(format);
        }
    }
}

TextFormat StyleSheet::formatOf(const QString& selector) const {
    const auto found = _formats.find(selector.toLower());
    return found == _formats.end() ? TextFormat() : found->second;
}

}  // namespace rt
