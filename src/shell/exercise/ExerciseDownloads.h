#pragma once

#include "runtime/display/TouchLock.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/packages/RemoteResRequest.h"
#include "shell/exercise/IDownloadItem.h"

#include <optional>
#include <vector>

/// The downloads that the lists of the exercise list ask for, one at a time. Each begins with the
/// questions about space and network, and tells the pupil when it fails.
class ExerciseDownloads {
public:
    /// Who shows a download; it must last as long as the screen.
    struct Display {
        IDownloadItem* item;
        /// After the item has heard of the end.
        std::function<void()> onEnd = {};
    };

    /// The lists take no touches while one of their tiles shows a download.
    explicit ExerciseDownloads(rt::DisplayObject::Ptr lists) : _lists(std::move(lists)) {}

    // Of the current course.
    void beforeUpdatePackageRes(const Display& display, int packageId);
    void beforedownloadUnitPacksRes(const Display& display, int unitId);
    void beforeDownloadGroupPackRes(const Display& display, const std::vector<int>& unitIds,
                                    const QStringList& videos, bool isUpdate);
    void beforeDownloadVideo(const Display& display, const QString& video, int courseId);

    /// One of the notifications in which the storage tells of a unit or a group.
    void hearOfTask(const rt::Notification& notification);

    bool isDownloading() const { return _running.has_value(); }
    /// Ends the one that runs, if any, without a word.
    void stop();
    /// The same for good.
    void close();

private:
    enum class Kind { Package, Unit, Group, Video };
    enum class Outcome { Done, Failed, Stopped };
    struct Download {
        Kind kind;
        Display display;
    };

    /// `fetch` runs when the questions are answered.
    void request(Kind kind, const std::function<void()>& fetch);
    /// What the storage answers to the wish for a task.
    auto taskAnswered(const Download& download);
    void begin(const Download& download);
    void showProgress(double progress, const QString& files = {});
    void end(Outcome outcome);
    /// For a callback of the running download, whatever it gets.
    auto ending(Outcome outcome);

    rt::DisplayObject::Ptr _lists;
    std::optional<Download> _running;
    RemoteResRequest::Ptr _videoRequest;
    rt::TouchLock _lock;
    rt::Lifetime _download;
    rt::Lifetime _life;
};
