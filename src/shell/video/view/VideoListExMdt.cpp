/*
 * Runs the screen that lists the videos of all courses and lets the user pick, download and play
 * one. Entering fetches the video data, parsing turns it into a sorted course list and the play
 * settings, the pager fills its pages from that list, and setCurtMvShow brings the selected video
 * into the panel. The key in _curtMv ties this together: cover, download, playback and the return
 * from full screen all go by it. Touch locks hold back input while the list loads, a page glides
 * or a download runs.
 */
#include "shell/video/view/VideoListExMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/lists/CoverCache.h"
#include "shell/lists/ListConfig.h"
#include "shell/lists/ListGroups.h"
#include "shell/lists/Pager.h"
#include "shell/utils/UMAnalyticsRunner.h"
#include "shell/video/VideoShow.h"
#include "shell/video/view/VideoShowView.h"

using rt::Value;
using Names = NotificationName;

namespace {

constexpr int panelWidth = 620;
constexpr int mostCovers = 15;

LocalStorageProxy& storage() {
    return *KidoraFacade::getInstance().proxy<LocalStorageProxy>();
}

std::shared_ptr<CoverLoadQueue> oldestFirst() {
    // One queue serves both caches, so the small icons and the large covers wait in the same line.
    const auto queue = std::make_shared<MvCoverLoadQueue>(AssetsConstant::GROUP_MV_COVER);
    queue->useStackSort = false;
    return queue;
}

}  // namespace

// The order of the fields matters, because members are initialised as declared: pan is made from
// slideView, pager from pan, and both caches from queue.
struct VideoListExMdt::Parts {
    explicit Parts(const shellui::SUContainer& view)
        : slideView(view.getItem<rt::Sprite>("slideView")),
          panel(view.getItem<VideoShowView>("mvShow")),
          pan(Pager::makePan(slideView)),
          pager(pan, Pager::itemsOf(view, "page_"), nullptr, {}) {}

    rt::Sprite::Ptr slideView;
    std::shared_ptr<VideoShowView> panel;
    Pager::Pan pan;
    Pager pager;
    WaitingTaps arrows;
    std::shared_ptr<CoverLoadQueue> queue = oldestFirst();
    CoverCache icons{queue, {.group = AssetsConstant::GROUP_MV_ICON}};
    CoverCache covers{queue, {.group = AssetsConstant::GROUP_MV_COVER}};
    // Empty until initPlayer, since it needs the mediator's settings and callbacks.
    std::optional<VideoShow> show;
    RemoteResRequest::Ptr request;
    rt::Lifetime download;
};

VideoListExMdt::VideoListExMdt()
    : UIBaseMdt(NAME, listConfig(BackgroundDef::BG_EXERCISE), uiCfgUrl, "videoList", NAME) {}

// Has to stand below Parts: the unique_ptr can only delete a complete type.
VideoListExMdt::~VideoListExMdt() = default;

// ---- Coming and going

void VideoListExMdt::beforeEnterClean() {
    sendNotification(Names::CLEAR_RES_GROUP, groupsOfOtherLists(ScreenName::VIDEO_LIST));
    sendNotification(Names::CLEAN_BACKGROUND, BackgroundDef::BG_ERRORBANK);
}

void VideoListExMdt::registerBuilder() {
    _factory->registerComponentBuilder<VideoShowView>("VideoShowView");
    _factory->registerComponentBuilder<Page>("VideoGroupPageView");
}

void VideoListExMdt::initViewComponent() {
    _parts = std::make_unique<Parts>(*_view);
    // Held until initMvStateCompltete has filled the pages. Before that the middle page has no
    // course, and setCurtMvShow reads it without a check.
    _whileLoading = rt::TouchLock(_parts->slideView);
    _parts->slideView->addChild(_view->getItem("bgArea"));
    initPanel();
    initPages();
    initArrow("btnPre", -1);
    initArrow("btnNext", 1);
    initPlayer();
    _view->getItem("btnBack")->setVisible(false);
    _view->getItem("btnBack")->on(rt::events::TRIGGERED, _entry, [this] { back(); });
}

