/*
 * Cuts a question at its area markers and makes an input area of each, with coloured or plain
 * groups between them. The areas are built complete during parse(), so no answers have to be
 * injected.
 */
#include "text/parser/SubjectiveEssayParser.h"

namespace text {

QStringList SubjectiveEssayParser::cut(const QString& text) const {
    return splitWithColors(CommonParser::parse(text), SubjectiveEssayConst::p0);
}

TextGroup::Ptr SubjectiveEssayParser::createGroup(const QString& segment) const {
    const bool isLong = segment.contains(SubjectiveEssayConst::p2);
    if (!isLong && !segment.contains(SubjectiveEssayConst::p1)) return coloredGroup(segment);
    const auto area = std::make_shared<SubjectiveInputTextBlock>(isLong ? "@@@@" : "@@",
                                                                 styleFactory().unLimitInput());
    // The size is kept twice, on the block and as the group's type; both must agree.
    area->type = isLong ? SubjectiveInputTextBlock::LONG : SubjectiveInputTextBlock::SHORT;
    return groupOf(area, isLong ? TextGroup::TYPE_P2 : TextGroup::TYPE_P1);
}

}  // namespace text
