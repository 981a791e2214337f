/*
 * Holds a size apart from the content's, and a link to the factory that built the container,
 * usable only while that factory lives.
 */
#include "plumo/SUContainer.h"

#include "plumo/SUComponentFactory.h"

#include <cmath>

namespace plumo {

namespace {

std::optional<double> ifNumber(double size) {
    return std::isnan(size) ? std::nullopt : std::optional(size);
}

}  // namespace

SUContainer::Ptr SUContainer::build(const Item&, Factory& factory) {
    auto container = std::make_shared<SUContainer>();
    // Null for a factory of another kind, and factory() then returns null as well.
    container->_factory = dynamic_cast<SUComponentFactory*>(&factory);
    if (container->_factory) container->_factoryLife = container->_factory->life().token();
    return container;
}

SUComponentFactory* SUContainer::factory() const {
    // The pointer does not own the factory, so the token must be asked before it is handed out.
    return isDisposed() || _factoryLife.expired() ? nullptr : _factory;
}

double SUContainer::width() const {
    return _width ? *_width : rt::Sprite::width();
}

double SUContainer::height() const {
    return _height ? *_height : rt::Sprite::height();
}

void SUContainer::setWidth(double width) {
    _width = ifNumber(width);
}

void SUContainer::setHeight(double height) {
    _height = ifNumber(height);
}

}  // namespace plumo
