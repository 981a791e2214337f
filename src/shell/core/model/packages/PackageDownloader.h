#pragma once

#include "clientlib/preloading/VantuPreloader.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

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

    bool isRunning() const { return bool(_request); }
    /// Fails at once, with an empty reason, while another download runs.
    void start(Request request);
    /// Ends the download without a call.
    void stop();
    /// Ends the download; onFail gets the reason.
    void fail(const QString& reason);

    /// Until resume() no further file is asked for, also not by downloads that start meanwhile.
    void pause();
    void resume();

private:
    /// A package on its way: the record of its file, and the hash that the server lists.
    struct Item {
        int id;
        QString hash;
        rt::Asset::Ptr file;
    };
    VantuAssetManager& assets() const;
    Item itemOf(int packageId);
    bool isStored(const Item& item) const;
    void load();
    void loaded(const rt::Asset::Ptr& file);
    void reject(const Item& item);
    void store(const Item& item, const QByteArray& content);
    void record(const Item& item, qint64 size);
    void complete();
    void progress(double ratio) const;

    LocalStorageProxy& _storage;
    const StoragePaths& _paths;
    const PackageFiles& _files;
    PackageState& _packages;
    std::unique_ptr<Request> _request;
    std::vector<Item> _missing;
    qint64 _storedBytes = 0;
    std::shared_ptr<VantuPreloader> _preloader;
    /// What has come since the last download that was completed, with its hashes. As long as the
    /// server lists the same, it does not come again.
    std::map<int, QString> _hashes;
    bool _beInterrupt = false;
    /// Of the running download.
    rt::Lifetime _life;
};
