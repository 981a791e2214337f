#pragma once

#include "runtime/base/EventDispatcher.h"
#include "text/model/TextBlock.h"

#include <QRectF>

namespace text {

/// What renderers send. Screens listen to the GTextFieldRender around them instead.
namespace TextRenderEvent {
inline const QString EVENT_READY = "EVENT_READY";                // after the first update
inline const QString EVENT_VIEW_CHANGE = "EVENT_VIEW_CHANGE";    // after updates
inline const QString EVENT_FOCUS_CHANGE = "EVENT_FOCUS_CHANGE";  // a tap placed the cursor
inline const QString EVENT_BLOCK_CHANGE = "EVENT_BLOCK_CHANGE";  // a block got the focus
inline const QString EVENT_BLOCK_END = "EVENT_BLOCK_END";        // typing ran off the last one
/// A tapped link is told by being ready once more.
inline const QString EVENT_CLICK_LINK = "EVENT_READY";
inline const QString MATCH_BLOCK_CLICK = "MATCH_BLOCK_CLICK";  // a TextDataEvent
}  // namespace TextRenderEvent

class TextDataEvent : public rt::Event {
public:
    TextDataEvent(const QString& type, TextBlock::Ptr block, bool bubbles = false)
        : Event(type, bubbles), block(std::move(block)) {}

    TextBlock::Ptr block;
};

/// The "EVENT_FOCUS_CHANGE" of a GTextFieldRender.
class TextFocusEvent : public rt::Event {
public:
    explicit TextFocusEvent(QRectF frame)
        : Event(TextRenderEvent::EVENT_FOCUS_CHANGE), frame(frame) {}

    /// The box of the character at the cursor, in the coordinates of the text.
    QRectF frame;
};

}  // namespace text
