/*
 * Runs one download task at a time, item after item. start() fills a task, lets findMissing() sort
 * out what is absent or old, and keeps it in _curtDownloadTask, which blocks further tasks while
 * it is set. toStartNextTaskItem() then starts a download whose callback leads through
 * itemComplete() back to it, until no item is left and complete() ends the task. A failed item or
 * an interruption ends it early through release().
 */
#include "shell/core/model/packages/DownloadTasks.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"

namespace {

const rt::Logger logger("LocalStorageProxy");

rt::Value progressOf(const DownloadTask& task) {
    return rt::Value::list({task.progress(), task.progressInfoStr()});
}

rt::Value resultOf(const DownloadTask& task) {
    return rt::Value::list({task.isUpdateTask, task.totalNum(), task.finishedNum(),
                            task.needLoadNum(), task.loadFailNum()});
}

void countDownloads(const DownloadTask& task) {
    CourseVo& course = *task.course;
    // In an update, old packages still count as downloaded. With 10 packages of which 4 are old,
    // the course shows 10 from the start and not 6.
    course.assetsDownloaded = task.isUpdateTask ? task.presentNum() : task.finishedNum();
    course.assetsDownloadedSize = task.downloadedSize;
}

}  // namespace

// ---- Making a task

void DownloadTasks::tryDownloadCourseAll(int courseId, const Callback& callback,
                                         const OnFail& onFail, bool isUpdate) {
    prepare(courseId, callback, onFail, [=, this](DownloadTask& task) {
        task.isUpdateTask = isUpdate;
        // This runs in start(), after prepare() has had the package lists fetched.
        task.packageIds = _packages.getCoursePackIds(courseId);
        task.mvDataList = _storage.mvDelegate().getKnownMvs(courseId);
        task.updateFunction = countDownloads;
        // complete() calls this before it saves the course, so the cleared flag is stored too.
        task.completeFunction = [](const DownloadTask& done) { done.course->needUpdate = false; };
    });
}

void DownloadTasks::tryDownloadGroupAll(int courseId, const std::vector<int>& unitIds,
                                        const QStringList& mvs, const Callback& callback,
                                        const OnFail& onFail, bool isUpdate) {
    prepare(courseId, callback, onFail, [=, this](DownloadTask& task) {
        task.isUpdateTask = isUpdate;
        // The counts of this task cover the chosen units only, so no updateFunction writes them
        // into the course as its totals.
        task.autoUpdateCourse = true;
        task.mvDataList = mvs;
        for (int unitId : unitIds) {
            const std::vector<int> ids = _packages.getUnitPackIds(courseId, unitId);
            task.packageIds.insert(task.packageIds.end(), ids.begin(), ids.end());
        }
    });
}

void DownloadTasks::tryDownloadOneUnitAll(int courseId, int unitId, const Callback& callback,
                                          const OnFail& onFail) {
    // No lists are fetched first, unlike in prepare(): the task takes the packages that _packages
    // knows already, and no videos.
    if (!mayStart(courseId, callback, onFail)) return;
    start(courseId, callback, [=, this](DownloadTask& task) {
        task.autoUpdateCourse = true;
        task.packageIds = _packages.getUnitPackIds(courseId, unitId);
    });
}

void DownloadTasks::prepare(int courseId, const Callback& callback, const OnFail& onFail,
                            const Fill& fill) {
    if (!mayStart(courseId, callback, onFail)) return;
    const auto listsKnown = [=, this, wish = _life.token()] {
        // interruptCurtDownloadTask() restarts _life, which expires the token of a wish whose
        // lists are still being fetched. The test comes before anything of this object is touched.
        if (wish.expired())
            return onFail(std::make_shared<KidoraErrorEvent>(LocalStorageProxy::FAIL_EXIT));
        // Another download may have been faster.
        if (mayStart(courseId, callback, onFail)) start(courseId, callback, fill);
    };
    _packages.initCourserRemoteResData(courseId, listsKnown, onFail);
}

// On false the caller has been answered already, through onFail for an unknown course or through
// callback for a busy queue, so it just returns.
bool DownloadTasks::mayStart(int courseId, const Callback& callback, const OnFail& onFail) const {
    const bool isKnown = bool(_storage.getCourseVoById(courseId));
    if (!isKnown)
        onFail(std::make_shared<KidoraErrorEvent>(LocalStorageProxy::TASK_NO_COURSE));
    else if (_curtDownloadTask)
        callback(LocalStorageProxy::TASK_PENDING, {});
    else if (_downloader.isRunning())
        callback(LocalStorageProxy::TASK_DOING, {});
    else
        return true;
    return false;
}

void DownloadTasks::start(int courseId, const Callback& callback, const Fill& fill) {
    const auto task = std::make_shared<DownloadTask>();
    task->course = _storage.getCourseVoById(courseId);
    fill(*task);
    findMissing(*task);
    task->updateDownloadedState();
    saveCourse(*task);
    // Set before the callback runs, so that a callback asking for another task gets TASK_PENDING.
    _curtDownloadTask = task;
    // The task goes on, and ends, whatever goes wrong with those who hear of it.
    rt::deliver([&] { callback(LocalStorageProxy::TASK_READY, progressOf(*task)); });
    toStartNextTaskItem();
}

