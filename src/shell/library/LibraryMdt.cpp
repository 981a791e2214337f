/*
 * Runs the library screen: asks the service for the books, spreads them over sliding pages, and
 * opens, downloads or previews a book when its tile is tapped. Taps arrive as page events; opening
 * goes through beforeStartLibrary, which either fetches the courseware and runs it or downloads
 * the book first. _pendingWork links these paths: it is set when the video of a work opens,
 * survives a successful download, and is used up by startLibrary to name the module to begin with.
 * What the shown screen needs lives in Parts, made by initViewComponent and dropped by onClose.
 */
#include "shell/library/LibraryMdt.h"

#include "shell/constant/BackgroundDef.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/view/MsgPanelMdt.h"
#include "shell/library/BookLoader.h"
#include "shell/library/LibraryBookPageView.h"
#include "shell/library/LibraryStageVideoMdt.h"
#include "shell/lists/CoverCache.h"
#include "shell/lists/ListConfig.h"
#include "shell/lists/ListGroups.h"
#include "shell/lists/Pager.h"
#include "shell/lists/Panels.h"
#include "shell/subapp/RunConst.h"
#include "shell/utils/ButtonBehaviorDelegate.h"
#include "shell/utils/SimplePageUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using Names = NotificationName;
using Page = LibraryBookPageView;

namespace {

void getDataError(const KidoraErrorEvent::Ptr& failure) {
    Panels::leaveForLobby(failure);
}

}  // namespace

struct LibraryMdt::Parts {
    explicit Parts(const shellui::SUContainer& view)
        : slideView(view.getItem<rt::Sprite>("slideView")),
          pan(Pager::makePan(slideView)),
          pager(pan, Pager::itemsOf(view, "page"),
                view.getItem<shellui::SUPageIndexBar>("pageIndex"),
                {.seconds = 1, .hasSound = false}) {}

    // The order of declaration matters: members are built in it, pan is made from slideView, and
    // pager takes pan.
    rt::Sprite::Ptr slideView;
    Pager::Pan pan;
    Pager pager;
    SimplePageUtil<LibraryBook::Ptr> books{Page::SIZE};
    CoverCache covers{std::make_shared<LibraryCoverLoadQueue>(AssetsConstant::GROUP_LIBRARY_COVER),
                      {.group = AssetsConstant::GROUP_LIBRARY_COVER,
                       .prefix = LibraryStorageDelegate::COVER_NAME_PREFIX,
                       .asksAgain = true}};
    ButtonBehaviorDelegate buttons;
    BookLoader loader;
};

LibraryMdt::LibraryMdt()
    : UIBaseMdt(NAME, listConfig(BackgroundDef::BG_EXERCISE), uiCfgUrl, "libraryView", NAME) {}

LibraryMdt::~LibraryMdt() = default;

// CHANGE_LIBRARY leaves _pendingWork set, so that startLibrary can still read its module. With no
// work pending it does nothing.
void LibraryMdt::handleNotification(const rt::Notification& notification) {
    if (notification.name == CLOSE_VIDEO) return _pendingWork.reset();
    if (_pendingWork) beforeStartLibrary(_pendingWork->book);
}

// ---- Coming and going

void LibraryMdt::parsePayload() {
    _pageToRestore = _payload.at(0)["pageIndex"].toInt();
}

void LibraryMdt::beforeEnterClean() {
    sendNotification(Names::CLEAR_RES_GROUP, groupsOfOtherLists(ScreenName::LIBRARY));
    sendNotification(Names::CLEAN_BACKGROUND, BackgroundDef::BG_ERRORBANK);
}

void LibraryMdt::registerBuilder() {
    _factory->registerComponentBuilder<Page>("LibraryBookPageView");
    _factory->registerComponentBuilder<LibraryBookItem>("LibraryBookItem");
}

void LibraryMdt::initViewComponent() {
    _parts = std::make_unique<Parts>(*_view);
    for (const auto& page : _parts->pager.views<Page>()) {
        _parts->slideView->addChild(page);
        // Hidden until updateData gives the page books, so an empty library shows no page.
        page->setVisible(false);
        page->addBtnBehavior(_parts->buttons);
        listenTo(*page);
    }
    _parts->pager.fill = [this](const Pager::View& page, int index) {
        fill(static_cast<Page&>(*page), index);
    };
    _parts->covers.onLoaded = [this](const QString& id, const rt::Texture::Ptr& cover) {
        // Every page is asked, because by now the book may sit on another page than the one that
        // wanted the cover, or on none. A page without the book ignores the call.
        for (const auto& page : _parts->pager.views<Page>())
            page->updateItemCover(cover, id.toInt());
    };
    BookLoader& loader = _parts->loader;
    loader.onStart = [this] { downloadStarted(); };
    loader.onProgress = [this, &loader](double ratio) {
        forTilesOf(*loader.book(),
                   [ratio](LibraryBookItem& item) { item.updateDlProgress(ratio); });
    };
    loader.onEnd = std::bind_front(&LibraryMdt::downloadEnded, this);
    _view->getItem("btnBack")->on(rt::events::TRIGGERED, _entry, [this] { back(); });
}

