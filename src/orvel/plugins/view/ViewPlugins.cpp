/*
 * Makes display objects on demand, hangs them into their parent and keeps an app's layers in the
 * order of their indexes. A parent set before init is only remembered, and onInit does the adding;
 * a later change adds at once.
 */
#include "orvel/plugins/view/ViewPlugins.h"

namespace orvel {

const rt::DisplayObject::Ptr& GpuViewPlugin::view() {
    if (!_view) _view = createDefaultView();
    return _view;
}

void GpuViewPlugin::setParentView(rt::Sprite* parentView) {
    if (std::exchange(_parentView, parentView) != parentView && isInited()) addToDisplayList();
}

void GpuViewPlugin::addToDisplayList() {
    // view() has to come first, because it fills _view.
    if (view() && _parentView) _parentView->addChild(_view);
}

void GpuViewPlugin::lockView() {
    setLocks(_locks + 1);
}

void GpuViewPlugin::unLockView() {
    setLocks(_locks - 1);
}

void GpuViewPlugin::clearLockView() {
    setLocks(0);
}

void GpuViewPlugin::setLocks(int locks) {
    // One unlock too many leaves -1, so the next lock gives 0 and the view still takes touches.
    if (std::exchange(_locks, locks) != locks && view()) _view->setTouchable(!isViewLocked());
}

void GpuViewPlugin::onInit() {
    OrvelPlugin::onInit();
    addToDisplayList();
}

void GpuViewPlugin::onDestroy() {
    _parentView = nullptr;
    // Asks _view and not view(), which would make a view only to dispose of it.
    if (_view) {
        _view->removeFromParent();
        _view->dispose();
    }
    OrvelPlugin::onDestroy();
}

rt::Sprite::Ptr LayersViewPlugin::getLayer(int index) {
    const auto [place, isNew] = _layers.try_emplace(index);
    if (isNew) {
        place->second = createDefaultLayer(index);
        // The map is sorted, so the distance counts the lower indexes: with layers 0 and 5, a new
        // 3 goes in at place 1.
        s_view()->addChildAt(place->second, int(std::distance(_layers.begin(), place)));
    }
    return place->second;
}

rt::Sprite::Ptr LayersViewPlugin::createDefaultLayer(int index) {
    const auto layer = std::make_shared<rt::Sprite>();
    layer->setName("Layer-" + QString::number(index));
    return layer;
}

}  // namespace orvel
