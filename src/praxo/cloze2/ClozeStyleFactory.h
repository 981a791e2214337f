/*
 * Sets the font, size, leading and colour shared by the passage, the written answers and the
 * option texts.
 */
#pragma once

#include "praxo/writing/WritingColors.h"
#include "text/model/DefaultStyleFactory.h"

namespace praxo::cloze2 {

struct ClozeStyleFactory : text::DefaultStyleFactory {
    ClozeStyleFactory() {
        defaultFontSize = 30;
        defaultMonospacedFont = "Arial";
        defaultLeading = 9;
        defaultTextColor = WritingColors::TEXT;
    }
};

}  // namespace praxo::cloze2
