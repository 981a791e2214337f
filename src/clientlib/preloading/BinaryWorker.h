#pragma once

#include "runtime/preload/AssetLoader.h"

/// Gives the bytes of a file that stands by itself.
class BinaryWorker : public rt::AssetLoader {
public:
    void load(const rt::Asset::Ptr& asset) override;
};
