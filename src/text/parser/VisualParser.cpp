/*
 * Marks bracketed words by html and returns the option as one segment, bypassing
 * CommonParser::parse() so that bars stay.
 */
#include "text/parser/VisualParser.h"

namespace text {

QStringList MultiChoiceOptionParser::cut(const QString& text) const {
    QString html = text;
    html.replace(u'[', "<font color='#960C0C'><u>").replace(u']', "</u></font>");
    return {CommonParser::parseTitles(html, {"</p>", "<br>"})};
}

}  // namespace text
