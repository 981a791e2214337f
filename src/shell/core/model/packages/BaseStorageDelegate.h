#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/database/Records.h"
#include "shell/core/model/packages/RemoteResRequest.h"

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

    /// The course id of what belongs to the library.
    static constexpr int NO_COURSE = -1;

    virtual ~BaseStorageDelegate();

    /// Course id to name to row.
    const std::map<int, Rows>& dbDic() const { return _dbDic; }

protected:
    /// Takes the rows of the type from the database, each under its own course or all under one.
    BaseStorageDelegate(LocalStorageProxy& storage, std::shared_ptr<DBProxy> db,
                        std::shared_ptr<EnvProxy> env, std::shared_ptr<ServiceProxy> service,
                        QString type, std::optional<int> courseId = {});

    /// Null when there is none.
    LocalStoreVo::Ptr row(int courseId, const QString& name) const;
    void saveRow(int courseId, const QString& name, bool downloaded, const QString& hash,
                 qint64 size, bool isNew = false);
    /// One of LocalStorageProxy::DL_STATE_…, for the hash that the file should have.
    int downloadState(int courseId, const QString& name, const QString& hash,
                      const QString& url) const;

    using ContentCheck = std::function<bool(const QByteArray&)>;
    /// A network that wants a login first answers anything with its page, and calls that a success.
    static bool isNoWebPage(const QByteArray& content);
    /// Downloads a file, also when it is there already.
    RemoteResRequest::Ptr download(const rt::Asset::Ptr& asset, const OnComplete& onComplete,
                                   const OnProgress& onProgress, const OnFail& onFail,
                                   const ContentCheck& contentCheck = isNoWebPage);

    QFileInfo storedFile(const QString& url) const;
    /// The address of the stored file.
    QString storedUrl(const QString& url) const;

    LocalStorageProxy& _storage;
    std::shared_ptr<DBProxy> _db;
    std::shared_ptr<EnvProxy> _env;
    std::shared_ptr<ServiceProxy> _service;

private:
    QString _type;
    std::map<int, Rows> _dbDic;

protected:
    rt::Lifetime _life;
};
