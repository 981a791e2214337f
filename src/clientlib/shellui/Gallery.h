#pragma once

#include "clientlib/shellui/SUComponentFactory.h"

namespace shellui {

/// All component types of the kit side by side: the component "gallery" of ui_cfg/gallery_cfg.xml,
/// whose definitions and resources the factory must have.
SUContainer::Ptr createGallery(SUComponentFactory& factory);

}  // namespace shellui
