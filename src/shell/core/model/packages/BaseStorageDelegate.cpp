#include "shell/core/model/packages/BaseStorageDelegate.h"

#include "clientlib/storage/LocalStorageUtil.h"
#include "clientlib/utils/ResUtil.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <QUrl>

BaseStorageDelegate::BaseStorageDelegate(LocalStorageProxy& storage, std::shared_ptr<DBProxy> db,
                                         std::shared_ptr<EnvProxy> env,
                                         std::shared_ptr<ServiceProxy> service, QString type,
                                         std::optional<int> courseId)
    : _storage(storage),
      _db(std::move(db)),
      _env(std::move(env)),
      _service(std::move(service)),
      _type(std::move(type)) {
    for (const LocalStoreVo::Ptr& vo : _db->getLocalStoreByType(_type)) {
        vo->courseId = courseId.value_or(vo->courseId);
        // Of several rows for one file the first counts.
        _dbDic[vo->courseId].emplace(vo->name, vo);
    }
}

BaseStorageDelegate::~BaseStorageDelegate() = default;

LocalStoreVo::Ptr BaseStorageDelegate::row(int courseId, const QString& name) const {
    const auto course = _dbDic.find(courseId);
    if (course == _dbDic.end()) return nullptr;
    const auto found = course->second.find(name);
    return found == course->second.end() ? nullptr : found->second;
}

void BaseStorageDelegate::saveRow(int courseId, const QString& name, bool downloaded,
                                  const QString& hash, qint64 size, bool isNew) {
    LocalStoreVo::Ptr& vo = _dbDic[courseId][name];
    if (!vo) vo = std::make_shared<LocalStoreVo>();
    vo->type = _type;
    vo->courseId = courseId;
    vo->name = name;
    vo->downloaded = downloaded;
    vo->hash = hash;
    vo->version = ServiceProxy::VERSION_CODE;
    vo->size = int(size);
    vo->scale = ResUtil::scaleFactor();
    vo->isNew = isNew;
    _db->saveAndUpdateLocalStore(vo);
}

int BaseStorageDelegate::downloadState(int courseId, const QString& name, const QString& hash,
                                       const QString& url) const {
    const LocalStoreVo::Ptr vo = row(courseId, name);
    const bool isThere = vo && vo->downloaded && storedFile(url).isFile();
    if (!isThere) return LocalStorageProxy::DL_STATE_NO;
    if (vo->hash != hash) return LocalStorageProxy::DL_STATE_OUT_DATE;
    return vo->isNew ? LocalStorageProxy::DL_STATE_NEW : LocalStorageProxy::DL_STATE_OK;
}

bool BaseStorageDelegate::isNoWebPage(const QByteArray& content) {
    constexpr qsizetype longestBlank = 100;
    return !content.first(std::min(content.size(), longestBlank)).trimmed().startsWith('<');
}

RemoteResRequest::Ptr BaseStorageDelegate::download(const rt::Asset::Ptr& asset,
                                                    const OnComplete& onComplete,
                                                    const OnProgress& onProgress,
                                                    const OnFail& onFail,
                                                    const ContentCheck& contentCheck) {
    const auto request = std::make_shared<RemoteResRequest>();
    request->assets = {asset};
    request->onComplete = _life.bind(onComplete);
    request->onProgress = onProgress;
    request->onFail = [onFail](const rt::Asset::Ptr& failed) {
        if (onFail) onFail(failed);
    };
    request->onDrop = [tell = request->onFail] { tell(nullptr); };
    request->fileCheck = [](const QFileInfo&) { return false; };
    request->contentCheck = contentCheck;
    _storage.sendNotification(NotificationName::SAVE_REMOTE_RES_LIST, request);
    return request;
}

QFileInfo BaseStorageDelegate::storedFile(const QString& url) const {
    return LocalStorageUtil::getFileByPath(_storage.getLocalPath(url),
                                           StorageDirectory::APPLICATION_STORAGE);
}

QString BaseStorageDelegate::storedUrl(const QString& url) const {
    return QUrl::fromLocalFile(storedFile(url).filePath()).toString();
}
