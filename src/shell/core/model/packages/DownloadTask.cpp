/*
 * Keeps the books of one download task. An item stays at the front of its need-load list while it
 * is loaded; itemComplete() removes it and itemFail() moves it to the failed list. The counts
 * follow from the list lengths, so finishedNum() rises only on success.
 */
#include "shell/core/model/packages/DownloadTask.h"

#include <algorithm>

namespace {

// The list must not be empty.
template <class List>
typename List::value_type takeFirst(List& list) {
    const auto first = list.front();
    list.erase(list.begin());
    return first;
}

}  // namespace

bool DownloadTask::isOld(int packageId) const {
    return std::ranges::find(updatePackageIds, packageId) != updatePackageIds.end();
}

int DownloadTask::presentNum() const {
    const auto old = [this](const std::vector<int>& ids) {
        return std::ranges::count_if(ids, [this](int id) { return isOld(id); });
    };
    // Of 12 items with 3 still to load, 2 of them old, 9 are finished and 11 are present.
    return finishedNum() + int(old(needLoadPackageList) + old(loadFailPackageList));
}

double DownloadTask::progress() const {
    return totalNum() ? double(finishedNum()) / totalNum() : 1;
}

QString DownloadTask::progressInfoStr() const {
    return QString("%1/%2").arg(finishedNum()).arg(totalNum());
}

const std::optional<DownloadTaskItem>& DownloadTask::getNextTaskItem() {
    const bool isBusy = curtTaskItem && !curtTaskItem->finished;
    if (isBusy && !isInterrupt) return curtTaskItem;
    curtTaskItem.reset();
    if (isInterrupt) return curtTaskItem;
    if (!needLoadPackageList.empty()) {
        const int id = needLoadPackageList.front();
        curtTaskItem = {DownloadTaskItem::TYPE_PACKAGE, id, isOld(id)};
    } else if (!needLoadMvList.empty()) {
        curtTaskItem = {DownloadTaskItem::TYPE_MV, needLoadMvList.front()};
    }
    return curtTaskItem;
}

void DownloadTask::itemComplete(qint64 bytes) {
    // Needs the current item set by getNextTaskItem(), whose type tells which list to shorten.
    if (curtTaskItem->isPackage())
        takeFirst(needLoadPackageList);
    else
        takeFirst(needLoadMvList);
    downloadedSize += bytes;
    // The item stays readable, but getNextTaskItem() may now move on.
    curtTaskItem->finished = true;
    updateDownloadedState();
}

void DownloadTask::itemFail() {
    if (curtTaskItem->isPackage())
        loadFailPackageList.push_back(takeFirst(needLoadPackageList));
    else
        loadFailMvList.push_back(takeFirst(needLoadMvList));
    curtTaskItem->finished = true;
    updateDownloadedState();
}

void DownloadTask::updateDownloadedState() const {
    if (updateFunction) updateFunction(*this);
}
