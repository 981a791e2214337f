#pragma once

#include "clientlib/shellui/scrolling/SUFScrollContainer.h"

namespace praxo {

/// Scrolls its children up and down, with a bar made of two parts of a skin.
///
///     const auto area = std::make_shared<ScrollArea>(box, skin.getItem("bar"),
///     skin.getItem("track"));
class ScrollArea : public shellui::SUFScrollContainer {
public:
    using Ptr = std::shared_ptr<ScrollArea>;

    /// Thumb and track leave their places in the skin.
    ScrollArea(const QRectF& box, const rt::DisplayObject::Ptr& thumb,
               const rt::DisplayObject::Ptr& track, BarMode mode = BarMode::Float);

    void setBox(const QRectF& box);
    void scrollToTop();
    /// Scrolls as little as is needed to show the content from `top` to `bottom`.
    void reveal(double top, double bottom, double seconds = 0);
};

}  // namespace praxo