void LibraryMdt::listenTo(Page& page) {
    page.on(Page::EVT_CLICK_ITEM, _entry, [this](const rt::Event& event) {
        // A tap on the book itself opens it plainly, without the module of a work viewed before.
        _pendingWork.reset();
        beforeStartLibrary(event.data.as<LibraryBookItem>()->data());
    });
    page.on(Page::EVT_CLICK_RECORD, _entry, [this](const rt::Event& event) {
        askToPlay(*event.data.as<LibraryBookItem>(), LibraryBook::MODULE_RECORD);
    });
    page.on(Page::EVT_CLICK_REBUS, _entry, [this](const rt::Event& event) {
        askToPlay(*event.data.as<LibraryBookItem>(), LibraryBook::MODULE_REBUS);
    });
    page.on(Page::EVT_NO_LIBRARY_COVER, _entry, [this](const rt::Event& event) {
        _parts->covers.get(event.data.toText(), event.data);
    });
}

void LibraryMdt::afterShow() {
    // Ended by refreshCurtPages when the list arrives, otherwise by onClose.
    _waiting.begin();
    facade().proxy<ServiceProxy>()->getLibraryBookList(
        _entry.bind([this](const Value& list) { refreshCurtPages(list); }),
        _entry.bind(&getDataError));
}

void LibraryMdt::refreshCurtPages(const Value& list) {
    std::vector<LibraryBook::Ptr> books;
    std::ranges::transform(list.items(), std::back_inserter(books), LibraryBook::read);
    if (books.empty()) {
        showAndAdd(_view->getItem("noBooks"));
    } else {
        // The pager gets its pages through fill, which reads them from books, so the data must be
        // there before show.
        _parts->books.refreshData(books);
        _parts->pager.show(int(_parts->books.allPage()), _pageToRestore);
    }
    _waiting.end();
}

void LibraryMdt::fill(Page& page, int index) {
    page.updateData(_parts->books.getDataByPageIndex(index), _parts->covers);
    // A download can begin while the pages still glide.
    const LibraryBook::Ptr& loading = _parts->loader.book();
    // Must follow updateData, which decides what tile, if any, holds the loading book.
    if (LibraryBookItem* item = loading ? page.itemOf(loading->id) : nullptr)
        item->showDownloadUi();
}

void LibraryMdt::back() {
    playClickSnd();
    const auto leave = [this] { sendNotification(Names::PAGE_BACK); };
    // Leaves at once when nothing is loading; otherwise leave is only handed on to the question
    // put to the pupil.
    if (!_parts->loader.isDownloading()) return leave();
    Panels::askToLeaveDownload(_entry.bind(leave));
}

// Also works when the view was never built or is closed already, as _parts is then null. The
// loader and the pager are halted while the parts they use still exist, and the cover group is
// cleared last, after the base class has done its closing.
void LibraryMdt::onClose() {
    if (_parts) {
        _parts->loader.stop();
        _parts->pager.hide();
        _parts->pan->dispose();
        _parts.reset();
    }
    _pendingWork.reset();
    _waiting.end();
    UIBaseMdt::onClose();
    sendNotification(Names::CLEAR_RES_GROUP, AssetsConstant::GROUP_LIBRARY_COVER);
}

// ---- Into a book

void LibraryMdt::beforeStartLibrary(const LibraryBook::Ptr& book) {
    // Taps, CHANGE_LIBRARY and the end of a download all come through here, and the book must not
    // be null. A book that is ready goes straight to its courseware. Otherwise a download starts,
    // unless one is already running, in which case the call is ignored without a sound.
    if (!book->needsDownload()) return getBookJson(book);
    if (_parts->loader.isDownloading()) return;
    playClickSnd();
    _parts->loader.download(book);
}

void LibraryMdt::downloadStarted() {
    // The shelves take no touches until downloadEnded, which turns them on again whatever the
    // outcome.
    _parts->slideView->setTouchable(false);
    UMAnalyticsRunner::count(UMConst::KEY_CLICK_DOWNLOAD_LIBRARY);
    forTilesOf(*_parts->loader.book(), &LibraryBookItem::showDownloadUi);
}

