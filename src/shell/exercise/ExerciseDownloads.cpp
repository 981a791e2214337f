/*
 * Runs one download at a time for the lists and passes its progress and end to the item that shows
 * it. request() asks the storage's questions first, then begin() fills _running, showProgress()
 * feeds the item, and end() clears up whatever the outcome. Packages and videos report through
 * callbacks bound to _download. Units and groups first wait for an answer from the storage, and
 * then report by notifications through hearOfTask(). The wider _life covers what happens before a
 * download has begun.
 */
#include "shell/exercise/ExerciseDownloads.h"

#include "shell/constant/NotificationName.h"
#include "shell/core/Shortcuts.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/lists/Panels.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using Names = NotificationName;

namespace {

/// What the analytics count, for each kind.
const struct {
    // The rows are indexed by int(kind), so they must keep the order of Kind: package, unit,
    // group, video.
    const QString& begun;
    const QString& done;
} events[] = {
    {UMConst::KEY_CLICK_DOWNLOAD_PACKAGE, UMConst::KEY_DOWNLOAD_PACKAGE_DONE},
    {UMConst::KEY_CLICK_DOWNLOAD_UNIT, UMConst::KEY_DOWNLOAD_UNIT_DONE},
    {UMConst::KEY_CLICK_DOWNLOAD_GROUP, UMConst::KEY_DOWNLOAD_GROUP_DONE},
    {UMConst::KEY_CLICK_DOWNLOAD_MV, UMConst::KEY_DOWNLOAD_MV_DONE},
};

LocalStorageProxy& storage() {
    return *facade().proxy<LocalStorageProxy>();
}

void taskRefused(const KidoraErrorEvent::Ptr&) {
    Panels::closeWaiting();
}

}  // namespace

// ---- The course of any download

void ExerciseDownloads::request(Kind kind, const std::function<void()>& fetch) {
    Panels::playClick();
    storage().checkBeforeDownload(_life.bind([=, this] {
        // Tested when the questions are answered, not at the click: two requests may both wait for
        // an answer, and the later one is dropped here if the first has begun.
        if (isDownloading()) return;
        UMAnalyticsRunner::count(events[int(kind)].begun);
        fetch();
    }));
}

void ExerciseDownloads::begin(const Download& download) {
    _running = download;
    // The panel of a group covers the lists.
    if (download.kind != Kind::Group) _lock = rt::TouchLock(_lists);
    download.display.item->showDownloadUI();
}

// Needs a running download; _running is not tested here.
void ExerciseDownloads::showProgress(double progress, const QString& files) {
    _running->display.item->updateDownloadProgress(progress, files);
}

void ExerciseDownloads::end(Outcome outcome) {
    // Emptied before anything else is told, so the item and onEnd already find isDownloading()
    // false. The local copies keep the kind and the display for the steps below. Callers make sure
    // that a download is running.
    const auto [kind, display] = *std::exchange(_running, std::nullopt);
    // Cuts off the callbacks of this download, so that none of them can end it twice or report to
    // the next one.
    _download.restart();
    _lock.release();
    if (outcome == Outcome::Done) display.item->downloadSuccess();
    display.item->closeDownloadUI();
    if (display.onEnd) display.onEnd();
    if (outcome == Outcome::Done) UMAnalyticsRunner::count(events[int(kind)].done);
    if (outcome == Outcome::Failed) Panels::tellDownloadFailed();
}

auto ExerciseDownloads::ending(Outcome outcome) {
    return _download.bind([this, outcome](const auto&) { end(outcome); });
}

void ExerciseDownloads::stop() {
    if (!_running) return;
    // Read now, because end() empties _running.
    const Kind kind = _running->kind;
    // First, so that what is stopped does not count as a failure.
    end(Outcome::Stopped);
    // The kinds are stopped in different ways: a video needs the request that loadMv() returned,
    // while units and groups share the storage's current task.
    if (kind == Kind::Package)
        storage().interruptByExit();
    else if (kind == Kind::Video)
        facade().sendNotification(Names::STOP_CURT_REMOTE_LOAD, _videoRequest);
    else
        storage().interruptCurtDownloadTask();
}

void ExerciseDownloads::close() {
    // Before stop(), so that an answer still on its way, to the questions or to the wish for a
    // task, cannot begin a download after the close.
    _life.end();
    stop();
    // One that waits for its lists has not begun yet.
    storage().interruptCurtDownloadTask();
}

// ---- One file, which reports to callbacks

void ExerciseDownloads::beforeUpdatePackageRes(const Display& display, int packageId) {
    request(Kind::Package, [=, this] {
        // Before the storage is called, because the callbacks reach showProgress() and end(),
        // which rely on _running.
        begin({Kind::Package, display});
        storage().updatePackDlc({packageId},
                                _download.bind([this](double ratio) { showProgress(ratio); }),
                                ending(Outcome::Done), ending(Outcome::Failed));
    });
}

void ExerciseDownloads::beforeDownloadVideo(const Display& display, const QString& video,
                                            int courseId) {
    request(Kind::Video, [=, this] {
        begin({Kind::Video, display});
        // Kept for stop(). Progress comes here in percent and is divided for the item: 45 becomes
        // 0.45. The ratio of a package is passed on as it is.
        _videoRequest = storage().mvDelegate().loadMv(
            video, courseId, ending(Outcome::Done),
            _download.bind([this](double percent) { showProgress(percent / 100); }),
            ending(Outcome::Failed), true);
    });
}

// ---- A task of the storage, which reports by notifications

auto ExerciseDownloads::taskAnswered(const Download& download) {
    // Bound to _life, since _download covers only what has begun. An answer other than TASK_READY
    // just closes the waiting panel. Otherwise the first progress comes with the answer, as a
    // ratio and a text of files.
    return _life.bind([this, download](const QString& result, const Value& progress) {
        Panels::closeWaiting();
        if (result != LocalStorageProxy::TASK_READY) return;
        begin(download);
        showProgress(progress.at(0).toNumber(), progress.at(1).text());
    });
}

void ExerciseDownloads::beforedownloadUnitPacksRes(const Display& display, int unitId) {
    request(Kind::Unit, [=, this] {
        Panels::showWaiting();
        storage().tryDownloadOneUnitAll(curtCourseId(), unitId, taskAnswered({Kind::Unit, display}),
                                        taskRefused);
    });
}

void ExerciseDownloads::beforeDownloadGroupPackRes(const Display& display,
                                                   const std::vector<int>& unitIds,
                                                   const QStringList& videos, bool isUpdate) {
    request(Kind::Group, [=, this] {
        Panels::showWaiting();
        storage().tryDownloadGroupAll(curtCourseId(), unitIds, videos,
                                      taskAnswered({Kind::Group, display}), taskRefused, isUpdate);
    });
}

void ExerciseDownloads::hearOfTask(const rt::Notification& notification) {
    const bool isOurs = _running && (_running->kind == Kind::Unit || _running->kind == Kind::Group);
    // Packages and videos end through their own callbacks, so a task notification must not touch
    // them, nor arrive at an empty _running.
    if (!isOurs) return;
    const auto& [name, body, type] = notification;
    // The body is a list of ratio and files, or the bare ratio: both [0.4, "2/5"] and 0.4 show
    // 0.4.
    if (name == Names::LOAD_TASK_PROGRESS)
        showProgress((body.isList() ? body.at(0) : body).toNumber(), body.at(1).text());
    else if (name == Names::LOAD_TASK_COMPLETE)
        end(Outcome::Done);
    else
        end(name == Names::LOAD_TASK_FAIL ? Outcome::Failed : Outcome::Stopped);
}
