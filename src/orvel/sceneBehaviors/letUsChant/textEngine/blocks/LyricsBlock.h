#pragma once

#include "text/model/TextBlock.h"

namespace orvel::letUsChant {

/// Something that happens at a moment of the song.
class LyricsBlock : public text::TextBlock {
public:
    explicit LyricsBlock(int time) : time(time) {}

    int time;  // ms
};

/// A word, or several that are sung as one, and when it begins.
class LyricsContentBlock : public LyricsBlock {
public:
    LyricsContentBlock(int time, const QString& text) : LyricsBlock(time) { setText(text); }
};

/// The start or the end of a line.
class LyricsHeadAndTailBlock : public LyricsBlock {
public:
    LyricsHeadAndTailBlock(int time, bool isHead) : LyricsBlock(time), isHead(isHead) {}

    const bool isHead;
};

}  // namespace orvel::letUsChant
