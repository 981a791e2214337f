#pragma once

#include "learning/exercise/ExerciseCell.h"
#include "praxo/essay/EssayStyleFactory.h"
#include "text/model/BlockManager.h"
#include "text/parser/SubjectiveEssayParser.h"

namespace praxo::essay {

/// The blocks of a passage with open answers, in a font that keeps it from growing too tall.
class AdjustSubjectiveEssaySize {
public:
    static constexpr double MAX_HEIGHT = 1960;
    /// A passage that is too tall even then stays too tall; it scrolls.
    static constexpr int LEAST_SIZE = 16;

    using Cells = std::vector<learning::ExerciseCell>;
    using Reading = std::function<void(text::Parser&, const text::IStyleFactory&, const Cells&)>;

    /// The size that it finds stays in the styles. `read` puts the passage into a new parser, once
    /// more when the font has shrunk.
    AdjustSubjectiveEssaySize(const Cells& data, EssayStyleFactory& styleFactory, double width,
                              const Reading& read = createParser);

    /// The usual reading: the question texts with a blank between them.
    static void createParser(text::Parser& parser, const text::IStyleFactory& style,
                             const Cells& data);

    /// That of the last reading.
    const text::SubjectiveEssayParser& parser() const { return *_parser; }
    const text::BlockManager::Ptr& blockManager() const { return _blocks; }

private:
    std::unique_ptr<text::SubjectiveEssayParser> _parser;
    text::BlockManager::Ptr _blocks;
};

}  // namespace praxo::essay
