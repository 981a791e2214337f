#pragma once

#include "clientlib/preloading/VantuPreloader.h"
#include "runtime/base/Xml.h"
#include "runtime/preload/AssetLoader.h"

#include <QString>

#include <memory>
#include <vector>

/// Loads two files that belong together, as "xml|png", and makes one object of them. The address of
/// the asset lacks their extensions.
class GroupLoadWorker : public rt::AssetLoader {
public:
    void load(const rt::Asset::Ptr& asset) override;
    void close() override;

    /// Puts the extension before the address's query.
    static QString urlAppendExt(const QString& source, const QString& extension);

protected:
    /// The type that the file of that extension is loaded as.
    virtual QString typeOf(const QString& extension) const { return extension; }
    /// What it throws fails the asset.
    virtual rt::Value build(const rt::XmlElement::Ptr& description, const rt::Value& picture) = 0;
    const VantuAssetManager& store() const { return *_preloader->assetManager(); }

private:
    std::vector<rt::Asset::Ptr> getAssetsList(const rt::Asset& asset) const;
    void passOn(rt::AssetEvent event);
    void onPreloaderProgress();
    void onPreloaderComplete();

    std::shared_ptr<VantuPreloader> _preloader;
    std::vector<rt::Asset::Ptr> _members;  // the description first
};
