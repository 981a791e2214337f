#pragma once

#include "objutil/PropertyStore.h"

namespace orvel {

/// The extra data of scenes, groups, modules and the app.
using PropertyBag = objutil::PropertyStore;

}  // namespace orvel