void VideoListExMdt::initPanel() {
    VideoShowView& panel = *_parts->panel;
    // Centred by the fixed panel width and cut to a whole pixel: on a screen 1024 wide it starts
    // at (1024 - 620) / 2 = 202.
    panel.setX(int((shellui::UIHelper::screenWidth - panelWidth) / 2));
    panel.updateCoverLayout();
    _parts->slideView->addChild(_parts->panel);
    panel.on(VideoShowView::EVT_DOWNLOAD_VIDEO_UNIT_RES, _entry, [this] { download(); });
    panel.on(VideoShowView::EVT_PLAY_MODE_CHANGE, _entry, [this, &panel] {
        _setting.isPlayAll = !_setting.isPlayAll;
        panel.updatePlayMode(_setting.isPlayAll);
    });
    // Playing waits for the callback of prepare and takes the video that is selected by then.
    panel.on(VideoShowView::EVT_START_VIDEO, _entry,
             [this] { _parts->show->prepare([this] { _parts->show->play(_curtMv); }); });
    _parts->covers.onLoaded = [this, &panel](const QString& key, const rt::Texture::Ptr& cover) {
        // A cover can arrive after the user has moved on, so only that of the video still selected
        // reaches the panel.
        if (key == _curtMv) panel.updateCoverTextrue(cover);
    };
}

void VideoListExMdt::initPages() {
    Pager& pager = _parts->pager;
    for (const auto& page : pager.views<Page>()) {
        page->updateGroupView(nullptr);
        // A slide that starts on a slot must not count as a tap on it.
        page->requireGestureToFail(_parts->pan);
        page->on(Page::EVT_CLICK_UNIT, _entry,
                 [this](const rt::Event& event) { setCurtMvShow(event.data.toInt()); });
        _parts->slideView->addChild(page);
    }
    pager.fill = [this](const Pager::View& page, int index) {
        fill(static_cast<Page&>(*page), index);
    };
    // A slide has three stages: moving lowers the slots and hides the arrows, letting go locks the
    // view, and coming to rest selects a video on the new middle page and unlocks. On an open
    // screen only slidePageComplete releases that lock.
    pager.onMove = [this] { pagesMove(); };
    pager.onRelease = [this] { _whileGliding = rt::TouchLock(_view); };
    pager.onRest = [this](bool) { slidePageComplete(); };
    _parts->icons.onLoaded = std::bind_front(&VideoListExMdt::showIcon, this);
}

void VideoListExMdt::initArrow(const QString& name, int direction) {
    const rt::DisplayObject::Ptr arrow = _view->getItem(name);
    arrow->setVisible(false);
    _parts->slideView->addChild(arrow);
    _parts->arrows.add(arrow, [this, direction] {
        // No finger is let go after a tap on an arrow, so the lock is taken here;
        // slidePageComplete releases it as after a slide.
        _whileGliding = rt::TouchLock(_view);
        _parts->pager.turn(direction);
    });
}

void VideoListExMdt::initPlayer() {
    _parts->show.emplace(
        _setting, std::make_shared<StageVideoDelegate>(_setting),
        VideoShow::Options{.list = _view,
                           .loadingPic = _view->getItem<rt::Image>("loadingPic"),
                           .listPage = UMConst::PAGE_MV_LIST,
                           .playPage = UMConst::PAGE_MV_PLAY,
                           .panel = Panels::Kind::Error,
                           .courseOf = [this](const QString& key) { return courseIdOf(key); },
                           .onQuit = [this] { quitFullScreen(); }});
}

void VideoListExMdt::afterShow() {
    sendNotification(Names::STOP_SND_BG);
    _waiting.begin();
    UMAnalyticsRunner::count(UMConst::KEY_ENTER_MV);
    storage().mvDelegate().fetchMvData(_entry.bind([this] { initMvStateCompltete(); }));
}

void VideoListExMdt::back() {
    playClickSnd();
    const auto leave = [this] { sendNotification(Names::PAGE_BACK); };
    // Without a download the page is left at once. Otherwise the user is asked first, and onClose
    // stops the download.
    if (!isDownloading()) return leave();
    Panels::askToLeaveDownload(_entry.bind(leave));
}

void VideoListExMdt::onClose() {
    _waiting.end();
    // The view may not have been built. If it was, the download stops first, because stopDownload
    // needs the request and the lifetime that are held in _parts.
    if (_parts) {
        stopDownload();
        _parts->pager.hide();
        _parts->pan->dispose();
        _parts.reset();
    }
    sendNotification(Names::CLEAR_RES_GROUP, AssetsConstant::GROUP_MV_COVER);
    sendNotification(Names::CLEAR_RES_GROUP, AssetsConstant::GROUP_MV_ICON);
    UIBaseMdt::onClose();
}

