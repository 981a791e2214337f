#pragma once

#include "shell/core/view/UIBaseMdt.h"

/// Leads the app from the end of the preload to its first page. It shows nothing of its own: the
/// launch picture stays until the first page is there.
class StartUpLoadingMdt : public UIBaseMdt {
public:
    static inline const QString NAME = "mdt_startupLoading";
    static inline const QString uiCfgUrl = "ui_cfg/startup_load.xml";

    StartUpLoadingMdt();
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override;
    void onClose() override;

protected:
    void uiReady() override;
    void onLoadUIFail() override { checkVersion(); }

private:
    void setLoadingViewEnabled(bool isEnabled);
    void checkVersion();
};
