#pragma once

#include "praxo/reading/ReadingStyle.h"

namespace praxo::listeningTF {

/// The room that a statement takes once it is wrapped.
struct GetTextFieldPara {
    explicit GetTextFieldPara(const reading::Text& text)
        : numLines(text->nativeText().numLines()), textHeight(text->textHeight()) {}

    int numLines;
    double textHeight;
};

}  // namespace praxo::listeningTF
