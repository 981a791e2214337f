#pragma once

#include "clientlib/storage/StorageDirectory.h"
#include "runtime/facade/Facade.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/courses/CourseCatalogue.h"
#include "shell/core/model/packages/CoverLoader.h"
#include "shell/core/model/packages/DownloadTasks.h"
#include "shell/core/model/packages/PackageDownloader.h"
#include "shell/core/model/packages/PackageState.h"
#include "shell/core/model/packages/StoragePaths.h"

#include <QFileInfo>

#include <functional>
#include <memory>

class LibraryStorageDelegate;
class LibraryVideoStorageDelegate;
class MvStorageDelegate;

/// The courses that the app offers and everything that is downloaded for them. What it does is done
/// by its parts; this is the one place where the others ask for it.
///
/// A course consists of units, a unit of packages. The server lists the packages of a course, each
/// with a hash; a package that was written for another hash is to be updated. Questions that name a
/// course need that list: see initDlcState().
class LocalStorageProxy : public rt::Proxy {
public:
    static inline const QString NAME = "proxy_local_storage";

    using Call = std::function<void()>;
    using Ids = std::vector<int>;
    using OnProgress = std::function<void(double ratio)>;
    using OnBytes = std::function<void(qint64 bytes)>;

    // States of library packages and videos
    static constexpr int DL_STATE_NO = 0;
    static constexpr int DL_STATE_OK = 1;
    static constexpr int DL_STATE_NEW = 2;  // updated and not opened since
    static constexpr int DL_STATE_OUT_DATE = -1;

    LocalStorageProxy();
    ~LocalStorageProxy() override;
    void onRegister() override;
    using rt::Notifier::facade;

    /// Takes the shipped catalogue, and the newer one that was fetched, or null. Nothing else may
    /// be asked before.
    void initDataCfg(const rt::Value& courseCfg, const rt::Value& updateCfg);
    LibraryStorageDelegate& libraryDelegate() const { return *_libraryDelegate; }
    MvStorageDelegate& mvDelegate() const { return *_mvDelegate; }
    LibraryVideoStorageDelegate& libraryVideoDelegate() const { return *_libraryVideoDelegate; }

    // ---- The catalogue

    /// Course id to entry, as the catalogue's file has them.
    const rt::Value& course_data() const { return _catalogue.course_data(); }
    void setCourseData(const rt::Value& data) { _catalogue.setCourseData(data); }
    /// The app's family of courses; part of the names of remote files.
    const QString& course_type() const { return _catalogue.course_type(); }
    bool courseIdValidate(int id) const { return course_data().has(QString::number(id)); }
    CourseVo::Ptr getCourseVoById(int id) const { return _catalogue.getCourseVoById(id); }
    /// In no defined order.
    std::vector<CourseVo::Ptr> getCourseList() const { return _catalogue.getCourseList(); }
    const CourseCatalogue::Courses& dbCourseDic() const { return _catalogue.dbCourseDic(); }
    /// The course for a pupil without any; -1 when there is none.
    int freeCourseId() const { return _catalogue.freeCourseId(); }
    /// Brings the record of a course up to date with an entry of the catalogue.
    CourseVo::Ptr saveAndUpdateCourse(int courseId, const rt::Value& entry, bool isNew = false) {
        return _catalogue.saveAndUpdateCourse(courseId, entry, isNew);
    }
    /// Takes a course out of the catalogue. What is stored of it stays.
    void removeCourse(int courseId) { _catalogue.removeCourse(courseId); }
    /// The pupil has seen the new courses.
    void oldCourseState() { _catalogue.oldCourseState(); }

    // ---- Which packages there are

    /// Sees to it that the list of the course's packages is there and fresh.
    void initDlcState(int courseId, const Call& onFinish, const OnFail& onFail) {
        _packages.initDlcState(courseId, onFinish, onFail);
    }
    /// The same with the list of its videos.
    void initCourserRemoteResData(int courseId, const Call& callback, const OnFail& onFail) {
        _packages.initCourserRemoteResData(courseId, callback, onFail);
    }
    void checkAndDirtyAllCourseDlc() { _packages.checkAndDirtyAllCourseDlc(); }
    /// Whether the list of the current course's packages is fetched again when it is next needed.
    void setCurtCourseDlcDirty(bool value);

