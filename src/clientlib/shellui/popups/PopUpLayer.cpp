/*
 * Keeps windows in a container ordered by sort key. The children of the container are the stacking
 * order; _windows only holds the data for each view, in the order of adding. After each add or
 * remove the mask is placed anew.
 */
#include "clientlib/shellui/popups/PopUpLayer.h"

#include "runtime/display/Screen.h"

#include <limits>

namespace shellui {

namespace {

/// The window stands as it would after its opening.
void finishOpening(const PopUpLayer::Window& window) {
    // A step longer than any tween ends it at once, so a removed window isn't left half grown.
    if (window.opening) window.opening->advanceTime(std::numeric_limits<float>::max());
}

}  // namespace

PopUpLayer::PopUpLayer(rt::Sprite::Ptr container, double width, double height)
    : _container(std::move(container)), _mask(std::make_shared<rt::Quad>(width, height)) {
    _mask->setName("popUpMask");
}

const PopUpLayer::Window* PopUpLayer::find(const rt::DisplayObject* view) const {
    for (const Window& window : _windows)
        if (window.view.get() == view) return &window;
    return nullptr;
}

void PopUpLayer::add(const Window& window) {
    // Some may have left without a word.
    std::erase_if(_windows, [&](const Window& other) { return !contains(*other.view); });
    // Searches from the top for a window whose key is not greater and goes right above it. With
    // keys 1, 5, 5 a new 5 lands on top and a 3 at index 1. The mask and foreign children are
    // passed over; if no window fits, the new one goes to the bottom.
    int index = _container->numChildren();
    for (; index > 0; --index) {
        const Window* below = find(_container->getChildAt(index - 1).get());
        if (below && below->sortKey <= window.sortKey) break;
    }
    _windows.push_back(window);
    _container->addChildAt(window.view, index);
    if (window.opening) rt::Screen::current().juggler().add(window.opening);
    placeMask();
}

void PopUpLayer::remove(const rt::DisplayObject::Ptr& view) {
    std::erase_if(_windows, [&](const Window& window) {
        if (window.view != view) return false;
        finishOpening(window);
        return true;
    });
    _container->removeChild(view);
    placeMask();
}

void PopUpLayer::clear() {
    // The list is emptied first, so that whatever a finishing tween calls finds no windows here.
    for (const Window& window : std::exchange(_windows, {}))
        finishOpening(window);
    _container->removeChildren();
}

void PopUpLayer::placeMask() {
    // Taken out first, as it would shift the indices. Inserting at the window's index then pushes
    // that window up by one: A, B with A modal becomes mask, A, B. Without a modal window it stays
    // out.
    _mask->removeFromParent();
    for (int index = _container->numChildren() - 1; index >= 0; --index) {
        const Window* window = find(_container->getChildAt(index).get());
        if (!window || !window->isModal) continue;
        _mask->setColor(window->maskColor);
        _mask->setAlpha(window->maskAlpha);
        _container->addChildAt(_mask, index);
        return;
    }
}

}  // namespace shellui
