#pragma once

#include "runtime/preload/AssetLoader.h"

#include <map>

namespace rt {

/// The loaders that every app has, by file type.
std::map<QString, AssetLoader::Maker> commonLoaders();

}  // namespace rt
