#pragma once

#include "text/parser/Parser.h"

namespace text {

/// A text that is only shown, as one block.
class VisualParser : public Parser {
protected:
    QStringList cut(const QString& text) const override { return {CommonParser::parse(text)}; }
};

/// An option of a multiple choice: [words] are dark red and underlined, and a bar is only a bar.
class MultiChoiceOptionParser : public VisualParser {
protected:
    QStringList cut(const QString& text) const override;
};

}  // namespace text
