#pragma once

#include "clientlib/preloading/BinaryWorker.h"
#include "clientlib/preloading/CstSkeletontFactory.h"
#include "clientlib/preloading/TextureBuilder.h"
#include "clientlib/preloading/VantuPreloader.h"
#include "runtime/base/ZipArchive.h"
#include "runtime/display/Bitmap.h"

#include <memory>

/// "skeleton_zip": reads a skeleton, its pictures and perhaps a background out of a zip. The result
/// is a CstSkeletontFactory. The pictures of the skeleton have scale 1, the background that of the
/// store.
class SkeletonZipWorker : public rt::AssetLoader {
public:
    static inline const QString SKELETON_XML = "skeleton.xml";
    static inline const QString TEXTURE_XML = "texture.xml";
    static inline const QString TEXTURE_PNG = "texture.png";
    static inline const QString BG_TEXTURE_PNG = "bg.png";

protected:
    using Factory = std::shared_ptr<CstSkeletontFactory>;

    void loaded(const QByteArray& file) override;
    /// The skeleton and its pictures are there.
    virtual void addBackground(const rt::ZipArchive& zip, const Factory& factory);

    virtual QString textureName() const { return TEXTURE_PNG; }
    virtual QString backgroundName() const { return BG_TEXTURE_PNG; }
    virtual void makeTexture(const QByteArray& file, double scale,
                             const TextureBuilder::Callback& use) const;

    const VantuAssetManager& store() const { return *VantuPreloader::of(*asset()).assetManager(); }
    bool useMipMaps() const { return asset()->mipmapFlagValue == 1; }

private:
    /// Fails the asset when there is no texture.
    void withTexture(const QByteArray& file, double scale, const TextureBuilder::Callback& use);
};

/// "atf_skeleton_zip": the same with other files for the pictures.
class ATFSkeletonZipWorker : public SkeletonZipWorker {
public:
    static inline const QString TEXTURE_ATF = "texture.atf";
    static inline const QString BG_TEXTURE_ATF = "bg.atf";

protected:
    QString textureName() const override { return TEXTURE_ATF; }
    QString backgroundName() const override { return BG_TEXTURE_ATF; }
    void makeTexture(const QByteArray& file, double scale,
                     const TextureBuilder::Callback& use) const override;
};

/// What a "png_skeleton_zip" becomes. Whoever takes it owns both.
class PNGSkeletonWorkResult : public rt::SharedObject {
public:
    PNGSkeletonWorkResult(rt::SkeletonFactory::Ptr factory, rt::Bitmap::Ptr picture)
        : skeletonFactory(std::move(factory)), background(std::move(picture)) {}

    rt::SkeletonFactory::Ptr skeletonFactory;
    /// A transparent one when the zip has none.
    rt::Bitmap::Ptr background;
};

/// "png_skeleton_zip": the background stays a picture.
class PngSkeletonZipWorker : public SkeletonZipWorker {
public:
    static inline const QString BACKGROUND = "background.png";

protected:
    void addBackground(const rt::ZipArchive& zip, const Factory& factory) override;
};

/// A packed skeleton; the result is an rt::SkeletonFactory.
class SkeletonMovieWorker : public BinaryWorker {
protected:
    void loaded(const QByteArray& file) override;
};
