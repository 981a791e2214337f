/*
 * Cuts a passage at the matches of its flag and turns each match into a gap block, the text
 * between them into plain groups. Subclasses vary the flag and createGap(); the gaps are complete
 * after parse() and need no answers.
 */
#include "text/parser/ParagraphParser.h"

#include "runtime/text/HtmlReader.h"

namespace text {

QStringList ParagraphParser::cut(const QString& text) const {
    static const QRegularExpression gapWithBlanks(" *___ *");
    // "a___b" and "a  ___ b" both become "a ___ b"; the blanks then belong to the neighbouring
    // segments, not to the gap.
    return split(CommonParser::parse(text).replace(gapWithBlanks, " ___ "), _flag);
}

TextGroup::Ptr ParagraphParser::createGroup(const QString& segment) const {
    if (!segment.contains(_flag)) return plainGroup(segment);
    return groupOf(createGap(segment), TextGroup::TYPE_P1);
}

TextBlock::Ptr ParagraphParser::createGap(const QString&) const {
    return std::make_shared<ClozeBlock>(styleFactory().normal());
}

TextBlock::Ptr ReadAndMatchParser::createGap(const QString& marker) const {
    // The brackets go before the html is read, so the block gets only the word's text.
    return std::make_shared<ReadAndMatchBlock>(rt::readHtml(withoutBrackets(marker)).text(),
                                               styleFactory().normal());
}

TextBlock::Ptr ReadingParser::createGap(const QString& marker) const {
    return std::make_shared<ReadAndMatchBlock>(marker, styleFactory().normal());
}

}  // namespace text
