/*
 * Prepares windows for a PopUpLayer: it centres them, sets up the opening tween and passes them
 * on. The layer starts that tween and does the stacking. After destroy(), or without a container,
 * calls do nothing.
 */
#include "clientlib/shellui/popups/PopUpDelegate.h"

namespace shellui {

PopUpDelegate::PopUpDelegate(const rt::Sprite::Ptr& popUpLayer, double screenWidth,
                             double screenHeight)
    : _width(int(screenWidth)), _height(int(screenHeight)) {
    if (popUpLayer) _layer.emplace(popUpLayer, _width, _height);
}

void PopUpDelegate::addPopUp(const rt::DisplayObject::Ptr& window, bool modal, int sortKey,
                             bool isCenter, quint32 modalColor, double modalAlpha, bool needTween) {
    if (!window || !_layer || _layer->contains(*window)) return;
    // Measured before the window shrinks to a tenth. Rounded towards zero: 501 wide on a screen of
    // 1280 gives 389, not 389.5.
    if (isCenter)
        window->setPosition(std::trunc((_width - window->width()) / 2),
                            std::trunc((_height - window->height()) / 2));
    std::shared_ptr<rt::Tween> opening;
    if (needTween) {
        window->setScale(0.1);
        opening = std::make_shared<rt::Tween>(window, 0.3);
        opening->scaleTo(1);
    }
    _layer->add({window, modal, sortKey, modalColor, modalAlpha, opening});
}

void PopUpDelegate::removePopUp(const rt::DisplayObject::Ptr& window) {
    if (window && _layer) _layer->remove(window);
}

void PopUpDelegate::removeAllPopView() {
    if (_layer) _layer->clear();
}

}  // namespace shellui
