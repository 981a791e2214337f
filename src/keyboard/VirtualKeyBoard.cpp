/*
 * Shows one shared keyboard on the native stage and slides it in and out at the lower edge.
 * setTarget() builds the layout and shows it, and hide() slides it away. The flag _isActive
 * decides where restingY() and slide() aim, so it is set before they are called. A hidden grid
 * stays on the stage, transparent and below the edge, until destroy() takes it off.
 */
#include "keyboard/VirtualKeyBoard.h"

#include "runtime/display/Tween.h"

namespace keyboard {

namespace {

constexpr double slideTime = 0.5;
constexpr double hiddenDistance = 50;  // below the edge of the screen

}  // namespace

VirtualKeyBoard& VirtualKeyBoard::getInstance() {
    static const std::shared_ptr<VirtualKeyBoard> instance(new VirtualKeyBoard);
    return *instance;
}

VirtualKeyBoard::VirtualKeyBoard() {
    makeGrid();
}

void VirtualKeyBoard::makeGrid() {
    _keyboard = std::make_shared<KeyBoardUI>([this] { hide(); });
    _isActive = false;
}

void VirtualKeyBoard::init() {
    const auto& stage = rt::Screen::current().nativeStage();
    if (stage == _stage.lock()) return;
    // A screen takes with it what stands on it.
    if (_keyboard->isDisposed()) makeGrid();
    _stage = stage;
    // Ends the resize listener on the former stage before one is added to the new.
    _life.restart();
    stage->on(rt::events::RESIZE, _life, [this] { resize(); });
}

void VirtualKeyBoard::setTarget(const QString& keyboardType) {
    init();
    // While the keyboard is up, a request for another type changes nothing.
    if (_isActive) return;
    _keyboard->build(keyboardType);
    show();
}

void VirtualKeyBoard::show() {
    init();
    // As long as the panel given to hideDuring() lives, the keyboard stays away.
    if (!_panel.expired()) return;
    const auto stage = _stage.lock();
    _keyboard->setY(stage->stageHeight());
    _keyboard->setAlpha(0);
    // Must come before slide(), because restingY() asks the grid for its stage.
    stage->addChild(_keyboard);
    _isActive = true;
    slide();
}

void VirtualKeyBoard::hide() {
    _isActive = false;
    if (_keyboard->stage()) slide();
    dispatchEventWith(CLOSE);
}

void VirtualKeyBoard::hideDuring(rt::Lifetime::Token panel) {
    // Stored first, so a CLOSE listener that calls show() is already refused.
    _panel = std::move(panel);
    hide();
}

void VirtualKeyBoard::destroy() {
    _isActive = false;
    if (_keyboard->stage()) stopTweens();
    _keyboard->removeFromParent();
}

void VirtualKeyBoard::resize() {
    if (!_keyboard->stage()) return;
    _keyboard->build();
    _keyboard->setY(restingY());
    // An alpha short of its goal means a slide was under way; it is started again, since its tween
    // still aims at the old height.
    const bool isSliding = _keyboard->alpha() != (_isActive ? 1 : 0);
    if (isSliding) slide();
}

double VirtualKeyBoard::restingY() const {
    // On a stage 768 high, a grid of 350 rests at 418 when active and at 818 when hidden.
    return _keyboard->stage()->stageHeight() + (_isActive ? -_keyboard->height() : hiddenDistance);
}

void VirtualKeyBoard::slide() {
    stopTweens();
    const auto tween = std::make_shared<rt::Tween>(_keyboard, slideTime, "easeOutQuart");
    tween->fadeTo(_isActive ? 1 : 0);
    tween->animate("y", restingY());
    rt::Screen::current().juggler().add(tween);
}

void VirtualKeyBoard::stopTweens() {
    rt::Juggler& juggler = rt::Screen::current().juggler();
    juggler.removeTweens(_keyboard.get());
    // The feedback tweens belong to the keys, so removing those of the grid would leave them
    // running.
    for (const IKey::Ptr& key : _keyboard->keys())
        juggler.removeTweens(key.get());
}

}  // namespace keyboard
