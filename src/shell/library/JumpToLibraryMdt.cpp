/*
 * Leads the pupil from a scanned code to the book it names. parsePayload() chooses the first step;
 * once the dialog is shown, the library's list is fetched and findBooks() decides between
 * downloading, opening, listing or reporting nothing. Each step has its text and buttons in
 * look(), and the buttons act according to the step. A single book is downloaded if needed, then
 * its courseware is fetched and run. Failures on the way close the dialog.
 */
#include "shell/library/JumpToLibraryMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Clock.h"
#include "runtime/text/TextField.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/library/LibraryMdt.h"
#include "shell/lists/Panels.h"

using rt::Value;
using shellui::UIHelper;
using Names = NotificationName;

namespace {

constexpr qint64 listDelay = 800;  // ms

const QString YES = "okBtn", NO = "noBtn", CONFIRM = "confirmBtn", CLOSE = "btnClose";

}  // namespace

JumpToLibraryMdt::JumpToLibraryMdt()
    : UIBaseMdt(NAME,
                {.assetCachable = true,
                 .isPopup = true,
                 .closesWithUser = true,
                 .isPermanentLifecycle = false,
                 .fullScreenLoading = false},
                uiCfgUrl, "jumpToLibraryView", NAME) {
    _loader.onStart = [this] { goTo(STEP_LOADING); };
    _loader.onProgress = [this](double ratio) { updateLoadingProgress(ratio); };
    // The loader has already dropped its book and request here, so the stop() within onClose()
    // sends no notification.
    _loader.onEnd = [this](const LibraryBook::Ptr&, bool hasSucceeded) {
        hasSucceeded ? goTo(STEP_TO_OPEN) : onClose();
    };
}

void JumpToLibraryMdt::parsePayload() {
    // A new payload gives up the download begun for the former one.
    _loader.stop();
    _bookIds = _payload;
    // Without ids the dialog starts at its last message, and afterShow() then fetches no list.
    _step = _bookIds.items().empty() ? STEP_NO_BOOK : STEP_INIT;
}

void JumpToLibraryMdt::initViewComponent() {
    const auto onButton = [this](const QString& name, void (JumpToLibraryMdt::*action)()) {
        _view->getItem(name)->on(rt::events::TRIGGERED, _life, [=, this] { (this->*action)(); });
    };
    onButton(CONFIRM, &JumpToLibraryMdt::confirm);
    onButton(YES, &JumpToLibraryMdt::agree);
    onButton(NO, &JumpToLibraryMdt::onClose);
    onButton(CLOSE, &JumpToLibraryMdt::askToClose);

    const QSizeF panel(_view->getPayload("panel_w").toDouble(),
                       _view->getPayload("panel_h").toDouble());
    _view->getItem("bg")->setWidth(panel.width());
    _view->getItem("bg")->setHeight(panel.height());
    // The constructor does not set isPopupCenter; the panel is centred here from the size in the
    // view's payload.
    _view->setPosition((UIHelper::screenWidth - panel.width()) / 2,
                       (UIHelper::screenHeight - panel.height()) / 2);
    refreshComponent();
}

JumpToLibraryMdt::Look JumpToLibraryMdt::look() const {
    QStringList names;
    for (const LibraryBook::Ptr& book : _books)
        names += book->name;
    switch (_step) {
        case STEP_INIT:
            return {MSG_INIT_LIBRARY_DATA, {}};
        case STEP_TO_LOAD:
            // first() needs a name. This step and STEP_TO_OPEN are reached only after findBooks()
            // has found exactly one book.
            return {QString(MSG_TO_LOAD).replace("{0}", names.first()), {YES, NO}};
        case STEP_LOADING:
            return {MSG_LOADING, {CLOSE}};
        case STEP_TO_OPEN:
            return {QString(MSG_TO_OPEN).replace("{0}", names.first()), {YES, NO}};
        case STEP_BOOK_LIST:
            return {"你的图书:\n" + names.join('\n') + '\n', {CONFIRM, CLOSE}};
        case STEP_NO_BOOK:
            break;
    }
    return {MSG_NO_BOOK, {CONFIRM}};
}

