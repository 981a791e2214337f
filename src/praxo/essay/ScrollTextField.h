#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/writing/CaretEditor.h"
#include "runtime/controls/Scroller.h"

namespace praxo::essay {

/// A free text, "text", that scrolls in "container" on its touch area "bgArea".
class ScrollTextField : public shellui::SUContainer {
public:
    /// Its data tells whether the text is empty.
    static inline const QString TEXT_CHANGE = "text_change";
    /// Its data is the top of the caret.
    static inline const QString CURSOR_UPDATE = "cursor_update";

    void onCreateComplete() override;

    const QString& text() const { return _editor->text(); }
    void keyDown(const QString& key);
    void clear();
    /// At the caret, without an event.
    void append(const QString& str);
    int focusIndex() const { return _editor->focusIndex(); }
    /// Negative: to the end.
    void setFocusIndex(int index) { _editor->setFocusIndex(index); }
    /// Behind that character, or as CaretEditor says.
    void updateCursor(int index = CaretEditor::STAY);
    int characterAt(const rt::Touch& touch) const { return _editor->characterAt(touch); }
    /// Whether the caret shows.
    void setEnable(bool isEnabled);
    /// The text is a little narrower.
    void setScrollSize(const QSizeF& size);

    std::shared_ptr<rt::ScrollContainer> scrollContainer() const {
        return getItem<rt::ScrollContainer>("container");
    }
    rt::DisplayObject::Ptr touchArea() const { return getItem("bgArea"); }
    shellui::VantuTextField::Ptr textRenderer() const {
        return getItem<shellui::VantuTextField>("text");
    }

private:
    void refresh();
    void fitTouchArea();

    std::optional<CaretEditor> _editor;
};

}  // namespace praxo::essay
