/*
 * Turns a block into markup and character counts, and copies it together with its group. clone()
 * lets the virtual copy() make the block, then puts it in the old one's place in a cloned group.
 */
#include "text/model/TextBlock.h"

#include "text/model/TextGroup.h"

#include <typeinfo>

namespace text {

namespace {

int nextId() {
    static int id = 0;
    return id++;
}

int countUnopenedParagraphs(QString html) {
    const QString end = "</p>";
    const qsizetype first = html.indexOf("<p");
    const qsizetype last = html.lastIndexOf(end);
    // Cuts from the first opening to the last end, so only ends before the first opening are left
    // to count.
    if (first >= 0 && last > first + 2) html.remove(first, last + end.size() - first);
    return int(html.count(end));
}

}  // namespace

TextBlock::TextBlock(QString text, TextStyle style)
    : style(std::move(style)), _id(nextId()), _text(std::move(text)) {}

int TextBlock::expectCharNum() const {
    return int(characters().size()) + (hasMarkup() ? _pNum : 0);
}

QString TextBlock::html() const {
    if (hasMarkup()) return _html;
    // The ampersand goes first, or those of the other escapes would be escaped again.
    return characters().replace(u'&', "&amp;").replace(u'<', "&lt;").replace(u'>', "&gt;");
}

void TextBlock::setHtml(const QString& html) {
    _html = html;
    _pNum = countUnopenedParagraphs(html);
}

void TextBlock::setFinalInput(const QString& answer, bool) {
    setText(answer);
}

bool TextBlock::isPlain() const {
    return typeid(*this) == typeid(TextBlock);
}

TextBlock::Ptr TextBlock::copy() const {
    return std::make_shared<TextBlock>(_text);
}

TextBlock::Ptr TextBlock::clone() const {
    const Ptr block = copy();
    block->style = CloneUtils::clone(style);
    if (!group()) return block;
    const TextGroup::Ptr newGroup = group()->clone();
    if (!newGroup->replace(*this, block)) return block;
    // The group holds the block, and nobody holds the group yet: this pointer does.
    return Ptr(newGroup, block.get());
}

}  // namespace text
