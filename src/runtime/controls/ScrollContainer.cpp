/*
 * Scrolls its own children: they live in the content sprite, and their furthest right and bottom
 * edges give the size.
 */
#include "runtime/controls/Scroller.h"

namespace rt {

ScrollContainer::ScrollContainer() {
    keepChildrenIn(content().get());
}

QSizeF ScrollContainer::contentSize() const {
    QSizeF size(0, 0);
    for (const DisplayObject::Ptr& child : children()) {
        const QRectF bounds = child->getBounds();
        size = size.expandedTo({bounds.right(), bounds.bottom()});
    }
    return size;
}

}  // namespace rt
