/*
 * Loads the members of a file group through a preloader of its own, below the one that the asset
 * belongs to, and reports them as a single asset. Events of the inner preloader drive everything
 * after load(): progress is summed, a member's failure fails the whole, and completion hands both
 * results to the subclass's build().
 */
#include "clientlib/preloading/GroupLoadWorker.h"

#include "clientlib/preloading/AssetFactory.h"
#include "runtime/base/Error.h"

#include <QStringList>

// "pic/a?v=3" with "png" becomes "pic/a.png?v=3"; without a query the extension simply goes at the
// end.
QString GroupLoadWorker::urlAppendExt(const QString& source, const QString& extension) {
    const QStringList pieces = source.split('?');
    const bool hasQuery = pieces.size() == 2;
    return hasQuery ? pieces[0] + "." + extension + "?" + pieces[1] : source + "." + extension;
}

// Members keep the order of the extensions in fileType, and onPreloaderComplete() relies on it:
// "xml|png" puts the description at 0 and the picture at 1.
std::vector<rt::Asset::Ptr> GroupLoadWorker::getAssetsList(const rt::Asset& asset) const {
    std::vector<rt::Asset::Ptr> members;
    for (const QString& extension : asset.fileType.split('|')) {
        const QString url = urlAppendExt(asset.source, extension);
        members.push_back(
            AssetFactory::buildAsset(url, url, typeOf(extension), asset.group, asset.overwrite));
    }
    return members;
}

void GroupLoadWorker::load(const rt::Asset::Ptr& asset) {
    if (asset->zipBinaryData) throw rt::Error("no \"" + asset->fileType + "\" files from archives");
    _members = getAssetsList(*asset);
    _preloader = VantuPreloader::of(*asset).createSubPreloader();
    _preloader->add(_members);
    for (const char* type : {"assetStatus", "securityError"})
        _preloader->on(type, _life, [this](const rt::AssetEvent& event) { passOn(event); });
    _preloader->on("preloadProgress", _life, [this] { onPreloaderProgress(); });
    _preloader->on("assetError", _life,
                   [this](const rt::AssetEvent& failure) { fail(failure.text, failure.asset); });
    _preloader->on("complete", _life, [this] { onPreloaderComplete(); });
    _preloader->start();
}

void GroupLoadWorker::passOn(rt::AssetEvent event) {
    // A status of 200 is held back here; other statuses reach the listeners of the outer
    // preloader.
    const bool isNews = event.status != 200;
    if (isNews) asset()->preloader->dispatchEvent(event);
}

// Bytes are added up, not percentages: 30 of 100 and 50 of 300 are reported as 80 of 400.
void GroupLoadWorker::onPreloaderProgress() {
    qint64 loaded = 0;
    qint64 total = 0;
    for (const rt::Asset::Ptr& member : _members) {
        loaded += member->bytesLoaded;
        total += member->bytesTotal;
    }
    progress(loaded, total);
}

void GroupLoadWorker::onPreloaderComplete() {
    // attempt() turns an exception from build() into a failure of the asset.
    attempt([this] { complete(build(_members[0]->data.as<rt::XmlElement>(), _members[1]->data)); });
}

void GroupLoadWorker::close() {
    AssetLoader::close();
    // Closing may come before load() has made a preloader.
    if (_preloader) _preloader->stop();
    _preloader.reset();
    _members.clear();
}
