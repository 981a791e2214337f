#pragma once

#include "shell/core/model/DownloadTask.h"
#include "shell/core/model/KidoraErrorEvent.h"
#include "shell/core/model/RemoteResRequest.h"

class LocalStorageProxy;
class PackageDownloader;
class PackageState;

/// Runs the task that downloads a course or some of its units; there is one at a time.
class DownloadTasks {
public:
    using Callback = std::function<void(const QString& result, const rt::Value& info)>;

    DownloadTasks(LocalStorageProxy& storage, PackageState& packages, PackageDownloader& downloader)
        : _storage(storage), _packages(packages), _downloader(downloader) {}

    void tryDownloadCourseAll(int courseId, const Callback& callback, const OnFail& onFail,
                              bool isUpdate);
    void tryDownloadGroupAll(int courseId, const std::vector<int>& unitIds, const QStringList& mvs,
                             const Callback& callback, const OnFail& onFail, bool isUpdate);
    void tryDownloadOneUnitAll(int courseId, int unitId, const Callback& callback,
                               const OnFail& onFail);
    void interruptCurtDownloadTask();

private:
    using Make = std::function<DownloadTask::Ptr(const CourseVo::Ptr&)>;
    /// Makes the task once the course's lists are there, when it still may start.
    void prepare(int courseId, const Callback& callback, const OnFail& onFail, const Make& make);
    bool mayStart(const Callback& callback) const;
    void start(const DownloadTask::Ptr& task, const Callback& callback);

    DownloadTask::Ptr courseTask(const CourseVo::Ptr& course, bool isUpdate);
    DownloadTask::Ptr groupTask(const CourseVo::Ptr& course, const std::vector<int>& unitIds,
                                const QStringList& mvs);
    void findMissing(DownloadTask& task);

    void toStartNextTaskItem();
    void loadPackage(const DownloadTaskItem& item);
    void loadVideo(const DownloadTaskItem& item);
    void itemComplete(qint64 bytes);
    void itemFail();
    void complete();
    /// The task is over; its callbacks do nothing any more.
    void release(const QString& notification);

    LocalStorageProxy& _storage;
    PackageState& _packages;
    PackageDownloader& _downloader;
    DownloadTask::Ptr _curtDownloadTask;
    RemoteResRequest::Ptr _videoRequest;
    /// Of the task in progress.
    rt::Lifetime _life;
};
