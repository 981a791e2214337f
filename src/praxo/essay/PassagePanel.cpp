/*
 * Shows a passage in a scroll area over a backdrop and keeps both fitted to the keyboard. The
 * constructor sets the resting size, show() swaps in a new view, and the vignette is placed once
 * that view has rendered or the box changes. inputs() and follow() read through the view, so they
 * need a passage to be shown.
 */
#include "praxo/essay/PassagePanel.h"

namespace praxo::essay {

namespace {

constexpr double ROOM_BELOW_CURSOR = 3;
constexpr double FOLLOW_SECONDS = 0.2;
/// Keeps the text off the frame, and the frame off the buttons.
constexpr QMarginsF AROUND_GROUND(10, 0, 14, -3);
constexpr QPointF VIGNETTE_FROM_CORNER(24, 12);

}  // namespace

PassagePanel::PassagePanel(shellui::SUContainer& skin, const PassageLayout& layout, quint32 color)
    : _layout(layout),
      _backdrop(std::make_shared<Backdrop>(skin, color)),
      _area(std::make_shared<ScrollArea>(layout.rectangle_scroll, skin.getItem("bar"),
                                         skin.getItem("track"))),
      _vignette(skin.getItem("vignette")) {
    _area->setName("passage");
    skin.addChild(_backdrop);
    skin.addChild(_vignette);
    skin.addChild(_area);
    setTyping(false);
}

void PassagePanel::show(text::BlockManager::Ptr blocks, const text::IStyleFactory& styles,
                        const text::ITextRender::Ptr& render) {
    clear();
    _view = std::make_shared<text::GTextFieldRender>();
    _view->init(std::move(blocks), render, styles, _layout.textWidth);
    _view->setPosition(_layout.textPlace);
    _area->addChild(_view);
    _area->scrollToTop();
    _view->on(text::GTextFieldRender::EVENT_RENDER_COMPLETE, _life, [this] { placeVignette(); });
    // Hidden until rendering is complete, since the test in placeVignette() needs the final height
    // of the text.
    _vignette->setVisible(false);
}

void PassagePanel::placeVignette() {
    const QPointF corner = _area->getBounds().bottomRight() - VIGNETTE_FROM_CORNER;
    _vignette->setPosition(corner.x() - _vignette->width(), corner.y() - _vignette->height());
    // Shown where the text ends above it. With the text at 8 in an area at y 155 and the vignette
    // at y 548, a text up to 385 high leaves it visible. Without a view it hides.
    _vignette->setVisible(_view && _area->y() + _view->y() + _view->height() <= _vignette->y());
}

void PassagePanel::clear() {
    // Empties _view before the removal, so a second call does nothing.
    if (const auto view = std::exchange(_view, nullptr)) view->removeFromParent(true);
}

QStringList PassagePanel::inputs() const {
    QStringList texts;
    for (const text::TextGroup::Ptr& field : blocks()->getInputGroup())
        texts += field->input();
    return texts;
}

void PassagePanel::setTyping(bool isTyping) {
    // Both boxes lose the same height and keep their top: by default the scroll area shrinks from
    // 505 to 325, and its bottom edge still meets that of the backdrop, at 480 instead of 660.
    const double lost = isTyping ? OFFSET_ESSAY : 0;
    _area->setBox(_layout.rectangle_scroll.adjusted(0, 0, 0, -lost));
    _backdrop->cover(_layout.rectangle_bg.adjusted(0, 0, 0, -lost) + AROUND_GROUND);
    placeVignette();
}

void PassagePanel::follow(const QRectF& cursor) {
    // The cursor is given within the view, so the view's own place is added: at y 8, a cursor from
    // 400 to 426 reveals 408 to 437.
    _area->reveal(_view->y() + cursor.top(), _view->y() + cursor.bottom() + ROOM_BELOW_CURSOR,
                  FOLLOW_SECONDS);
}

}  // namespace praxo::essay
