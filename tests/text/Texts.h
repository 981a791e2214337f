#pragma once

#include "testing/Testing.h"
#include "text/parser/EssayParser.h"

/// The blocks of a text whose parser has gone.
template <class Parser = text::EssayParser>
text::BlockManager::Ptr blocksOf(const QString& markup, const text::IParser::Answers& answers = {},
                                 const text::IStyleFactory& styles = {}) {
    Parser parser;
    parser.parse(markup, styles);
    parser.injectExtraData(answers);
    return std::make_shared<text::BlockManager>(parser.blocks());
}

/// Gives the input blocks these inputs, from the first on.
inline void fill(const text::BlockManager& blocks, const QStringList& inputs) {
    for (int i = 0; i < inputs.size(); ++i)
        blocks.inputBlock().at(size_t(i))->setFinalInput(inputs[i], false);
}

inline QStringList inputsOf(const text::BlockManager& blocks) {
    QStringList inputs;
    for (const auto& block : blocks.inputBlock())
        inputs << block->realInput();
    return inputs;
}