// ---- The list

void VideoListExMdt::initMvStateCompltete() {
    parseVideoData();
    // Without courses there is no page to select from, so the steps below must not run.
    if (_videoList.empty()) {
        _waiting.handOver();
        return Panels::leaveForLobby(nullptr, MSG_NOT_READY, Panels::Kind::Plain);
    }
    // processLastMvInfo also sets _curtMv, so it has to run before setCurtMvShow, which looks for
    // that key on the page.
    _parts->pager.show(int(_videoList.size()), processLastMvInfo());
    setCurtMvShow();
    checkPage();
    _view->getItem("btnBack")->setVisible(true);
    _whileLoading.release();
    _waiting.end();
}

void VideoListExMdt::parseVideoData() {
    const MvStorageDelegate& videos = storage().mvDelegate();
    _videoList.clear();
    // Courses without videos are left out, so each page in range has a first video for
    // setCurtMvShow to fall back on.
    for (const auto& [id, course] : videos.remoteMvData())
        if (!course->mv.isEmpty()) _videoList.push_back(course);
    std::ranges::stable_sort(_videoList, {}, &CourseVideosVo::position);

    // Takes in every video of the listed courses, also those past the fifth, which get no slot on
    // a page.
    _setting.reset();
    for (const Page::Course& course : _videoList) {
        const int id = course->courseId.toInt();
        for (const QString& key : course->mv)
            _setting.add(key, videos.getMvLocalPath(key, id), videos.checkMvDownloaded(id, key));
    }
}

int VideoListExMdt::processLastMvInfo() {
    const User::Ptr user = facade().proxy<DBProxy>()->currentUser();
    // The course id comes first and the video key second. If the course is not in the list, the
    // first page opens and _curtMv stays as it was.
    const QStringList last = user ? user->getLastMvInfo() : QStringList();
    const auto course = std::ranges::find(_videoList, last.value(0), &CourseVideosVo::courseId);
    if (course == _videoList.end()) return 0;
    _curtMv = last.value(1);
    return int(course - _videoList.begin());
}

// A key that lies in no course gives the size of the list, one past the last page; courseIdOf then
// throws from at().
int VideoListExMdt::pageOf(const QString& key) const {
    const auto hasKey = [&](const Page::Course& course) { return course->mv.contains(key); };
    return int(std::ranges::find_if(_videoList, hasKey) - _videoList.begin());
}

int VideoListExMdt::courseIdOf(const QString& key) const {
    return _videoList.at(size_t(pageOf(key)))->courseId.toInt();
}

// ---- The pages

void VideoListExMdt::fill(Page& page, int index) {
    // For an index outside the list the page gets no course and is hidden.
    const Page::Course course = _parts->pager.has(index) ? _videoList[size_t(index)] : nullptr;
    page.updateGroupView(course);
    if (!course) return;
    int slot = 0;
    for (const QString& key : course->mv.mid(0, Page::MAX_UNIT_NUM)) {
        // The last entry is true for a slot's icon and false for the panel's cover.
        const Value target = Value::list({key, course->courseId.toInt(), true});
        page.updateCover(slot++, _parts->icons.get(key, target));
    }
}

void VideoListExMdt::showIcon(const QString& key, const rt::Texture::Ptr& icon) {
    // The icon may belong to a page beside the middle one, so each page with a course looks for
    // the key. One that lacks it passes -1, and its slots stay as they are.
    for (const auto& page : _parts->pager.views<Page>())
        if (page->videosVo()) page->updateCover(int(page->videosVo()->mv.indexOf(key)), icon);
}

void VideoListExMdt::pagesMove() {
    _parts->pager.middle<Page>()->smallAllUnits();
    _view->getItem("btnPre")->setVisible(false);
    _view->getItem("btnNext")->setVisible(false);
}

void VideoListExMdt::slidePageComplete() {
    checkAndCleanCoverRes();
    setCurtMvShow();
    checkPage();
    _whileGliding.release();
}

void VideoListExMdt::checkPage() {
    const Pager& pager = _parts->pager;
    _view->getItem("btnPre")->setVisible(pager.has(pager.page() - 1));
    _view->getItem("btnNext")->setVisible(pager.has(pager.page() + 1));
}

