/*
 * Sets up the parts that keep courses, packages and library files, and adds what they need from
 * outside: the current course, the order of list and download, and helpers for stored files.
 * initDataCfg() has to run before the delegates are used, since their pointers are null until
 * then. Package downloads share one downloader, so the methods here look whether it is busy before
 * they touch a course's list.
 */
#include "shell/core/model/packages/LocalStorageProxy.h"

#include "clientlib/storage/LocalStorageUtil.h"
#include "runtime/base/Logger.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/packages/DownloadCheck.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LibraryVideoStorageDelegate.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <QDir>
#include <QUrl>

namespace {

const rt::Logger logger("LocalStorageProxy");

}  // namespace

LocalStorageProxy::LocalStorageProxy() : Proxy(NAME) {}

// Defined here because the header only declares the delegates, and unique_ptr needs their full
// types to delete them.
LocalStorageProxy::~LocalStorageProxy() = default;

void LocalStorageProxy::onRegister() {
    LocalStorageUtil::printDirectories();
}

void LocalStorageProxy::initDataCfg(const rt::Value& courseCfg, const rt::Value& updateCfg) {
    logger.info("initCourseData begin");
    // A fetched catalogue replaces the shipped one as a whole, nothing is merged here. The course
    // type comes from the shipped configuration in both cases.
    _catalogue.load(updateCfg.isObject() ? updateCfg : courseCfg["course_data"],
                    courseCfg["course_type"].text());
    _packages.load(courseCfg);

    const auto db = facade().proxy<DBProxy>();
    const auto env = facade().proxy<EnvProxy>();
    const auto service = facade().proxy<ServiceProxy>();
    // A second call would replace the delegates, and references handed out before would then be
    // invalid.
    _libraryDelegate = std::make_unique<LibraryStorageDelegate>(*this, db, env, service);
    _mvDelegate = std::make_unique<MvStorageDelegate>(*this, db, env, service);
    _libraryVideoDelegate = std::make_unique<LibraryVideoStorageDelegate>(*this, db, env, service);
    logger.info("init local storage proxy done");
}

int LocalStorageProxy::curtCourseId() const {
    const auto shelf = facade().proxy<CourseProxy>();
    // 0 stands for no course while there is no CourseProxy.
    return shelf ? shelf->curtCourseId() : 0;
}

void LocalStorageProxy::setCurtCourseDlcDirty(bool value) {
    _packages.setCourseDlcDirty(curtCourseId(), value);
}

void LocalStorageProxy::checkBeforeDownload(const Call& toContinue, const Call& toCancel,
                                            const QString& wifiWarnMsg) {
    // The check object is gone once run() returns, so an answer that comes later must not depend
    // on it.
    DownloadCheck(*this, toContinue, toCancel, wifiWarnMsg).run();
}

void LocalStorageProxy::updatePackDlc(const Ids& packIds, const OnProgress& onProgress,
                                      const OnBytes& onComplete, const OnFail& onFail,
                                      int courseId) {
    const int course = courseId < 0 ? curtCourseId() : courseId;
    // The mark has to be set before the start. While another download runs the start fails anyway,
    // so the course is then left as it was.
    if (!_downloader.isRunning()) _packages.setCourseUnchecked(course);
    _downloader.start({course, packIds, onProgress, onComplete, onFail, true, true});
}

void LocalStorageProxy::downloadErrorSrc(int courseId, const Ids& packIds,
                                         const OnProgress& onProgress, const OnBytes& onComplete,
                                         const OnFail& onFail) {
    // The choice is made inside the lambda because checkDlcNeedUpdate() needs the course's list.
    // If of 4, 5 and 6 only 5 is current, the downloader gets 4 and 6.
    const auto load = [=, this] {
        Ids missing;
        for (int id : packIds)
            if (checkDlcNeedUpdate(id, courseId)) missing.push_back(id);
        // Callers get 0 here instead of the number of bytes, and may leave onComplete empty.
        const auto done = [onComplete](qint64) {
            if (onComplete) onComplete(0);
        };
        _downloader.start({courseId, missing, onProgress, done, onFail, false, true});
    };
    // With a download under way it fails, as it would after the list has come.
    if (_downloader.isRunning()) return load();
    initDlcState(courseId, load, onFail);
}

bool LocalStorageProxy::checkLocalStoreFile(const QString& filePath, const FileCheck& checkFun) {
    constexpr int storage = StorageDirectory::APPLICATION_STORAGE;
    // An empty path would mean the storage folder itself, which is no stored file.
    return !filePath.isEmpty() &&
           checkFileExist(LocalStorageUtil::getFileByPath(filePath, storage), checkFun);
}

bool LocalStorageProxy::checkFileExist(const QFileInfo& file, const FileCheck& checkFun) {
    // checkFun is called only for a file that exists. Without it, existence is enough.
    return file.exists() && (!checkFun || checkFun(file));
}

qint64 LocalStorageProxy::checkLocalStoreFileSize(const QString& filePath, int storageDirType) {
    return LocalStorageUtil::getFileByPath(filePath, storageDirType).size();
}

void LocalStorageProxy::deleteLocalStoreFile(const QString& filePath, int storageDirType) {
    const QFileInfo file = LocalStorageUtil::getFileByPath(filePath, storageDirType);
    // An empty path leads to the storage's own folder. Comparing the places, not the texts, keeps
    // it from being deleted with all its content.
    const bool isWholeStorage = file == LocalStorageUtil::getFileByPath("", storageDirType);
    if (!file.exists() || isWholeStorage) return;
    // isDir() follows links. A link to a folder must be removed as a file, or the content of the
    // folder it points to would be deleted.
    const bool isFolder = file.isDir() && !file.isSymLink();
    const bool isDeleted =
        isFolder ? QDir(file.filePath()).removeRecursively() : QFile::remove(file.filePath());
    // The failure is only logged, and the caller is not told. A folder may by then have lost part
    // of its content.
    if (!isDeleted)
        logger.error("delete local store file error:" +
                     QUrl::fromLocalFile(file.filePath()).toString());
}
