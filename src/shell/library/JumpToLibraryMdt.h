/*
 * Holds the state of a small step machine that takes a pupil from book ids to a running book. The
 * current step determines both the text and the visible buttons, so goTo() is the way to change it
 * once the view exists. The loader drives the steps of a download through its callbacks, while the
 * spinner covers the waits for the service.
 */
#pragma once

#include "shell/constant/NotificationName.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/library/BookLoader.h"
#include "shell/lists/Waiting.h"
#include "shell/subapp/RunConst.h"

/// The dialog after a book's QR code was scanned. Its payload is the list of the code's book ids.
class JumpToLibraryMdt : public UIBaseMdt {
public:
    // Also given to BookLoader::run() as the "source" in the recover data.
    static inline const QString NAME = RunSource::JUMP_TO_LIBRARY;
    static inline const QString uiCfgUrl = "ui_cfg/jumpToLibrary_cfg.xml";

    static inline const QString MSG_INIT_LIBRARY_DATA = "正在获取图书信息中...";
    static inline const QString MSG_TO_LOAD = "图书“{0}”资源还未下载完毕，是否开始下载？";
    static inline const QString MSG_LOADING = "下载图书资源中...";
    static inline const QString MSG_TO_OPEN = "是否进入图书“{0}”";
    static inline const QString MSG_NO_BOOK = "没有找到对应图书！";

    JumpToLibraryMdt();

    /// It goes with the pop-ups when the pupil is sent back to the lobby.
    QStringList listNotificationInterests() const override {
        return {NotificationName::REMOVE_COMMONPOPS};
    }
    void handleNotification(const rt::Notification&) override { onClose(); }
    void onRegister() override { showComponent(); }
    void onClose() override;

protected:
    void parsePayload() override;
    void initViewComponent() override;
    void refreshComponent() override;
    void afterShow() override;

private:
    enum Step { STEP_INIT, STEP_TO_LOAD, STEP_LOADING, STEP_TO_OPEN, STEP_BOOK_LIST, STEP_NO_BOOK };
    struct Look {
        QString text;
        // Names of the buttons to show; refreshComponent() hides the others.
        QStringList buttons;
    };

    Look look() const;
    void goTo(Step step);
    void findBooks(const rt::Value& list);
    void updateLoadingProgress(double ratio);

    void confirm();
    void agree();
    void askToClose();
    void getBookJson();
    void startLibrary(const rt::Value& courseware);

    Step _step = STEP_INIT;
    rt::Value _bookIds;
    // Filled by findBooks(), and holds exactly one book while downloading or opening is offered.
    std::vector<LibraryBook::Ptr> _books;
    BookLoader _loader;
    Waiting _waiting;
};
