#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/packages/DownloadTask.h"
#include "shell/core/model/packages/RemoteResRequest.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

class LocalStorageProxy;
class PackageDownloader;
class PackageState;

/// Runs the task that downloads a course or some of its units; there is one at a time.
/// Others ask LocalStorageProxy, which tells more of each operation.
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
    using Fill = std::function<void(DownloadTask&)>;
    /// Starts a task once the course's lists are there.
    void prepare(int courseId, const Callback& callback, const OnFail& onFail, const Fill& fill);
    /// Tells why, when it may not.
    bool mayStart(int courseId, const Callback& callback, const OnFail& onFail) const;
    void start(int courseId, const Callback& callback, const Fill& fill);
    void findMissing(DownloadTask& task);

    void toStartNextTaskItem();
    /// Of the old file, which counts until the new one is there.
    qint64 storedSize(const DownloadTaskItem& item) const;
    void itemComplete(qint64 bytes);
    void itemFail();
    void complete();
    void release(const QString& notification);
    /// Where the task counted for the course.
    void saveCourse(const DownloadTask& task) const;

    LocalStorageProxy& _storage;
    PackageState& _packages;
    PackageDownloader& _downloader;
    DownloadTask::Ptr _curtDownloadTask;
    RemoteResRequest::Ptr _videoRequest;
    /// Of the task in progress, and of those that wait for their course's lists.
    rt::Lifetime _life;
};
