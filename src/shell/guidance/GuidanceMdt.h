#pragma once

#include "shell/core/view/UIBaseMdt.h"
#include "shell/joinclass/ClassFinder.h"

/// The popup that welcomes a new pupil and helps her into her class. GuidanceProxy calls for it.
class GuidanceMdt : public UIBaseMdt {
public:
    static inline const QString NAME = "GuidanceMdt";
    static inline const QString uiCfgUrl = "ui_cfg/guidance_cfg.xml";

    GuidanceMdt();
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;

protected:
    void initViewComponent() override;
    void refreshComponent() override;
    void disposeViewsAndData() override;

private:
    void showAvatar(const rt::DisplayObject& input);
    void skip();
    void complete();

    QString _step;
    Waiting _waiting;
    std::unique_ptr<ClassFinder> _finder;
};
