#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/net/FileLoader.h"
#include "runtime/preload/Asset.h"

#include <functional>
#include <memory>

namespace rt {

/// Turns the file of one asset into an object. A subclass either overrides loaded(), which gets the
/// bytes, or load(). It ends by calling complete() or fail(), once; then it has let go of the
/// asset.
///
/// From the start there are loaders for
///  - txt, js, html, htm, php, asp, aspx, jsp, cfm and cfg, which give a text,
///  - json: the parsed value, xml: an XmlElement,
///  - png, jpg, jpeg and gif: a Bitmap, mp3: a Sound, zip: a ZipArchive.
class AssetLoader : public SharedObject {
public:
    using Ptr = std::shared_ptr<AssetLoader>;
    using Maker = std::function<Ptr()>;

    /// One loader for each type in the whole app; the last registration wins.
    static void registerType(const QString& fileType, Maker make);
    template <class T>
    static void registerType(const QString& fileType) {
        registerType(fileType, [] { return std::make_shared<T>(); });
    }
    /// Null for an unknown type.
    static Ptr make(const QString& fileType);

    /// Takes the member bytes of the asset when it has some, else fetches its source.
    virtual void load(const Asset::Ptr& asset);
    /// Stops the work; nothing is reported any more.
    virtual void close();
    void dispose() override { close(); }

protected:
    /// Without an override the result is the Bytes. An exception from here or from load() fails the
    /// asset.
    virtual void loaded(const QByteArray& bytes);

    /// The asset has its result. Without one (none, or a null pointer) it fails.
    void complete(Value data);
    /// "assetError" names the culprit where there is one, as a file that belongs to this asset.
    void fail(const QString& reason, const Asset::Ptr& culprit = nullptr);
    void progress(qint64 loaded, qint64 total);
    /// For a step that comes later: what it throws fails the asset.
    void attempt(const std::function<void()>& step);
    /// Null once the loader has completed, failed or been closed.
    const Asset::Ptr& asset() const { return _asset; }

    Lifetime _life;

private:
    friend class Preloader;
    void tell(const QString& type, int status = 0);

    Asset::Ptr _asset;
    std::unique_ptr<FileLoader> _file;
};

}  // namespace rt
