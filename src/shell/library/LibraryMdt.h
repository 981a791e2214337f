#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/constant/UMConst.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/library/LibraryBook.h"
#include "shell/lists/Waiting.h"

class LibraryBookItem;
class LibraryBookPageView;

/// The shelves of the library. Its payload may be [{"pageIndex": the page to show}].
class LibraryMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::LIBRARY;
    static inline const QString uiCfgUrl = "ui_cfg/library_cfg.xml";

    // From the video of a work: the pupil wants to make it anew, or has closed it.
    static inline const QString CHANGE_LIBRARY = "CHANGE_LIBRARY";
    static inline const QString CLOSE_VIDEO = "CLOSE_VIDEO";

    LibraryMdt();
    ~LibraryMdt() override;

    QStringList listNotificationInterests() const override { return {CHANGE_LIBRARY, CLOSE_VIDEO}; }
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override { showComponent(); }
    void onClose() override;

protected:
    void parsePayload() override;
    void beforeEnterClean() override;
    void registerBuilder() override;
    void initViewComponent() override;
    void afterShow() override;
    QString pageName() const override { return UMConst::PAGE_LIBRARY_LIST; }

private:
    struct Parts;
    /// The work whose video was opened last.
    struct Work {
        LibraryBook::Ptr book;
        QString module;
    };

    void listenTo(LibraryBookPageView& page);
    void refreshCurtPages(const rt::Value& list);
    void fill(LibraryBookPageView& page, int index);
    void back();

    void beforeStartLibrary(const LibraryBook::Ptr& book);
    void downloadStarted();
    void downloadEnded(const LibraryBook::Ptr& book, bool hasSucceeded);
    /// Calls the function for the tiles that hold the book.
    void forTilesOf(const LibraryBook& book, const std::function<void(LibraryBookItem&)>& call);
    void getBookJson(const LibraryBook::Ptr& book);
    void startLibrary(const LibraryBook& book, const rt::Value& courseware);

    void askToPlay(const LibraryBookItem& item, const QString& module);
    void beforePlayVideo(const Work& work, const QString& shareUrl);

    int _pageToRestore = 0;
    std::optional<Work> _pendingWork;
    Waiting _waiting;
    std::unique_ptr<Parts> _parts;
};
