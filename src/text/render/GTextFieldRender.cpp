/*
 * Hosts one renderer and passes its events on as its own. What the renderer reports only sets
 * flags in _pending; sendPendingEvents() runs on the stage's frame event, clears the flags and
 * dispatches, so repeated reports within a frame become one event. The view and block listeners
 * are attached at the renderer's first "EVENT_READY".
 */
#include "text/render/GTextFieldRender.h"

#include "runtime/base/Clock.h"
#include "runtime/display/Screen.h"
#include "text/render/VisualTextFieldRender.h"

namespace text {

namespace {

constexpr int readyDelay = 50;

}  // namespace

void GTextFieldRender::init(BlockManager::Ptr blocks, const ITextRender::Ptr& render,
                            const IStyleFactory& styles, Width width, bool removeKeyEvent) {
    _render = render;
    // Set before init(), which calls the renderer's setUp(), so that isHosted() already answers
    // true there.
    render->_isHosted = true;
    render->on(TextRenderEvent::EVENT_READY, _life, [this](rt::Event& e) { onRenderReady(e); });
    render->init(std::move(blocks), styles, width, removeKeyEvent);
    addChildAt(render, 0);
    // After the renderer, so that what it sends in a frame is passed on in the same one.
    rt::Screen::current().stage()->on(rt::events::ENTER_FRAME, _life,
                                      [this] { sendPendingEvents(); });
}

void GTextFieldRender::onRenderReady(rt::Event& event) {
    // It would bubble up as this object's own event of that name.
    event.stopPropagation();
    // Only the first event attaches the listeners. nextFrame() sends it once, so one that arrives
    // later is taken as a click on a link.
    if (std::exchange(_isReady, true)) {
        _pending.clickLink = true;
        return;
    }
    _render->on(TextRenderEvent::EVENT_VIEW_CHANGE, _life,
                [this] { _pending.refresh = _pending.focusChange = true; });
    _render->on(TextRenderEvent::EVENT_BLOCK_CHANGE, _life,
                [this] { _pending.blockChange = true; });
    _render->on(TextRenderEvent::EVENT_BLOCK_END, _life, [this] { _pending.blockEnd = true; });
    on(rt::events::TOUCH, _life, [this](rt::TouchEvent& touches) {
        if (const auto touch = touches.touch(*this, rt::TouchPhase::Began))
            _render->mockClick(touch->location(*this));
    });
    rt::clock().after(readyDelay, _life, [this] { dispatchEventWith(EVENT_READY); });
}

void GTextFieldRender::sendPendingEvents() {
    if (!isShown(*this)) return;
    const auto self = rt::shared(this);
    // Each flag is cleared before its event goes out, so a setNeedRefresh() from inside a handler
    // still counts for the next frame.
    if (std::exchange(_pending.refresh, false)) dispatchEventWith(EVENT_RENDER_COMPLETE);
    if (std::exchange(_pending.blockChange, false)) dispatchEventWith(EVENT_BLOCK_CHANGE);
    if (std::exchange(_pending.blockEnd, false)) dispatchEventWith(EVENT_BLOCK_END);
    // The flag is cleared even when there is no cursor box, so the request is dropped and does not
    // wait for a cursor.
    if (std::exchange(_pending.focusChange, false) && _render->lastFrame()) {
        TextFocusEvent event(*_render->lastFrame());
        dispatchEvent(event);
    }
    if (std::exchange(_pending.clickLink, false)) dispatchEventWith(EVENT_CLICK_LINK);
}

void GTextFieldRender::setShowCourser(bool isShown) {
    _render->setShowCourser(isShown);
    setNeedRefresh();
}

void GTextFieldRender::setTextHeight(double height) {
    _render->setTextHeight(height);
    _render->update();
}

void GTextFieldRender::autoSize() {
    if (const auto visual = textFieldRender<VisualTextFieldRender>()) visual->autoSize();
}

void GTextFieldRender::addDisplayObject(const rt::DisplayObject::Ptr& display, int index,
                                        bool isAfter, bool scaleToFontSize, QPointF offset) {
    // The renderer makes room first; the display then becomes a child here, above the text, in
    // coordinates that both share.
    _render->addDisplayObject(display, index, isAfter, scaleToFontSize, offset);
    addChild(display);
}

}  // namespace text
