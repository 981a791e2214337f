/*
 * Keeps the pop-up layer and carries out requests to add or remove its windows. Registration
 * creates the layer and announces its container; from then on a request is centred if wanted,
 * given its opening tween and handed to the layer with its mask settings. A window that cannot be
 * measured yet is centred again later, until that works or the window is removed.
 */
#include "shell/core/view/PopUpMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "shell/constant/NotificationName.h"

using shellui::UIHelper;

namespace {

/// The window grows from the middle of the screen to where it stands now.
std::shared_ptr<rt::Tween> zoomIn(const rt::DisplayObject::Ptr& window) {
    constexpr double seconds = 0.3;
    // The targets are read from the window's present place, so they must be set before the window
    // is shrunk and moved to the middle.
    auto tween = std::make_shared<rt::Tween>(window, seconds);
    tween->scaleTo(1);
    tween->moveTo(window->x(), window->y());
    window->setScale(0.1);
    window->setPosition(int(UIHelper::screenWidth) >> 1, int(UIHelper::screenHeight) >> 1);
    return tween;
}

}  // namespace

QStringList PopUpMdt::listNotificationInterests() const {
    return {NotificationName::ADD_POPUP, NotificationName::REMOVE_POPUP,
            NotificationName::REMOVE_COMMONPOPS};
}

void PopUpMdt::handleNotification(const rt::Notification& notification) {
    if (notification.name == NotificationName::ADD_POPUP) {
        // A body of another type, or one without a window, is ignored.
        const auto request = notification.body.as<PopUpViewConfig>();
        if (request && request->window) add(*request);
    } else if (notification.name == NotificationName::REMOVE_POPUP) {
        if (const auto window = notification.body.as<rt::DisplayObject>()) remove(window);
    } else {
        removeAll();
    }
}

void PopUpMdt::onRegister() {
    const auto container = std::make_shared<rt::Sprite>();
    _layer.emplace(container, UIHelper::screenWidth, UIHelper::screenHeight);
    sendNotification(NotificationName::NFT_SHOW_POPUP_LAYER, container);
}

void PopUpMdt::onRemove() {
    sendNotification(NotificationName::NFT_HIDE_POPUP_LAYER);
    // The windows leave the layer before its container is disposed, because disposing them is up
    // to whoever asked for them.
    removeAll();
    _layer->container()->dispose();
    _layer.reset();
}

void PopUpMdt::add(const PopUpViewConfig& request) {
    const rt::DisplayObject::Ptr& window = request.window;
    if (!_layer || _layer->contains(*window)) return;
    // Centring comes before zoomIn(), which takes the position it finds as the end of the
    // movement.
    if (request.isCenter) center(window);
    _layer->add({window, request.modal, request.sortKey, request.modalColor, request.modalAlpha,
                 request.needTween ? zoomIn(window) : nullptr});
}

void PopUpMdt::remove(const rt::DisplayObject::Ptr& window) {
    // Erasing the lifetime cancels a pending retry, which would otherwise go on moving a window
    // that has left the layer.
    _retries.erase(window.get());
    if (_layer) _layer->remove(window);
}

void PopUpMdt::removeAll() {
    _retries.clear();
    if (_layer) _layer->clear();
}

void PopUpMdt::center(const rt::DisplayObject::Ptr& window) {
    constexpr int retryAfter = 1000;
    try {
        UIHelper::gravityHorizontal(*window, "center", false);
        UIHelper::gravityVertical(*window, "center", false);
    } catch (const rt::Error&) {
        // What it shows cannot be measured yet.
        rt::clock().after(retryAfter, _retries[window.get()], [this, window] { center(window); });
    }
}
