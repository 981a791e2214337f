/*
 * Feeds cover targets to the storage one at a time. Wishes gather in _waiting, startNext() takes
 * the one at the back, and loadOneHandler(), which the subclasses override, asks the storage for
 * it. The answer comes through complete() or fail(), and both lead to finish(), which starts the
 * next.
 */
#include "shell/core/model/packages/CoverLoadQueue.h"

#include "runtime/base/Error.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"

#include <ranges>

namespace {

std::vector<int> idsOf(const rt::Value& list) {
    std::vector<int> ids;
    for (const rt::Value& id : list.items())
        ids.push_back(id.toInt());
    return ids;
}

}  // namespace

std::shared_ptr<LocalStorageProxy> CoverLoadQueue::storage() {
    return KidoraFacade::getInstance().proxy<LocalStorageProxy>();
}

void CoverLoadQueue::loadTarget(const rt::Value& target) {
    add(target);
    startNext();
}

void CoverLoadQueue::loadTargetList(const rt::Value& targets) {
    // Going backwards puts the first target at the back, where startNext() takes it: [a, b, c]
    // waits as c, b, a. With useStackSort off it waits as a, b, c, and c is loaded first.
    for (const rt::Value& target : std::views::reverse(targets.items()))
        add(target);
    startNext();
}

void CoverLoadQueue::destroy() {
    _isDestroyed = true;
    _life.end();
    _waiting.clear();
    _current.reset();
}

void CoverLoadQueue::add(const rt::Value& target) {
    if (_isDestroyed) return;
    // The target being loaded is no longer in _waiting, so a new wish for it queues it once more.
    std::erase(_waiting, target);
    if (useStackSort)
        _waiting.push_back(target);
    else
        _waiting.push_front(target);
}

void CoverLoadQueue::startNext() {
    if (_isLoading || _waiting.empty()) return;
    _isLoading = true;
    _current = _waiting.back();
    _waiting.pop_back();
    // The handler gets a copy, since a failure for lack of storage runs finish() and empties
    // _current before the handler returns.
    loadOneHandler(rt::Value(*_current));
}

void CoverLoadQueue::loadOneComplete() {
    if (!_current) return;
    // A listener may let go of the queue.
    const auto self = shared_from_this();
    // _isLoading is still true here, so a listener that adds a target only queues it; finish()
    // starts it.
    rt::deliver([this] { dispatchEventWith(EVT_LOAD_COMPLETE, false, *_current); });
    finish();
}

void CoverLoadQueue::loadOneFail() {
    const auto self = shared_from_this();
    if (_current && onFail) rt::deliver([this] { onFail(rt::Value(*_current)); });
    finish();
}

void CoverLoadQueue::finish() {
    _current.reset();
    _isLoading = false;
    startNext();
}

void CoverLoadQueue::loadOneHandler(const rt::Value& target) {
    const auto files = storage();
    if (!files) return loadOneFail();
    files->loadUnitCover(complete(), {target.toInt()}, fail(), group());
}

void CourseCoverLoadQueue::loadOneHandler(const rt::Value& target) {
    const auto files = storage();
    if (!files) return loadOneFail();
    files->loadCourseCover(idsOf(target), complete(), group(), fail());
}

void CategoryCoverLoadQueue::loadOneHandler(const rt::Value& target) {
    const auto files = storage();
    if (!files) return loadOneFail();
    files->loadCatagoryCover(idsOf(target), complete(), group(), fail());
}

void LibraryCoverLoadQueue::loadOneHandler(const rt::Value& target) {
    const auto files = storage();
    if (!files) return loadOneFail();
    files->libraryDelegate().loadLibraryCover({target.toInt()}, complete(), fail(), group());
}

void MvCoverLoadQueue::loadOneHandler(const rt::Value& target) {
    const auto files = storage();
    if (!files) return loadOneFail();
    const MvStorageDelegate::Cover cover{target.at(0).text(), target.at(1).toInt(),
                                         target.at(2).toFlag()};
    files->mvDelegate().loadMvCover(complete(), {cover}, fail());
}
