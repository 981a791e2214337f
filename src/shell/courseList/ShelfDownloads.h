#pragma once

#include "runtime/facade/Facade.h"
#include "shell/courseList/SelectedCourseListView.h"

class LocalStorageProxy;

/// Downloads, updates and clears whole courses of the shelf, one at a time, and shows that in
/// their slots.
class ShelfDownloads {
public:
    using Slot = SelectedCourseItem::Ptr;

    /// In MiB, with three decimals below 1.
    static QString sizeText(qint64 bytes);

    ShelfDownloads(LocalStorageProxy& storage, SelectedCourseListView& list)
        : _storage(storage), _list(list) {}

    /// A slot shows a download; that of a failed one stays until the pupil has read of it.
    bool isBusy() const { return bool(_slot); }

    // Each asks the pupil first.
    void download(const Slot& slot, bool isUpdate);
    void stop();
    void stopAndLeave(const std::function<void()>& leave);
    void clear(const Slot& slot);

    /// The LOAD_TASK_… notifications.
    void handleNotification(const rt::Notification& notification);

private:
    void start(const Slot& slot, int courseId, bool isUpdate);
    void interrupt();
    void completed();
    void failed();
    void release();

    LocalStorageProxy& _storage;
    SelectedCourseListView& _list;
    Slot _slot;
    bool _isRunning = false;
    rt::Lifetime _life;
};
