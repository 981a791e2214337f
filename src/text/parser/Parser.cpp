/*
 * Carries a text through the steps that the parsers share: cut() yields segments, createGroup()
 * makes a group of each, and blocks() joins their blocks in text order. Subclasses supply the
 * first two and build their groups with the helpers here, which take their styles from the stored
 * factory.
 */
#include "text/parser/Parser.h"

#include "runtime/base/Error.h"
#include "runtime/text/HtmlReader.h"

namespace text {

TextBlock::List Parser::blocks() const {
    TextBlock::List blocks;
    for (const TextGroup::Ptr& group : _groups) {
        if (group->needUpdate) throw rt::Error("an answer field has no answers yet");
        blocks.insert(blocks.end(), group->textBlocks().begin(), group->textBlocks().end());
    }
    return blocks;
}

void Parser::parse(const QString& text, const IStyleFactory& styleFactory) {
    // Must be stored before the groups are made, since their blocks take their styles from it.
    _styleFactory = styleFactory;
    _groups = createTextGroups(cut(text));
}

TextGroup::List Parser::createTextGroups(const QStringList& segments) const {
    TextGroup::List groups;
    for (const QString& segment : segments)
        groups.push_back(createGroup(segment));
    return groups;
}

TextGroup::Ptr Parser::groupOf(const TextBlock::Ptr& block, TextGroup::Type type) const {
    const TextGroup::Ptr group = getGroup();
    group->type = type;
    group->add(block);
    return group;
}

TextGroup::Ptr Parser::plainGroup(const QString& html) const {
    const auto block =
        std::make_shared<TextBlock>(rt::readHtml(html).text(), _styleFactory.normal());
    block->setHtml(html);
    const TextGroup::Ptr group = groupOf(block, TextGroup::TYPE_P0);
    // Read back from the block after setHtml(), so it holds text rather than markup.
    group->rawText = block->text();
    return group;
}

TextGroup::Ptr Parser::coloredGroup(const QString& html) const {
    static const QRegularExpression attribute(R"re(color="#?([^"]*)")re");
    const TextGroup::Ptr group = plainGroup(html);
    if (!html.contains(EssayTypingConst::p12)) return group;
    // color="#FF0000" is captured as "FF0000" and read as hexadecimal. Zero, which also results
    // when there is no match or no valid number, leaves the style's colour as it was.
    if (const quint32 color = attribute.match(html).captured(1).toUInt(nullptr, 16))
        group->lastBlock()->style.setColor(color);
    return group;
}

TextGroup::Ptr Parser::tagGroup(const QString& segment) const {
    const auto block = std::make_shared<TagBlock>(QString(), _styleFactory.normal());
    // "$@name$@" gives the tag "name"; the block's own text stays empty, and the raw text keeps
    // the markers.
    block->tag = QString(segment).remove("$@");
    const TextGroup::Ptr group = groupOf(block, TextGroup::TYPE_P0);
    group->rawText = segment;
    return group;
}

QStringList Parser::splitWithColors(const QString& text, const QRegularExpression& markers) {
    QStringList segments;
    for (const QString& piece : split(text, markers))
        segments +=
            piece.contains(markers) ? QStringList{piece} : split(piece, EssayTypingConst::p12);
    return segments;
}

QString ParserUtils::parse(const QString& text, IParser& parser) {
    // No answers are injected on this path, so a text with waiting fields makes blocks() throw.
    parser.parse(text);
    return BlockManager(parser.blocks()).html();
}

}  // namespace text
