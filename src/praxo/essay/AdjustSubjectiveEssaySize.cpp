/*
 * Parses a passage into blocks and shrinks its font until the laid-out text is no taller than
 * MAX_HEIGHT or the size reaches its lower limit. The HTML of the first reading is measured in a
 * temporary layout; when the size changes, the passage is read again with the new styles.
 */
#include "praxo/essay/AdjustSubjectiveEssaySize.h"

#include "praxo/writing/Keys.h"
#include "runtime/text/NativeText.h"
#include "text/model/FontFit.h"

namespace praxo::essay {

void AdjustSubjectiveEssaySize::createParser(text::Parser& parser, const text::IStyleFactory& style,
                                             const Cells& data) {
    parser.parse(questionTexts(data).join(' '), style);
}

AdjustSubjectiveEssaySize::AdjustSubjectiveEssaySize(const Cells& data,
                                                     EssayStyleFactory& styleFactory, double width,
                                                     const Reading& read) {
    // Replaces parser and blocks together, so that both getters speak of the same reading.
    const auto parse = [&] {
        _parser = std::make_unique<text::SubjectiveEssayParser>();
        read(*_parser, styleFactory, data);
        _blocks = std::make_shared<text::BlockManager>(_parser->blocks());
    };
    parse();
    rt::TextFormat format;
    format.font = styleFactory.defaultMonospacedFont;
    format.leading = styleFactory.defaultLeading;
    rt::NativeText layout;
    layout.setWidth(width);
    layout.setHtml(_blocks->html());
    const auto fits = [&](int size) {
        format.size = size;
        layout.setDefaultFormat(format);
        return layout.textHeight() <= MAX_HEIGHT;
    };
    // Starts from the size that the factory has now, so one that an earlier passage shrank starts
    // small unless it is reset.
    const int size = text::shrinkFontUntil(styleFactory.defaultFontSize, fits, LEAST_SIZE);
    if (size == styleFactory.defaultFontSize) return;
    styleFactory.setFontSize(size);
    parse();
}

}  // namespace praxo::essay