void DownloadTasks::findMissing(DownloadTask& task) {
    const int courseId = task.course->courseId;
    for (int id : task.packageIds) {
        // Old files count too; their size is taken off again when the new one has replaced them.
        task.downloadedSize += _packages.checkUpdateLocalDlcSize(id);
        if (!_packages.checkDlcNeedUpdate(id, courseId)) continue;
        task.needLoadPackageList.push_back(id);
        // Given a current package, an old one and a missing one, the last two are to load and only
        // the old one is an update: 1 finished, 2 present.
        if (_packages.checkDlcExist(id)) task.updatePackageIds.push_back(id);
    }
    MvStorageDelegate& videos = _storage.mvDelegate();
    for (const QString& name : task.mvDataList) {
        task.downloadedSize += videos.checkUpdateMvSize(courseId, name);
        if (!videos.checkMvDownloaded(courseId, name)) task.needLoadMvList.push_back(name);
    }
}

// ---- Running it

void DownloadTasks::toStartNextTaskItem() {
    // A listener told just before may have interrupted the task.
    if (!_curtDownloadTask) return;
    const std::optional<DownloadTaskItem>& item = _curtDownloadTask->getNextTaskItem();
    if (!item) return complete();
    const int courseId = _curtDownloadTask->course->courseId;
    const bool updateCourse = _curtDownloadTask->autoUpdateCourse;
    // The old size is read now, before the download replaces the file. If 7 MB replace 5 MB, 5 are
    // taken off and itemComplete() adds 7, so the total grows by 2.
    const auto done = _life.bind([this, replaced = storedSize(*item)](qint64 bytes) {
        _curtDownloadTask->downloadedSize -= replaced;
        itemComplete(bytes);
    });
    // The video request is kept because an interruption has to name the request it stops; a
    // package is stopped through _downloader.
    if (item->isPackage())
        _downloader.start({.courseId = courseId,
                           .packIds = {item->key.toInt()},
                           .onComplete = done,
                           .onFail = _life.bind([this](const auto&) { itemFail(); }),
                           .isUpdate = item->isUpdate,
                           .updateCourse = updateCourse});
    else
        _videoRequest = _storage.mvDelegate().loadMv(
            item->key.text(), courseId, done, {}, _life.bind([this](const auto&) { itemFail(); }),
            updateCourse);
}

qint64 DownloadTasks::storedSize(const DownloadTaskItem& item) const {
    if (item.isPackage()) return _packages.checkUpdateLocalDlcSize(item.key.toInt());
    return _storage.mvDelegate().checkUpdateMvSize(_curtDownloadTask->course->courseId,
                                                   item.key.text());
}

void DownloadTasks::itemComplete(qint64 bytes) {
    // A listener may interrupt and so clear _curtDownloadTask; the local pointer keeps the task
    // alive until the end of this method.
    const DownloadTask::Ptr task = _curtDownloadTask;
    task->itemComplete(bytes);
    // The system may end an app that is in the background at any moment.
    saveCourse(*task);
    logger.debug("download task item complete:{0}, size:{1}, total progress:{2}",
                 {task->curtTaskItem->getInfo(), bytes, task->progress()});
    rt::deliver([&] {
        _storage.sendNotification(NotificationName::LOAD_TASK_PROGRESS, progressOf(*task));
    });
    toStartNextTaskItem();
}

void DownloadTasks::itemFail() {
    _curtDownloadTask->itemFail();
    logger.error("download task item fail: " + _curtDownloadTask->curtTaskItem->getInfo());
    // One failure ends the whole task. The items behind it stay in the need-load lists and are
    // reported as such.
    release(NotificationName::LOAD_TASK_FAIL);
}

void DownloadTasks::interruptCurtDownloadTask() {
    // What ends now is nobody's failure, and what is being prepared does not start any more.
    _life.restart();
    if (!_curtDownloadTask) return;
    _curtDownloadTask->isInterrupt = true;
    const auto& item = _curtDownloadTask->curtTaskItem;
    if (item && item->isPackage()) _downloader.stop();
    if (item && item->isMv())
        _storage.sendNotification(NotificationName::STOP_CURT_REMOTE_LOAD, _videoRequest);
    release(NotificationName::LOAD_TASK_INTERRUPT);
}

void DownloadTasks::complete() {
    const DownloadTask::Ptr task = _curtDownloadTask;
    _packages.setCourseUnchecked(task->course->courseId);
    if (task->completeFunction) task->completeFunction(*task);
    saveCourse(*task);
    // Whoever hears of it cannot start the next task yet.
    rt::deliver(
        [&] { _storage.sendNotification(NotificationName::LOAD_TASK_COMPLETE, resultOf(*task)); });
    _curtDownloadTask.reset();
}

void DownloadTasks::release(const QString& notification) {
    // The task is let go before the notification, so a listener no longer finds it in the way,
    // unlike in complete().
    const DownloadTask::Ptr task = std::exchange(_curtDownloadTask, nullptr);
    saveCourse(*task);
    _storage.sendNotification(notification, resultOf(*task));
}

void DownloadTasks::saveCourse(const DownloadTask& task) const {
    const auto db = _storage.facade().proxy<DBProxy>();
    // With autoUpdateCourse the downloads were told to update the course, so it is not written
    // here.
    if (db && !task.autoUpdateCourse) db->saveAndUpdateCourseVo(task.course);
}