    bool checkDlcExist(int packageId) const { return _packages.checkDlcExist(packageId); }
    /// Whether the package is missing or old.
    bool checkDlcNeedUpdate(int packageId, int courseId) {
        return _packages.checkDlcNeedUpdate(packageId, courseId);
    }
    /// Whether the package was updated and not opened since.
    bool checkDlcPackIsNew(int packageId) const { return _packages.checkDlcPackIsNew(packageId); }
    Ids getUnitPackIds(int courseId, int unitId) const {
        return _packages.getUnitPackIds(courseId, unitId);
    }
    bool checkUnitDlcDownloaded(int courseId, int unitId) const {
        return _packages.checkUnitDlcDownloaded(courseId, unitId);
    }
    bool checkUnitDlcNeedUpdate(int courseId, int unitId) {
        return _packages.checkUnitDlcNeedUpdate(courseId, unitId);
    }
    /// Bytes on the tablet.
    qint64 checkUpdateLocalDlcSize(int packageId) {
        return _packages.checkUpdateLocalDlcSize(packageId);
    }
    /// For logs; null for a package that was never there.
    QString getDlcHashInfo(int packageId) const { return _packages.getDlcHashInfo(packageId); }
    /// Works out `needUpdate` of the courses.
    void checkCourseDlcUpdate() { _packages.checkCourseDlcUpdate(); }

    /// Records that a package was written. The caller saves the records that it gets.
    DBProxy::Records updateDlcState(int packageId, const QString& hash, qint64 size = 0,
                                    bool isNew = false, int courseId = -1,
                                    bool updateCourse = false) {
        return _packages.updateDlcState(packageId, hash, size, isNew, courseId, updateCourse);
    }
    /// The package turned out to be broken.
    void setDlcIsOutdate(int packageId, int courseId) {
        _packages.setDlcIsOutdate(packageId, courseId);
    }
    /// The package was opened.
    void oldDlcIsNewStatus(int packageId) { _packages.oldDlcIsNewStatus(packageId); }
    /// Deletes everything that was downloaded for a course.
    void deleteCourseAll(int courseId, const Call& onComplete, const Call& onFail) {
        _packages.deleteCourseAll(courseId, onComplete, onFail);
    }

    // ---- Downloads

    /// Free bytes up to which the pupil is warned.
    static constexpr qint64 MIN_SPACE = 300 * 1024 * 1024;
    static inline const QString MSG_NO_ENOGH_SPACE =
        "剩余存储空间较少，可能导致下载失败，要继续吗？";
    static inline const QString MSG_DOWNLOAD_FAIL = "下载出错了，请检查网络或者稍候重试。";

    // Reasons of failures
    static inline const QString FAIL_ERROR = "fail_error";
    static inline const QString FAIL_IO_ERROR = "fail_io_error";  // the tablet could not store it
    static inline const QString FAIL_EXIT = "fail_exit";          // the pupil left
    static inline const QString TASK_NO_COURSE = "TASK_NO_COURSE";

    // What comes of the wish to start a task
    static inline const QString TASK_READY = "TASK_READY";
    static inline const QString TASK_PENDING = "TASK_PENDING";  // there is another task
    static inline const QString TASK_DOING = "TASK_DOING";      // packages are being downloaded

    /// Asks the pupil when there is little space or no Wi-Fi.
    void checkBeforeDownload(const Call& toContinue, const Call& toCancel = {},
                             const QString& wifiWarnMsg = {});

    /// Downloads packages anew. Fails at once, with an empty reason, while other packages are being
    /// downloaded. Without a course they belong to the current one.
    void updatePackDlc(const Ids& packIds, const OnProgress& onProgress, const OnBytes& onComplete,
                       const OnFail& onFail, int courseId = -1);
    /// The same for those that are missing or old.
    void downloadErrorSrc(int courseId, const Ids& packIds, const OnProgress& onProgress,
                          const OnBytes& onComplete, const OnFail& onFail);

    // A task downloads what is missing or old, one file after the other. The callback gets
    // TASK_READY with [progress, progressInfoStr], TASK_PENDING or TASK_DOING. Then
    // LOAD_TASK_PROGRESS tells the same pair after each file, and LOAD_TASK_COMPLETE,
    // LOAD_TASK_FAIL or LOAD_TASK_INTERRUPT the end: [isUpdateTask, number of files, finished, to
    // be loaded, failed].
    using OnTask = DownloadTasks::Callback;
    void tryDownloadCourseAll(int courseId, const OnTask& callback, const OnFail& onFail,
                              bool isUpdate = false) {
        _tasks.tryDownloadCourseAll(courseId, callback, onFail, isUpdate);
    }
    /// Some units, and the videos of these names.
    void tryDownloadGroupAll(int courseId, const Ids& unitIds, const QStringList& mvs,
                             const OnTask& callback, const OnFail& onFail, bool isUpdate = false) {
        _tasks.tryDownloadGroupAll(courseId, unitIds, mvs, callback, onFail, isUpdate);
    }
    void tryDownloadOneUnitAll(int courseId, int unitId, const OnTask& callback,
                               const OnFail& onFail) {
        _tasks.tryDownloadOneUnitAll(courseId, unitId, callback, onFail);
    }
    /// Also one that waits for the lists of its course; that fails with FAIL_EXIT.
    void interruptCurtDownloadTask() { _tasks.interruptCurtDownloadTask(); }

