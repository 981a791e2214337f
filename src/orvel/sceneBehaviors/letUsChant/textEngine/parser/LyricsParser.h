#pragma once

#include "text/parser/Parser.h"

namespace orvel::letUsChant {

/// Makes a group of each line: its head, a block for each unit, its tail. The times stand before or
/// behind the text, in seconds: the line's start, that of each unit, and the line's end.
class LyricsParser : public text::IParser {
public:
    /// Adds one line. Throws Error when its bars do not pair up or its times do not fit its units.
    void parse(const QString& line, const text::IStyleFactory& styleFactory = {}) override;

    const text::TextGroup::List& groups() const override { return _groups; }
    text::TextBlock::List blocks() const override;
    /// Lyrics have no styles of their own.
    const text::IStyleFactory& styleFactory() const override { return _noStyles; }
    void injectExtraData(const Answers&) override {}
    void dispose() override { _groups.clear(); }

private:
    text::TextGroup::List _groups;
    text::IStyleFactory _noStyles;
};

}  // namespace orvel::letUsChant
