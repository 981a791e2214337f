/*
 * Turns a pair of loaded files, a description and a picture, into one finished object such as a
 * texture atlas, a bitmap font or a particle system. Each worker overrides build(), which receives
 * both parts and returns the result. Fonts and particles make their texture through textureOf(),
 * with the mipmap setting and scale of the store.
 */
#include "clientlib/preloading/UnpackedWorkers.h"

#include "clientlib/preloading/AssetType.h"
#include "clientlib/preloading/TextureBuilder.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/ParticleSystem.h"
#include "runtime/text/BitmapFont.h"

namespace {

rt::Texture::Ptr textureOf(const rt::Value& bitmap, const VantuAssetManager& store) {
    return store.textureBuilder().fromBitmap(bitmap.as<rt::Bitmap>()->image, store.useMipmaps,
                                             store.scaleFactor);
}

}  // namespace

QString UnpackedTextureWorker::typeOf(const QString& extension) const {
    // Asking for TEXTURE_PNG makes the picture reach build() as an rt::Texture; a plain PNG would
    // fail the cast there and give null.
    return extension == AssetType::PNG ? AssetType::TEXTURE_PNG : extension;
}

rt::Value UnpackedTextureWorker::build(const rt::XmlElement::Ptr& description,
                                       const rt::Value& picture) {
    return std::make_shared<rt::TextureAtlas>(picture.as<rt::Texture>(), description);
}

rt::Value UnpackedATFTextureWorker::build(const rt::XmlElement::Ptr& description,
                                          const rt::Value& picture) {
    // Only the value 1 turns mipmaps on, and the store's own useMipmaps has no say here.
    const bool useMipMaps = asset()->mipmapFlagValue == 1;
    const auto texture = store().textureBuilder().fromAtfData(
        picture.as<rt::Bytes>()->data, useMipMaps, 1, asset()->atfTexturePremutiplyAlpha);
    return std::make_shared<rt::TextureAtlas>(texture, description);
}

rt::Value UnpackedBitMapFontWorker::build(const rt::XmlElement::Ptr& description,
                                          const rt::Value& picture) {
    return std::make_shared<rt::BitmapFont>(textureOf(picture, store()), description);
}

rt::Value UnpackedParticleWorker::build(const rt::XmlElement::Ptr& description,
                                        const rt::Value& picture) {
    return std::make_shared<rt::ParticleSystem>(description, textureOf(picture, store()));
}