    /// Ends the download of packages, which fails with FAIL_EXIT.
    void interruptByExit() { _downloader.fail(FAIL_EXIT); }
    // The app goes to the background and comes back.
    void interruptByLock() { _downloader.pause(); }
    void recoverFromLock() { _downloader.resume(); }

    // ---- Files

    /// The folder with pictures for the app's scale, on the content hosts and in the storage.
    const QString& assets_scale_factor() const { return _paths.assets_scale_factor(); }
    /// Where a file of the content hosts lies in the app's storage, which the path never leaves.
    /// Null when the address names no file, or one that is the app's own.
    QString getLocalPath(const QString& url) const { return _paths.getLocalPath(url); }
    QString getWrapperModulesUrl() const { return _paths.getWrapperModulesUrl(); }

    using FileCheck = std::function<bool(const QFileInfo&)>;
    static bool checkLocalStoreFile(const QString& filePath, const FileCheck& checkFun = {});
    static bool checkFileExist(const QFileInfo& file, const FileCheck& checkFun = {});
    /// In bytes; 0 when there is no such file.
    static qint64 checkLocalStoreFileSize(
        const QString& filePath, int storageDirType = StorageDirectory::APPLICATION_STORAGE);
    /// Also a folder with all that it holds.
    static void deleteLocalStoreFile(const QString& filePath,
                                     int storageDirType = StorageDirectory::APPLICATION_STORAGE);

    // Pictures, under their names in a group of the shell's asset store. One that cannot be had is
    // missing there in the end. `onDrop` is called in place of `onComplete` when somebody stopped
    // the load; without it onComplete is.
    void loadPictures(const std::vector<rt::Asset::Ptr>& pictures, const Call& onComplete,
                      const Call& onDrop) {
        _covers.load(pictures, onComplete, {}, onDrop);
    }
    /// Units of the current course, each under "unit_cover_" and its id. A failure ends the load.
    void loadUnitCover(const Call& onComplete, const Ids& unitIds, const Call& onFail = {},
                       const QString& group = AssetsConstant::GROUP_EXERCISE_COVER) {
        _covers.loadUnitCover(curtCourseId(), onComplete, unitIds, onFail, group);
    }
    void loadCourseCover(const Ids& ids, const Call& onComplete,
                         const QString& group = AssetsConstant::GROUP_COURSE_COVER,
                         const Call& onDrop = {}) {
        _covers.loadCourseCover(ids, onComplete, group, onDrop);
    }
    void loadCatagoryCover(const Ids& ids, const Call& onComplete,
                           const QString& group = AssetsConstant::GROUP_CATEGORY_COVER,
                           const Call& onDrop = {}) {
        _covers.loadCatagoryCover(ids, onComplete, group, onDrop);
    }
    /// Forgets the logos of the dirty codes, and loads those of the new ones.
    void loadSchoolLogo(const Call& onComplete, const QStringList& newSchoolCodes,
                        const QStringList& dirtySchoolCodes, const Call& onDrop = {}) {
        _covers.loadSchoolLogo(onComplete, newSchoolCodes, dirtySchoolCodes, onDrop);
    }
    // Delete the stored file, so that the next load fetches it again.
    void cleanCourseCover(int courseId) { _covers.cleanCourseCover(courseId); }
    void cleanCategoryCover(int categoryId) { _covers.cleanCategoryCover(categoryId); }

private:
    int curtCourseId() const;

    StoragePaths _paths{*this};
    CoverLoader _covers{*this, _paths};
    CourseCatalogue _catalogue{*this};
    PackageFiles _files{*this};
    PackageState _packages{*this, _files};
    PackageDownloader _downloader{*this, _paths, _files, _packages};
    DownloadTasks _tasks{*this, _packages, _downloader};
    std::unique_ptr<LibraryStorageDelegate> _libraryDelegate;
    std::unique_ptr<MvStorageDelegate> _mvDelegate;
    std::unique_ptr<LibraryVideoStorageDelegate> _libraryVideoDelegate;
};
