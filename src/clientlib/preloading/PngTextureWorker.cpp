/*
 * Decodes the loaded picture and has the store's builder make a texture of it, which completes the
 * asset, or fails it when null comes back.
 */
#include "clientlib/preloading/PngTextureWorker.h"

#include "clientlib/preloading/TextureBuilder.h"
#include "clientlib/preloading/TexturePixels.h"
#include "clientlib/preloading/VantuPreloader.h"

void PngTextureWorker::loaded(const QByteArray& file) {
    const VantuAssetManager& store = *VantuPreloader::of(*asset()).assetManager();
    const std::optional<int>& flag = asset()->mipmapFlagValue;
    const auto receive = _life.bind([this](const rt::Texture::Ptr& texture) {
        if (!texture) return fail("the graphics processor does not take the picture");
        complete(texture);
    });
    // An asset's own mipmap flag wins, with 1 meaning on; the store's setting counts only when the
    // flag is unset.
    store.textureBuilder().fromBitmapByCallback(
        receive, texturePixelsOf(file), flag ? flag == 1 : store.useMipmaps, store.scaleFactor);
}
