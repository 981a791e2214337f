/*
 * Holds what the nonfiction page adds to the general text and sound classes: the colours and font
 * defaults, the cutting of the text into sentences, and a lookup of sounds that tolerates a wrong
 * index. Sentences and sounds are matched by position alone, so both must keep the same order.
 */
#pragma once

#include "orvel/sceneBehaviors/common/SoundObjectGroup.h"
#include "text/parser/ParagraphParser.h"
#include "text/render/ParagraphRender.h"

namespace orvel::nonfiction {

struct NonficntionStyleFactory : text::DefaultStyleFactory {
    static constexpr quint32 NORMAL_COLOR = 0x666666;
    /// Of what is being read.
    static constexpr quint32 SELECT_COLOR = 0xFF0000;

    NonficntionStyleFactory(const QString& fontName, int fontSize) {
        defaultMonospacedFont = fontName;
        defaultFontSize = fontSize;
        defaultTextColor = NORMAL_COLOR;
    }
};

/// One block for each sentence; a "|" stands between them.
class NonfictionParser : public text::ParagraphParser {
public:
    NonfictionParser() : ParagraphParser(text::ParagraphConst::p1) {}

protected:
    QStringList cut(const QString& html) const override {
        QStringList pieces = text::split(html, flag());
        // A piece with the flag in it must not become a block. An extra block would shift the
        // numbers, and later sentences would play the wrong sounds.
        pieces.removeIf([this](const QString& piece) { return piece.contains(flag()); });
        return pieces;
    }
};

using NonfictionRender = text::ParagraphRender;

class NonfictionSoundGroup : public SoundObjectGroup {
public:
    using SoundObjectGroup::SoundObjectGroup;

    /// Null where there is none.
    SoundObject::Ptr getSoundAtIndex(int index) const {
        // std::ssize is signed, so -1 compares correctly. With three sounds, 0 to 2 give a sound,
        // and -1 and 3 give null.
        return index >= 0 && index < std::ssize(soundObjects()) ? soundObjects()[index] : nullptr;
    }
};

}  // namespace orvel::nonfiction
