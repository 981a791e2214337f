#pragma once

#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/video/ControlsMovie.h"

/// Plays the video of a pupil's work over the library or over a book. Its payload has "videoUrl",
/// "qrCode", "module" and, from a book, "editCallback" (module) and "closeCallback".
class LibraryStageVideoMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::WORK_VIDEO;

    LibraryStageVideoMdt();
    ~LibraryStageVideoMdt() override;

    /// It goes with the pop-ups when the pupil is sent back to the lobby.
    QStringList listNotificationInterests() const override {
        return {NotificationName::REMOVE_COMMONPOPS};
    }
    void handleNotification(const rt::Notification&) override { onClose(); }
    void onRegister() override { showComponent(); }
    void showComponent() override;
    void onClose() override;

protected:
    void loadUi() override;

private:
    struct Parts;
    enum class Exit { Close, Change, BackKey };

    void loadUiComplete(const ControlsMovie::Ptr& controls);
    void listenToPlayer();
    void listenToPupil();
    void chooseSource();
    void realPlay(const QString& url);

    void play();
    void pause();
    void handleActivate();
    void leave(Exit exit);
    void dropParts();

    std::unique_ptr<Parts> _parts;
};
