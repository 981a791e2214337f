#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Scroller.h"
#include "runtime/controls/TextRenderer.h"

namespace praxo {

/// A text to be read, "text", that scrolls in "container". The layout piece is kit-scrolltext;
/// whoever uses it registers "SUFScrollContainer" too.
class ScrollTextRenderer : public shellui::SUContainer {
public:
    static constexpr qint64 SHOW_AFTER = 300;  // ms

    void onCreateComplete() override;
    /// The text appears a moment later, from its top; then the callback runs.
    void updateText(const QString& str, std::function<void()> callbackFun = {});

    std::shared_ptr<rt::ScrollContainer> scrollContainer() const {
        return getItem<rt::ScrollContainer>("container");
    }
    std::shared_ptr<rt::NativeTextRenderer> textRenderer() const {
        return getItem<rt::NativeTextRenderer>("text");
    }
};

}  // namespace praxo
