/*
 * Cuts the markup at gaps and tags and turns each segment into a text group. Both methods search
 * with the same two patterns, so a new kind of marker needs a change in each.
 */
#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseParser.h"

#include "orvel/sceneBehaviors/clickAndChoose/textEngine/ClickAndChooseBlock.h"

namespace orvel::clickAndChoose {

namespace {

using text::TextGroup;

const QRegularExpression& GAP = text::ParagraphConst::p0;
const QRegularExpression& TAG = text::EssayTypingConst::p7;

}  // namespace

QStringList ClickAndChooseParser::cut(const QString& markup) const {
    // Joined only once. The options of the two expressions are not carried over, just their
    // patterns.
    static const QRegularExpression markers(GAP.pattern() + '|' + TAG.pattern());
    return text::split(markup, markers);
}

TextGroup::Ptr ClickAndChooseParser::createGroup(const QString& segment) const {
    // Tested first, so a gap wins over a tag.
    if (segment.contains(GAP))
        return groupOf(std::make_shared<ClickAndChooseBlock>(styleFactory().normal()),
                       TextGroup::TYPE_P1);
    if (!segment.contains(TAG)) return plainGroup(segment);
    const TextGroup::Ptr group = tagGroup(segment);
    group->type = TextGroup::TYPE_P2;
    return group;
}

}  // namespace orvel::clickAndChoose
