#pragma once

#include "praxo/common/view/ScrollArea.h"
#include "praxo/essay/Backdrop.h"
#include "text/render/GTextFieldRender.h"
#include "text/render/TextFieldRender.h"

namespace praxo::essay {

/// Where a passage stands.
struct PassageLayout {
    QRectF rectangle_scroll{95, 155, 850, 505};
    QRectF rectangle_bg{88, 153, 843, 510};
    double textWidth = 830;
    /// In the scroll area.
    QPointF textPlace{0, 8};
};

/// A passage that is typed into, scrolling on its backdrop. The skin has "bar", "track" and a
/// "vignette" for the corner that a short passage leaves empty.
class PassagePanel {
public:
    /// What it loses to the keyboard.
    static constexpr double OFFSET_ESSAY = 180;

    PassagePanel(shellui::SUContainer& skin, const PassageLayout& layout, quint32 color);

    template <class Render>
    void show(text::BlockManager::Ptr blocks, const text::IStyleFactory& styles) {
        show(std::move(blocks), styles, std::make_shared<Render>());
    }
    void clear();
    /// While a passage is shown.
    const text::GTextFieldRender::Ptr& view() const { return _view; }
    const text::BlockManager::Ptr& blocks() const {
        return _view->textFieldRender()->blockManager();
    }
    /// What stands in its fields.
    QStringList inputs() const;

    void setTyping(bool isTyping);
    /// Scrolls to a box of the text.
    void follow(const QRectF& cursor);

private:
    void show(text::BlockManager::Ptr blocks, const text::IStyleFactory& styles,
              const text::ITextRender::Ptr& render);
    void placeVignette();

    PassageLayout _layout;
    std::shared_ptr<Backdrop> _backdrop;
    ScrollArea::Ptr _area;
    rt::DisplayObject::Ptr _vignette;
    text::GTextFieldRender::Ptr _view;
    rt::Lifetime _life;
};

}  // namespace praxo::essay
