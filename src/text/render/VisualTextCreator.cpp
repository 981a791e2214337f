#include "text/render/VisualTextCreator.h"

#include "text/parser/EssayParser.h"
#include "text/parser/VisualParser.h"

namespace text::VisualTextCreator {

namespace {

class FieldlessEssayParser : public EssayParser {
    TextGroup::Ptr createGroup(const QString& segment) const override {
        const TextGroup::Ptr group = EssayParser::createGroup(segment);
        return group->needUpdate ? plainGroup(segment) : group;
    }
};

BlockManager::Ptr blocksOf(IParser&& parser, const QString& text, const IStyleFactory& style) {
    parser.parse(text, style);
    return std::make_shared<BlockManager>(parser.blocks());
}

}  // namespace

std::shared_ptr<VisualTextFieldRender> create(const QString& text, ITextRender::Width width,
                                              const IStyleFactory& style, bool useKeyBoard) {
    const auto render = std::make_shared<VisualTextFieldRender>();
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
