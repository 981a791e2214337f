/*
 * Downloads the packs of a book in order and starts the scene engine on a book. After the
 * storage's check, realDownload() claims the loader by setting _book, and downloadNextPack() then
 * calls itself from each pack's success until none is left or one fails. Callbacks are bound to
 * _life, so restarting it in end() or stop() cuts off what is still pending.
 */
#include "shell/library/BookLoader.h"

#include "clientlib/subapp/SubAppContext.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/lists/Panels.h"
#include "shell/subapp/RunConst.h"

namespace {

LocalStorageProxy& storage() {
    return *KidoraFacade::getInstance().proxy<LocalStorageProxy>();
}

}  // namespace

void BookLoader::download(const LibraryBook::Ptr& book) {
    if (!_book) storage().checkBeforeDownload(_life.bind([this, book] { realDownload(book); }));
}

void BookLoader::realDownload(const LibraryBook::Ptr& book) {
    // Checked again, because two taps can both pass the first test while the storage's check is
    // still unanswered.
    if (_book) return;
    _book = book;
    onStart();
    downloadNextPack(0);
}

void BookLoader::downloadNextPack(size_t position) {
    std::vector<LibraryBook::Pack>& packs = _book->packs;
    while (position < packs.size() && packs[position].isStored())
        ++position;
    if (position == packs.size()) return end(true);

    // A renewed pack ends as NEW rather than OK, which lets LibraryBook::mark() show the book as
    // new.
    const bool isUpdate = packs[position].state == LocalStorageProxy::DL_STATE_OUT_DATE;
    const auto done = [=, this](qint64) {
        _book->packs[position].state =
            isUpdate ? LocalStorageProxy::DL_STATE_NEW : LocalStorageProxy::DL_STATE_OK;
        downloadNextPack(position + 1);
    };
    const auto progress = [=, this](double percent) {
        // Stored packs count as done: with four packs, the third at 50 percent gives (2 + 0.5) / 4
        // = 0.625.
        onProgress((double(position) + percent / 100) / double(_book->packs.size()));
    };
    const auto fail = [this](const rt::Asset::Ptr&) { end(false); };
    // Should a callback end the download before loadPack() returns, onEnd may have destroyed the
    // loader. The local token shows this without touching a member, and the request is then not
    // kept.
    const rt::Lifetime::Token download = _life.token();
    const auto request = storage().libraryDelegate().loadPack(
        packs[position].id, packs[position].md5, _life.bind(done), _life.bind(progress),
        _life.bind(fail), isUpdate);
    if (!download.expired()) _request = request;
}

void BookLoader::end(bool hasSucceeded) {
    _life.restart();
    _request.reset();
    if (!hasSucceeded) Panels::tellDownloadFailed();
    // The kept pages of an updated book may ask for files that it no longer has.
    KidoraFacade::getInstance().proxy<ServiceProxy>()->dirtyLibraryBookJsonCache(_book->id);
    // The copy keeps the function alive if it destroys the loader. _book is emptied before the
    // call, so the receiver can start another download.
    const auto report = onEnd;
    report(std::exchange(_book, nullptr), hasSucceeded);
}

void BookLoader::stop() {
    _life.restart();
    _book.reset();
    // Emptied before the notification goes out, so a nested stop() does not send it twice.
    if (const auto request = std::exchange(_request, nullptr))
        KidoraFacade::getInstance().sendNotification(NotificationName::STOP_CURT_REMOTE_LOAD,
                                                     request);
}

void BookLoader::run(int bookId, const rt::Value& courseware, rt::Value recoverData) {
    recoverData.set("dlc_id", bookId);
    recoverData.set("curtMode", RunMode::LIBRARY);
    const auto context = std::make_shared<SubAppContext>();
    context->startData = courseware;
    context->recoverData = recoverData;
    context->description = "library, bookId:" + QString::number(bookId);
    KidoraFacade::getInstance().sendNotification(NotificationName::COMMAND_RUN_SUBAPP,
                                                 rt::Value::list({SubAppName::LIBRARY, context}));
}
