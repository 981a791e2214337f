#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/Records.h"
#include "shell/core/model/RemoteResRequest.h"

#include <QString>

#include <functional>
#include <map>
#include <memory>
#include <optional>

class DBProxy;
class EnvProxy;
class LocalStorageProxy;
class ServiceProxy;

/// What the three storages of downloaded files have in common: rows in the database that tell which
/// files there are, by course and name, and the download of one file.
class BaseStorageDelegate {
public:
    using OnComplete = std::function<void(qint64 bytes)>;
    using OnProgress = std::function<void(double percent)>;
    /// Gets the file that failed, or null when the download was dropped before its end.
    using OnFail = std::function<void(const rt::Asset::Ptr&)>;
    using Rows = std::map<QString, LocalStoreVo::Ptr>;

    /// The storage proxy owns its delegates.
    BaseStorageDelegate(LocalStorageProxy& storage, std::shared_ptr<DBProxy> db,
                        std::shared_ptr<EnvProxy> env, std::shared_ptr<ServiceProxy> service);
    virtual ~BaseStorageDelegate();

    /// Course id to name to row.
    const std::map<int, Rows>& dbDic() const { return _dbDic; }

protected:
    /// Rows of the type, under the given course or each under its own.
    void readRows(const QString& type, std::optional<int> courseId);
    /// Null when there is none.
    LocalStoreVo::Ptr row(int courseId, const QString& name) const;

    LocalStorageProxy& _storage;
    std::shared_ptr<DBProxy> _db;
    std::shared_ptr<EnvProxy> _env;
    std::shared_ptr<ServiceProxy> _service;
    std::map<int, Rows> _dbDic;
    rt::Lifetime _life;
};
