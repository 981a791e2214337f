#include "praxo/essay/AdjustSubjectiveEssaySize.h"

#include "praxo/writing/Keys.h"
#include "runtime/text/NativeText.h"
#include "text/model/FontFit.h"
#include "text/parser/SubjectiveEssayParser.h"

namespace praxo::essay {

namespace {

text::BlockManager::Ptr parse(const QString& passage, const text::IStyleFactory& styles) {
    text::SubjectiveEssayParser parser;
    parser.parse(passage, styles);
    return std::make_shared<text::BlockManager>(parser.blocks());
}

}  // namespace

AdjustSubjectiveEssaySize::AdjustSubjectiveEssaySize(
    const std::vector<learning::ExerciseCell>& data, EssayStyleFactory& styleFactory, double width)
    : _blocks(parse(questionTexts(data).join(' '), styleFactory)) {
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
    const int size = text::shrinkFontUntil(styleFactory.defaultFontSize, fits, LEAST_SIZE);
    if (size == styleFactory.defaultFontSize) return;
    styleFactory.setFontSize(size);
    _blocks = parse(questionTexts(data).join(' '), styleFactory);
}

}  // namespace praxo::essay
