#pragma once

#include "shell/core/model/courses/CourseVo.h"

#include <QString>
#include <QStringList>

#include <functional>
#include <memory>
#include <optional>
#include <vector>

/// What a task downloads now: a package or a course video.
struct DownloadTaskItem {
    static inline const QString TYPE_PACKAGE = "package";
    static inline const QString TYPE_MV = "mv";

    QString type;
    rt::Value key;          // the package's id or the video's name
    bool isUpdate = false;  // the package is there, but old
    bool finished = false;

    bool isPackage() const { return type == TYPE_PACKAGE; }
    bool isMv() const { return type == TYPE_MV; }
    /// For logs.
    QString getInfo() const { return type + ":" + key.toText(); }
};

/// The packages and videos that are downloaded one after the other for a course or some of its
/// units, and how far that is.
class DownloadTask {
public:
    using Ptr = std::shared_ptr<DownloadTask>;

    CourseVo::Ptr course;
    /// Called after every change of the counts.
    std::function<void(const DownloadTask&)> updateFunction;
    std::function<void(const DownloadTask&)> completeFunction;
    /// Each item changes the course's counters itself.
    bool autoUpdateCourse = false;
    bool isInterrupt = false;
    bool isUpdateTask = false;

    std::vector<int> packageIds;
    QStringList mvDataList;
    std::vector<int> needLoadPackageList;
    QStringList needLoadMvList;
    std::vector<int> loadFailPackageList;
    QStringList loadFailMvList;
    /// Those to load that are there, but old.
    std::vector<int> updatePackageIds;
    std::optional<DownloadTaskItem> curtTaskItem;
    /// Bytes on the tablet.
    qint64 downloadedSize = 0;

    int totalNum() const { return int(packageIds.size() + mvDataList.size()); }
    int needLoadNum() const { return int(needLoadPackageList.size() + needLoadMvList.size()); }
    int loadFailNum() const { return int(loadFailPackageList.size() + loadFailMvList.size()); }
    int finishedNum() const { return totalNum() - needLoadNum() - loadFailNum(); }
    /// With the old ones that are still to be replaced.
    int presentNum() const;
    /// From 0 to 1; a task with nothing to do is done.
    double progress() const;
    /// As "3/12".
    QString progressInfoStr() const;

    /// The current item until it is finished, then the next one: packages first, then videos.
    /// None when all are done, and after an interruption.
    const std::optional<DownloadTaskItem>& getNextTaskItem();
    void itemComplete(qint64 bytes);
    void itemFail();
    void updateDownloadedState() const;

private:
    bool isOld(int packageId) const;
};
