/*
 * Declares one function for each component that needs its own reading of attributes. They all have
 * the shape of a Builder, so the factory can register them under a component name.
 */
#pragma once

#include "plumo/Components.h"

/// How a theme's items describe the components of Components.h.
namespace plumo::builders {

rt::DisplayObject::Ptr tiledImage(const Item& item, Factory& factory);
rt::DisplayObject::Ptr scale9Image(const Item& item, Factory& factory);
rt::DisplayObject::Ptr check(const Item& item, Factory& factory);
// A side missing from the item becomes 100, with a warning in the log.
rt::DisplayObject::Ptr textField(const Item& item, Factory& factory);
rt::DisplayObject::Ptr label(const Item& item, Factory& factory);
rt::DisplayObject::Ptr textRenderer(const Item& item, Factory& factory);
rt::DisplayObject::Ptr scrollText(const Item& item, Factory& factory);
rt::DisplayObject::Ptr scrollContainer(const Item& item, Factory& factory);
rt::DisplayObject::Ptr list(const Item& item, Factory& factory);

}  // namespace plumo::builders