void VideoListExMdt::checkAndCleanCoverRes() {
    // Up to 15 covers stay loaded. With a 16th, only those of the courses now on the pager's pages
    // are kept.
    if (_parts->covers.size() <= mostCovers) return;
    QStringList kept;
    for (const auto& page : _parts->pager.views<Page>())
        if (page->videosVo()) kept += page->videosVo()->mv;
    _parts->covers.keepOnly(kept);
}

// ---- The selected video

void VideoListExMdt::setCurtMvShow(int index) {
    Page& page = *_parts->pager.middle<Page>();
    const CourseVideosVo& course = *page.videosVo();
    // With videos a, b, c on the page and b selected, the index becomes 1. If the selected video
    // lies elsewhere, indexOf gives -1 and max turns it into 0, the first video.
    if (index < 0) index = std::max(0, int(course.mv.indexOf(_curtMv)));
    page.bigOneUnitByIndex(index);
    _curtMv = course.mv.at(index);

    VideoShowView& panel = *_parts->panel;
    panel.updatePlayMode(_setting.isPlayAll);
    panel.txtVideoName()->setText(course.name.at(index));
    panel.txtCourseName()->setText(course.courseName);
    showButtons();
    const Value target = Value::list({_curtMv, course.courseId.toInt(), false});
    panel.updateCoverTextrue(_parts->covers.get(_curtMv, target));
}

void VideoListExMdt::showButtons() {
    VideoShowView& panel = *_parts->panel;
    // A video that is there offers start, any other offers download. While a download runs, the
    // progress bar shows instead of the download button, and each call sets it back to 0.
    const bool isThere = _setting.checkDownloaded(_curtMv);
    panel.setBtnStartVisible(isThere);
    panel.setBtnDownloadVisible(!isThere && !isDownloading());
    panel.dlProgress()->setVisible(isDownloading());
    panel.dlProgress()->setRatio(0);
}

void VideoListExMdt::download() {
    if (isDownloading()) return;
    playClickSnd();
    storage().checkBeforeDownload(_entry.bind([this] { realDownload(); }));
}

void VideoListExMdt::realDownload() {
    // Tested again, because the check before it answers through a callback and another download
    // may have begun meanwhile.
    if (isDownloading()) return;
    // Comes before showButtons, which reads this lock through isDownloading. It also holds back
    // taps and slides that would change _curtMv, which downloadEnded still needs.
    _whileDownloading = rt::TouchLock(_parts->slideView);
    showButtons();
    UMAnalyticsRunner::count(UMConst::KEY_CLICK_DOWNLOAD_MV);
    // All three callbacks hang on this lifetime, so one restart cuts them off together. Progress
    // comes in percent and the bar takes a fraction: 45 becomes 0.45.
    const rt::Lifetime& life = _parts->download;
    _parts->request = storage().mvDelegate().loadMv(
        _curtMv, courseIdOf(_curtMv), life.bind([this](qint64) { downloadEnded(true); }),
        life.bind([this](double percent) { _parts->panel->dlProgress()->setRatio(percent / 100); }),
        life.bind([this](const rt::Asset::Ptr&) { downloadEnded(false); }), true);
}

void VideoListExMdt::downloadEnded(bool hasSucceeded) {
    // Cuts off whatever this download might still report. The lock has to go before showButtons,
    // or the progress bar would stay.
    _parts->download.restart();
    _whileDownloading.release();
    _setting.downloadedMap[_curtMv] = hasSucceeded;
    showButtons();
    if (!hasSucceeded) return Panels::tellDownloadFailed();
    UMAnalyticsRunner::count(UMConst::KEY_DOWNLOAD_MV_DONE);
}

void VideoListExMdt::stopDownload() {
    if (!isDownloading()) return;
    // A download that is stopped reports a failure.
    _parts->download.restart();
    _whileDownloading.release();
    sendNotification(Names::STOP_CURT_REMOTE_LOAD, _parts->request);
}

void VideoListExMdt::quitFullScreen() {
    // Playback may have ended on another video than it began with, so the list follows it. The
    // page has to change before setCurtMvShow, which reads the middle one.
    _curtMv = _setting.getCurtPlayVideo();
    if (const int page = pageOf(_curtMv); page != _parts->pager.page()) _parts->pager.jumpTo(page);
    checkPage();
    setCurtMvShow();
}