// Undoes downloadStarted after success and failure alike. After a success the book opens by itself
// only if a work is pending; a plain tap just downloads it, and opening takes another tap. A
// failure forgets the work, so that its module cannot slip into a later start.
void LibraryMdt::downloadEnded(const LibraryBook::Ptr& book, bool hasSucceeded) {
    forTilesOf(*book, &LibraryBookItem::hidenDownloadUi);
    forTilesOf(*book, &LibraryBookItem::updateTipState);
    _parts->slideView->setTouchable(true);
    if (!hasSucceeded) return _pendingWork.reset();
    UMAnalyticsRunner::count(UMConst::KEY_DOWNLOAD_LIBRARY_DONE);
    if (_pendingWork) beforeStartLibrary(_pendingWork->book);
}

// Searches the pages anew at each call, since a page can be refilled with other books while a
// download runs. If no tile holds the book, the function is not called.
void LibraryMdt::forTilesOf(const LibraryBook& book,
                            const std::function<void(LibraryBookItem&)>& call) {
    for (const auto& page : _parts->pager.views<Page>())
        if (LibraryBookItem* item = page->itemOf(book.id)) call(*item);
}

// The reply holds its own pointer to the book, which keeps it alive until startLibrary has used
// it. The waiting begun here ends there, or in onClose.
void LibraryMdt::getBookJson(const LibraryBook::Ptr& book) {
    _waiting.begin();
    facade().proxy<ServiceProxy>()->getLibraryBookJson(
        book->id,
        _entry.bind([this, book](const Value& courseware) { startLibrary(*book, courseware); }),
        _entry.bind(&getDataError));
}

void LibraryMdt::startLibrary(const LibraryBook& book, const Value& courseware) {
    facade().proxy<LocalStorageProxy>()->libraryDelegate().oldLibraryNewStatus(
        LibraryBook::COURSE_ID, book.packIds());
    // With page 2 open and a record work pending, recover holds the source, oldData with pageIndex
    // 2, and appFirstSceneInitData set to MODULE_RECORD. The key pageIndex is the same one that
    // parsePayload reads.
    Value recover =
        Value::object({{"source", RunSource::LIBRARY},
                       {"oldData", Value::object({{"pageIndex", _parts->pager.page()}})}});
    // Taken and cleared in one step, so the module counts for this start only.
    if (const auto work = std::exchange(_pendingWork, {}))
        recover.set("appFirstSceneInitData", work->module);
    _waiting.end();
    BookLoader::run(book.id, courseware, recover);
}

// ---- The videos of her works

void LibraryMdt::askToPlay(const LibraryBookItem& item, const QString& module) {
    // The book, module and link are copied now, because the tile may hold another book by the time
    // the check is answered.
    const auto play =
        _entry.bind([this, work = Work{item.data(), module}, link = item.getShareUrl(module)] {
            beforePlayVideo(work, link);
        });
    // Only the video of a rebus is stored before it plays.
    if (module == LibraryBook::MODULE_REBUS)
        return facade().proxy<LocalStorageProxy>()->checkBeforeDownload(
            play, {}, MsgPanelMdt::MSG_PLAY_NO_WIFI);
    // This check answers with a yes or no, so the refusal is sorted out here, while
    // checkBeforeDownload takes the action itself.
    const auto answered = [play](bool mayPlay) {
        if (mayPlay) play();
    };
    facade().proxy<ServiceProxy>()->checkUseWifiConnected(answered, MsgPanelMdt::MSG_PLAY_NO_WIFI);
}

void LibraryMdt::beforePlayVideo(const Work& work, const QString& shareUrl) {
    // Copies work and shareUrl, since the caller's references may be gone when the answer comes.
    // The work becomes pending only with that answer, so a failed request leaves _pendingWork as
    // it was.
    const auto play = [=, this](const Value& answer) {
        _pendingWork = work;
        _waiting.end();
        // LibraryStageVideoMdt reads these keys. No callbacks are given, as it reports its close
        // and change buttons to this screen by CLOSE_VIDEO and CHANGE_LIBRARY.
        const Value payload = Value::object(
            {{"videoUrl", answer["resource_url"]}, {"qrCode", shareUrl}, {"module", work.module}});
        sendNotification(Names::POPUP, MdtSwitchContext::buildInstance(
                                           MdtClass::of<LibraryStageVideoMdt>(), true, payload));
    };
    _waiting.begin();
    facade().proxy<ServiceProxy>()->getPreviewLibraryResult(
        Value::object({{"book_id", work.book->id}, {"template_module", work.module}}),
        _entry.bind(play), _entry.bind(&getDataError));
}
