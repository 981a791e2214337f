/*
 * Sets up a scroller from a layout item and takes it apart again in a fixed order.
 */
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUFScrollContainer> SUFScrollContainer::build(const rt::XmlElement::Ptr& item,
                                                              SUComponentFactory& factory) {
    auto view = std::make_shared<SUFScrollContainer>();
    attributes::setUpScroller(*view, *item, factory, "float");
    return view;
}

void SUFScrollContainer::dispose() {
    if (isDisposed()) return;
    // Leaving the parent may drop the last other reference; this one keeps the object alive until
    // the end of the method.
    const auto self = weak_from_this().lock();
    if (vo()) removeFromParent();
    destroyParts();
    rt::ScrollContainer::dispose();
}

}  // namespace shellui
