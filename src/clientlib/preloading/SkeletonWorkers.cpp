/*
 * Unpacks skeleton archives into factories. loaded() parses the descriptions, then a chain of
 * callbacks makes the atlas texture, adds the background and completes the asset, since a texture
 * may arrive later than the call that asks for it. Subclasses change the file names, the way a
 * texture is made or the handling of the background, and keep the rest of the chain.
 */
#include "clientlib/preloading/SkeletonWorkers.h"

#include "clientlib/preloading/TexturePixels.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

namespace {

rt::SkeletonData::Ptr parseSkeleton(const QByteArray& description) {
    try {
        return rt::SkeletonData::parse(rt::XmlElement::parse(description));
    } catch (const rt::Error& error) {
        // The new message names the step that failed, as texture.xml is parsed too.
        throw rt::Error("[ERROR] parse skeleton xml error: " + error.message());
    }
}

}  // namespace

void SkeletonZipWorker::loaded(const QByteArray& file) {
    const auto zip = rt::ZipArchive::fromBytes(file);
    const auto factory = std::make_shared<CstSkeletontFactory>();
    factory->addSkeletonData(parseSkeleton(zip->require(SKELETON_XML)));
    const auto description = rt::XmlElement::parse(zip->require(TEXTURE_XML));
    // The callback holds the zip and the factory, because both are needed after loaded() may have
    // returned.
    withTexture(zip->require(textureName()), 1, [=, this](const rt::Texture::Ptr& texture) {
        factory->addTextureAtlas(std::make_shared<rt::TextureAtlas>(texture, description));
        addBackground(*zip, factory);
    });
}

void SkeletonZipWorker::addBackground(const rt::ZipArchive& zip, const Factory& factory) {
    const auto background = zip.read(backgroundName());
    // A missing background is no failure: the factory is complete without it.
    if (!background) return complete(factory);
    withTexture(*background, store().scaleFactor, [=, this](const rt::Texture::Ptr& texture) {
        factory->addTextureAtlas(texture, CstSkeletontFactory::SKELETON_BG_NAME);
        complete(factory);
    });
}

void SkeletonZipWorker::withTexture(const QByteArray& file, double scale,
                                    const TextureBuilder::Callback& use) {
    // Bound to _life because a second try can call back later. An exception from the next step
    // then has no caller in loaded() to catch it, so attempt() makes it fail the asset.
    makeTexture(file, scale, _life.bind([=, this](const rt::Texture::Ptr& texture) {
        if (!texture) return fail("the graphics processor does not take its pictures");
        attempt([&] { use(texture); });
    }));
}

void SkeletonZipWorker::makeTexture(const QByteArray& file, double scale,
                                    const TextureBuilder::Callback& use) const {
    // Mipmaps need a flag of 1 on the asset; the store's default is not asked here.
    store().textureBuilder().fromBitmapByCallback(use, texturePixelsOf(file), useMipMaps(), scale);
}

void ATFSkeletonZipWorker::makeTexture(const QByteArray& file, double scale,
                                       const TextureBuilder::Callback& use) const {
    // Calls back before it returns, and a failure comes as an exception instead of a null texture.
    use(store().textureBuilder().fromAtfData(file, useMipMaps(), scale,
                                             asset()->atfTexturePremutiplyAlpha));
}

void PngSkeletonZipWorker::addBackground(const rt::ZipArchive& zip, const Factory& factory) {
    const auto file = zip.read(BACKGROUND);
    if (!file) {
        static const rt::Logger log("PngSkeletonZipWorker");
        log.warn("no background found ,use mock img");
    }
    // Stands in for the background, so that the result has a bitmap even when the zip lacks one.
    QImage nothing(2, 2, QImage::Format_ARGB32);
    nothing.fill(Qt::transparent);
    const auto picture = file ? rt::Bitmap::decode(*file) : std::make_shared<rt::Bitmap>(nothing);
    complete(std::make_shared<PNGSkeletonWorkResult>(factory, picture));
}

void SkeletonMovieWorker::loaded(const QByteArray& file) {
    // No textures are made at this point; the packed bytes go straight to the factory.
    complete(rt::SkeletonFactory::fromPacked(file));
}
