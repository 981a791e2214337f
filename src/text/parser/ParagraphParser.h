#pragma once

#include "text/parser/Parser.h"

namespace text {

/// A passage whose gaps are filled by choosing: every match of its flag becomes a ClozeBlock.
class ParagraphParser : public Parser {
protected:
    explicit ParagraphParser(QRegularExpression flag) : _flag(std::move(flag)) {}

    const QRegularExpression& flag() const { return _flag; }
    /// Every "___" gets exactly one blank on each side.
    QStringList cut(const QString& text) const override;
    TextGroup::Ptr createGroup(const QString& segment) const override;
    virtual TextBlock::Ptr createGap(const QString& marker) const;

private:
    QRegularExpression _flag;
};

/// "___" is a gap.
class ClozeParser : public ParagraphParser {
public:
    ClozeParser() : ParagraphParser(ParagraphConst::p0) {}
};

/// "[word]" is a blank for that word.
class ReadAndMatchParser : public ParagraphParser {
public:
    ReadAndMatchParser() : ParagraphParser(ParagraphConst::p5) {}

protected:
    using ParagraphParser::ParagraphParser;
    TextBlock::Ptr createGap(const QString& marker) const override;
};

/// "___" is a blank.
class ReadingParser : public ReadAndMatchParser {
public:
    ReadingParser() : ReadAndMatchParser(ParagraphConst::p0) {}

protected:
    TextBlock::Ptr createGap(const QString& marker) const override;
};

}  // namespace text
