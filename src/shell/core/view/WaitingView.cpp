/*
 * Turns a picture around the view's origin by a tween on the juggler, while an invisible quad the
 * size of the screen catches touches.
 */
#include "shell/core/view/WaitingView.h"

#include "clientlib/preloading/GpuDisplayUtil.h"
#include "clientlib/shellui/UIHelper.h"

#include <numbers>

using shellui::UIHelper;

WaitingView::WaitingView(const rt::Image::Ptr& image, double period)
    : _spinner(std::make_shared<rt::Sprite>()), _period(period) {
    setName("waitingView");
    const auto shield = std::make_shared<rt::Quad>(UIHelper::screenWidth, UIHelper::screenHeight);
    shield->setAlpha(0);
    // Centred on the origin, so the quad covers the screen only when the view stands in its
    // middle.
    shield->setPosition(-UIHelper::screenWidth / 2, -UIHelper::screenHeight / 2);
    addChild(shield);
    image->setPosition(-image->width() / 2, -image->height() / 2);
    _spinner->addChild(image);
    addChild(_spinner);
}

void WaitingView::play() {
    // A second call keeps the running tween.
    if (_turn || isDisposed()) return;
    _turn = std::make_shared<rt::Tween>(_spinner, _period);
    _turn->animate("rotation", _spinner->rotation() + 2 * std::numbers::pi);
    _turn->repeatCount = 0;
    GpuDisplayUtil::addToJuggler(_turn);
}

void WaitingView::stop() {
    GpuDisplayUtil::removeFromJuggler(_turn);
    _turn.reset();
}

void WaitingView::destroy() {
    // The tween leaves the juggler before the spinner it turns is disposed.
    stop();
    rt::Sprite::dispose();
}
