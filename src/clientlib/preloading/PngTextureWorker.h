#pragma once

#include "runtime/preload/AssetLoader.h"

/// Makes a texture of a picture, in the scale of the store.
class PngTextureWorker : public rt::AssetLoader {
protected:
    void loaded(const QByteArray& file) override;
};
