/*
 * Sets the look of the typing line in its constructor, over the defaults of the base;
 * addAnswerBoard() hands a fresh one to the parser.
 */
#pragma once

#include "praxo/writing/WritingColors.h"
#include "text/model/DefaultStyleFactory.h"

namespace praxo::typing {

struct TypingStyleFactory : text::DefaultStyleFactory {
    TypingStyleFactory() {
        defaultFontSize = 40;
        defaultTextColor = underlineColor = 0x676767;
        defaultHintTextColor = WritingColors::HINT;
        defaultMonospacedFont = "Arial";
        cursorColor = WritingColors::CURSOR;
        defaultLeading = 8;
        slotWidth = 0.8;
        align = "center";
    }
};

}  // namespace praxo::typing
