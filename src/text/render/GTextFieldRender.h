#pragma once

#include "text/render/TextFieldRender.h"

namespace text {

/// A rich text on a screen: a renderer with the displays that stand in its text above it.
///
///     const auto view = std::make_shared<GTextFieldRender>();
///     const auto passage = view->init<ClozeRender>(blocks, parser.styleFactory(), 830);
///     view->on(GTextFieldRender::EVENT_READY, _life, [this] { addAnswerBoxes(); });
///
/// A touch that begins on it is a tap on the text.
class GTextFieldRender : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<GTextFieldRender>;
    using Width = ITextRender::Width;

    /// Once, 50 ms after the first layout, also off the stage.
    static inline const QString EVENT_READY = "EVENT_READY";
    // These come at most once a frame, in this order, and wait while the text is not shown.
    static inline const QString EVENT_RENDER_COMPLETE = "EVENT_RENDER_COMPLETE";
    static inline const QString EVENT_BLOCK_CHANGE = "EVENT_BLOCK_CHANGE";
    static inline const QString EVENT_BLOCK_END = "EVENT_BLOCK_END";
    /// A TextFocusEvent, after every update of a text that has had a cursor.
    static inline const QString EVENT_FOCUS_CHANGE = "EVENT_FOCUS_CHANGE";
    static inline const QString EVENT_CLICK_LINK = "EVENT_CLICK_LINK";

    /// Makes the renderer, and answers it.
    template <class Render = TextFieldRender>
    std::shared_ptr<Render> init(BlockManager::Ptr blocks, const IStyleFactory& styles = {},
                                 Width width = {}, bool removeKeyEvent = false) {
        const auto render = std::make_shared<Render>();
        init(std::move(blocks), render, styles, width, removeKeyEvent);
        return render;
    }
    /// The same with a new renderer that the caller chose.
    void init(BlockManager::Ptr blocks, const ITextRender::Ptr& render, const IStyleFactory& styles,
              Width width, bool removeKeyEvent = false);

    /// Null when it is of another class.
    template <class Render = ITextRender>
    std::shared_ptr<Render> textFieldRender() const {
        return std::dynamic_pointer_cast<Render>(_render);
    }

    /// Asks for an "EVENT_RENDER_COMPLETE".
    void setNeedRefresh(bool isNeeded = true) { _pending.refresh = isNeeded; }
    /// Whether a real keyboard types into it.
    void setEnable(bool isEnabled) { _render->setEnable(isEnabled); }
    /// The cursor does not blink.
    void setShowCourser(bool isShown);
    void setDebug(bool isOn) { _render->setDebug(isOn); }
    /// What the on-screen keyboard sent.
    void keyDown(const QString& key) { _render->keyDown(key); }
    void setTextHeight(double height);
    /// Only a VisualTextFieldRender does.
    void autoSize();

    /// Shows a picture in the text, before or after the block at that position.
    void addDisplayObject(const rt::DisplayObject::Ptr& display, int index, bool isAfter = false,
                          bool scaleToFontSize = true, QPointF offset = {});
    /// Shows a display that the caller has a ParagraphRender place.
    void addDisplay(const rt::DisplayObject::Ptr& display) { addChild(display); }

private:
    struct Pending {
        bool refresh = true;
        bool blockChange = false;
        bool blockEnd = false;
        bool focusChange = false;
        bool clickLink = false;
    };

    void onRenderReady(rt::Event& event);
    void sendPendingEvents();

    ITextRender::Ptr _render;
    Pending _pending;
    bool _isReady = false;
};

}  // namespace text
