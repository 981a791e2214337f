/*
 * Draws a box behind each blank of a passage and turns touches into glow and clicks. Each update
 * lets ParagraphRender lay out the text, then binds one view to each blank, by number, and covers
 * the blank's character boxes. Lookups by point, block or number go through these views, so they
 * answer for the last update. followFinger() keeps the pressed view between touch phases to tell a
 * tap from a drag.
 */
#include "text/render/MatchRender.h"

#include "runtime/display/Filter.h"

namespace text {

namespace {

constexpr quint32 glowColor = 0xFF8A12;
constexpr double glowBlur = 3;  // to each side

}  // namespace

void MatchRender::setUp(Width width, bool removeKeyEvent) {
    ParagraphRender::setUp(width, removeKeyEvent);
    // At index 0 the boxes lie behind the text.
    addChildAt(_backgrounds, 0);
    on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) {
        if (const auto touch = event.touch(*this)) followFinger(*touch);
    });
}

void MatchRender::update() {
    const auto self = rt::shared(this);
    ParagraphRender::update();
    // The base update sends "EVENT_VIEW_CHANGE", and a handler may dispose of this renderer; its
    // views are gone then.
    if (isDisposed()) return;
    drawBackgrounds();
    dispatchEventWith(RENDER_COMPLETE);
}

void MatchRender::formatBlock(TextBlock& block, int first) {
    const auto* blank = dynamic_cast<ReadAndMatchBlock*>(&block);
    if (!blank) return ITextRender::formatBlock(block, first);
    // An empty blank is written in its style's background colour, so its characters hold the room
    // without standing out as a word does.
    formatLinked(block, blank->isEmpty ? block.style.backgroundColor() : block.style.color(), first,
                 first + block.expectCharNum());
}

void MatchRender::drawBackgrounds() {
    // A text never loses a blank, so every view stays in use.
    const auto blanks = blockManager()->getBlocksByType2<ReadAndMatchBlock>();
    while (_views.size() < blanks.size())
        _backgrounds->addChild(_views.emplace_back(std::make_shared<MatchBlockView>()));
    for (size_t i = 0; i < blanks.size(); ++i) {
        // Views are reused, so each is bound anew and loses the filter that its former state left
        // on it.
        _views[i]->block = blanks[i];
        _views[i]->setFilter(nullptr);
        _views[i]->cover(characterBoxes(blanks[i]),
                         rt::colorOf(styleFactory().defaultBackgroundColor));
    }
}

void MatchRender::addDisplayObject(const rt::DisplayObject::Ptr& display, int index, bool isAfter,
                                   bool scaleToFontSize, QPointF offset) {
    // Scaling comes first, because the placeholder is spaced to the width the display has at that
    // moment.
    if (scaleToFontSize) scaleToFont(*display);
    insertPlaceholder(display, index, isAfter, offset);
    update();
}

std::vector<QRectF> MatchRender::getBlockPos(int blank) const {
    const bool exists = blank >= 0 && blank < std::ssize(_views);
    // A number out of range, such as 3 with three views, passes null on, and characterBoxes()
    // throws for it.
    return characterBoxes(exists ? _views[size_t(blank)]->block : nullptr);
}

MatchBlockView::Ptr MatchRender::viewOf(const TextBlock::Ptr& block) const {
    for (const MatchBlockView::Ptr& view : _views)
        if (view->block == block) return view;
    return nullptr;
}

MatchBlockView::Ptr MatchRender::viewAt(QPointF point) const {
    for (const MatchBlockView::Ptr& view : _views)
        if (view->covers(point)) return view;
    return nullptr;
}

ReadAndMatchBlock::Ptr MatchRender::getBlockOnTouch(const rt::DisplayObject& item) const {
    const QRectF bounds = item.getBounds(this);
    for (const MatchBlockView::Ptr& view : _views)
        if (view->getBounds().intersects(bounds)) return view->block;
    return nullptr;
}

void MatchRender::setBlockFilter(const TextBlock::Ptr& block, std::shared_ptr<rt::Filter> filter) {
    if (const MatchBlockView::Ptr view = viewOf(block)) view->setFilter(std::move(filter));
}

void MatchRender::setGlowView(MatchBlockView& view) {
    view.setFilter(rt::ShadowFilter::glow(glowColor, 1, glowBlur));
}

void MatchRender::followFinger(const rt::Touch& touch) {
    const MatchBlockView::Ptr touched = viewAt(touch.location(*this));
    if (touch.phase == rt::TouchPhase::Began) _pressed = touched;
    if (touch.phase == rt::TouchPhase::Moved && _isActive) {
        // All filters go before the one glow is set, including marks from setBlockFilter(). A
        // finger between the blanks leaves none glowing.
        for (const MatchBlockView::Ptr& view : _views)
            view->setFilter(nullptr);
        if (touched) setGlowView(*touched);
    }
    // A click needs the finger to lift from the blank it went down on. The test for null matters:
    // a touch that begins and ends beside the blanks has two equal null views.
    if (touch.phase == rt::TouchPhase::Ended && touched && touched == _pressed) {
        TextDataEvent click(TextRenderEvent::MATCH_BLOCK_CLICK, touched->block);
        dispatchEvent(click);
    }
}

void MatchRender::dispose() {
    _views.clear();
    _pressed.reset();
    ParagraphRender::dispose();
}

}  // namespace text
