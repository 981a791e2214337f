#pragma once

#include "clientlib/preloading/VantuPreloader.h"
#include "shell/core/model/KidoraErrorEvent.h"

#include <functional>
#include <map>
#include <memory>
#include <vector>

class LocalStorageProxy;
class PackageFiles;
class PackageState;
class StoragePaths;

/// Downloads packages and puts them into the storage. One download runs at a time, from start() to
/// the call that ends it.
class PackageDownloader {
public:
    struct Request {
        int courseId;
        std::vector<int> packIds;
        std::function<void(double ratio)> onProgress = {};
        std::function<void(qint64 bytes)> onComplete = {};
        OnFail onFail = {};
        /// The packages are marked as new.
        bool isUpdate = false;
        /// The course counts the packages.
        bool updateCourse = false;
    };

    PackageDownloader(LocalStorageProxy& storage, const StoragePaths& paths,
                      const PackageFiles& files, PackageState& packages)
        : _storage(storage), _paths(paths), _files(files), _packages(packages) {}
    ~PackageDownloader();

    bool isRunning() const { return bool(_request); }
    /// Fails at once, with an empty reason, while another download runs.
    void start(Request request);
    /// Ends the download without a call.
    void stop();
    /// Ends the download; onFail gets the reason.
    void fail(const QString& reason);

    void pause();
    void resume();

private:
    rt::Asset::Ptr assetOf(int packageId);
    void progress(double ratio) const;
    void storeNext();
    /// Null when that went well, else the reason.
    QString store(int packageId);
    void complete();

    LocalStorageProxy& _storage;
    const StoragePaths& _paths;
    const PackageFiles& _files;
    PackageState& _packages;
    std::unique_ptr<Request> _request;
    size_t _storedNum = 0;
    qint64 _storedBytes = 0;
    std::shared_ptr<VantuPreloader> _preloader;
    /// What was loaded stays in the asset store until it is written, also when the download ends
    /// before. These are the hashes that it was loaded for.
    std::map<int, QString> _hashes;
    bool _beInterrupt = false;
    /// Of the running download.
    rt::Lifetime _life;
};
