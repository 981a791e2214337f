/*
 * Builds renderers for texts that are shown: a parser makes the blocks, a manager takes them, and
 * `init` hands them to the renderer. `create` gives back the bare renderer, `createForGpu` one
 * inside a `GTextFieldRender`.
 */
#include "text/render/VisualTextCreator.h"

#include "text/parser/VisualParser.h"

namespace text::VisualTextCreator {

namespace {

/// Cuts at tags only, so that a coloured run keeps its colour around the markers of fields.
class FieldlessEssayParser : public Parser {
    QStringList cut(const QString& text) const override {
        return splitWithColors(CommonParser::parse(text), EssayTypingConst::p7);
    }
    // Relies on `cut` splitting at the same pattern, so that a segment holding it is a tag and the
    // others are plain or coloured text.
    TextGroup::Ptr createGroup(const QString& segment) const override {
        return segment.contains(EssayTypingConst::p7) ? tagGroup(segment) : coloredGroup(segment);
    }
};

BlockManager::Ptr blocksOf(IParser&& parser, const QString& text, const IStyleFactory& style) {
    // Has to come before `blocks()`, which hands out what this call has read.
    parser.parse(text, style);
    return std::make_shared<BlockManager>(parser.blocks());
}

}  // namespace

std::shared_ptr<VisualTextFieldRender> create(const QString& text, ITextRender::Width width,
                                              const IStyleFactory& style, bool useKeyBoard) {
    const auto render = std::make_shared<VisualTextFieldRender>();
    // `init` asks whether to leave the key events out, hence the negation.
    render->init(blocksOf(VisualParser(), text, style), style, width, !useKeyBoard);
    render->update();
    return render;
}

GTextFieldRender::Ptr createForGpu(const QString& text, ITextRender::Width width,
                                   const IStyleFactory& style, bool useKeyBoard) {
    const auto view = std::make_shared<GTextFieldRender>();
    view->init<VisualTextFieldRender>(blocksOf(FieldlessEssayParser(), text, style), style, width,
                                      !useKeyBoard);
    return view;
}

}  // namespace text::VisualTextCreator
