/*
 * Declares the mediator of the video list and the state that outlasts a single step: the courses,
 * the play settings, the selected video and the touch locks. What belongs to the view sits in
 * Parts, defined in the source file. The protected overrides bring the screen up, and the private
 * methods serve the list, its pages and the selected video.
 */
#pragma once

#include "runtime/display/TouchLock.h"
#include "shell/constant/ScreenName.h"
#include "shell/constant/UMConst.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/lists/Waiting.h"
#include "shell/video/VideoPlaySetting.h"
#include "shell/video/view/VideoGroupPageView.h"

/// The videos of all courses: a page for each course, below a panel with the selected one.
class VideoListExMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::VIDEO_LIST;
    static inline const QString uiCfgUrl = "ui_cfg/video_list_ex_cfg.xml";
    static inline const QString MSG_NOT_READY = "还没准备好，以后再来吧~";

    VideoListExMdt();
    ~VideoListExMdt() override;

    void onRegister() override { showComponent(); }
    void onClose() override;

protected:
    void beforeEnterClean() override;
    void registerBuilder() override;
    void initViewComponent() override;
    void afterShow() override;
    QString pageName() const override { return UMConst::PAGE_MV_LIST; }

private:
    using Page = VideoGroupPageView;
    struct Parts;

    void initPanel();
    void initPages();
    void initArrow(const QString& name, int direction);
    void initPlayer();
    void back();

    void initMvStateCompltete();
    void parseVideoData();
    /// Answers its page.
    int processLastMvInfo();
    int pageOf(const QString& key) const;
    int courseIdOf(const QString& key) const;

    void fill(Page& page, int index);
    void pagesMove();
    void slidePageComplete();
    void checkPage();
    void checkAndCleanCoverRes();
    void showIcon(const QString& key, const rt::Texture::Ptr& icon);

    /// Of the page in the middle. Without an index the selected video stays so if it lies there.
    void setCurtMvShow(int index = -1);
    void showButtons();

    void download();
    void realDownload();
    void downloadEnded(bool hasSucceeded);
    void stopDownload();
    // The lock doubles as the state, so taking or releasing it is what starts or ends a download
    // for this class.
    bool isDownloading() const { return _whileDownloading.isHeld(); }
    void quitFullScreen();

    // Sorted by position; the index of a course is also its page number.
    std::vector<Page::Course> _videoList;
    VideoPlaySetting _setting;
    // May name a video of another page until setCurtMvShow brings it in line with the middle one.
    QString _curtMv;
    Waiting _waiting;
    rt::TouchLock _whileLoading;
    rt::TouchLock _whileGliding;
    rt::TouchLock _whileDownloading;
    // Null until initViewComponent and again after onClose.
    std::unique_ptr<Parts> _parts;
};