void JumpToLibraryMdt::refreshComponent() {
    const Look look = this->look();
    _view->getItem<rt::TextField>("text")->setText(look.text);
    for (const QString& button : {YES, NO, CONFIRM, CLOSE})
        _view->getItem(button)->setVisible(look.buttons.contains(button));
}

void JumpToLibraryMdt::goTo(Step step) {
    _step = step;
    refreshComponent();
}

void JumpToLibraryMdt::afterShow() {
    // The list is needed only to look up ids; STEP_NO_BOOK has none.
    if (_step != STEP_INIT) return;
    // The spinner of the layout's loading closes after this call.
    rt::later(_entry.bind([this] { _waiting.begin(); }));
    rt::clock().after(listDelay, _entry, [this] {
        const auto service = facade().proxy<ServiceProxy>();
        // The teacher may show the code of a book that the kept list does not have yet.
        service->dirtyLibraryBookList();
        service->getLibraryBookList(_entry.bind([this](const Value& list) { findBooks(list); }),
                                    _entry.bind([this](const auto&) { onClose(); }));
    });
}

// Keeps the order of the library's list, not that of the code, and passes over ids that the list
// lacks. A code with three ids of which one is known is therefore treated as a code for one book.
void JumpToLibraryMdt::findBooks(const Value& list) {
    _books.clear();
    for (const Value& record : list.items())
        if (std::ranges::count(_bookIds.items(), record["id"]) > 0)
            _books.push_back(LibraryBook::read(record));
    // A book with even one missing or outdated pack goes to the download question first.
    if (_books.size() == 1)
        goTo(_books.front()->needsDownload() ? STEP_TO_LOAD : STEP_TO_OPEN);
    else
        goTo(_books.empty() ? STEP_NO_BOOK : STEP_BOOK_LIST);
    _waiting.end();
}

void JumpToLibraryMdt::updateLoadingProgress(double ratio) {
    // Writes the text alone, as the buttons do not change during a download. A ratio of 0.625 is
    // shown as 63%.
    _view->getItem<rt::TextField>("text")->setText(MSG_LOADING +
                                                   QString::number(qRound(ratio * 100)) + '%');
}

void JumpToLibraryMdt::confirm() {
    // The same button serves two steps: from the book list it leads to the library, from
    // STEP_NO_BOOK it only closes.
    if (_step == STEP_BOOK_LIST) {
        sendNotification(Names::STOP_SND_BG);
        sendNotification(Names::PAGE_ENTER,
                         MdtSwitchContext::buildInstance(MdtClass::of<LibraryMdt>()));
    }
    onClose();
}

void JumpToLibraryMdt::agree() {
    // The step changes when the loader calls onStart, not here, so the question stays on view
    // while the storage makes its check.
    if (_step == STEP_TO_LOAD) return _loader.download(_books.front());
    if (_step == STEP_TO_OPEN) getBookJson();
}

void JumpToLibraryMdt::askToClose() {
    if (!_loader.isDownloading()) return onClose();
    // The download runs on while the pupil is asked; it is onClose() that stops it.
    Panels::askToLeaveDownload(_entry.bind([this] { onClose(); }));
}

void JumpToLibraryMdt::getBookJson() {
    _waiting.begin();
    facade().proxy<ServiceProxy>()->getLibraryBookJson(
        _books.front()->id,
        _entry.bind([this](const Value& courseware) { startLibrary(courseware); }),
        _entry.bind([this](const auto&) { onClose(); }));
}

void JumpToLibraryMdt::startLibrary(const Value& courseware) {
    // The background sound is stopped before the book is started, as it is before the library page
    // is entered.
    sendNotification(Names::STOP_SND_BG);
    _waiting.end();
    disableView();
    BookLoader::run(_books.front()->id, courseware, Value::object({{"source", NAME}}));
    onClose();
}

// Stopping the loader first keeps its progress reports from reaching a view that is being closed.
void JumpToLibraryMdt::onClose() {
    _loader.stop();
    _waiting.end();
    UIBaseMdt::onClose();
}
