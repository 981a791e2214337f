#pragma once

#include "shell/core/view/UIBaseMdt.h"
#include "shell/joinclass/ClassItemView.h"

/// The popup with a pupil's classes: that of her school, and up to five of training schools. It
/// makes way for the popup that joins or leaves one, and closes to the user panel.
class ClassListPanelMdt : public UIBaseMdt {
public:
    static inline const QString NAME = "ClassListPanelMdt";
    static inline const QString uiCfgUrl = "ui_cfg/class_list_cfg.xml";
    /// The notification that opens it.
    static inline const QString SHOW = NAME + "show";

    ClassListPanelMdt();
    QStringList listNotificationInterests() const override { return {SHOW}; }
    void handleNotification(const rt::Notification& notification) override;

protected:
    void registerBuilder() override;
    void initViewComponent() override;
    void refreshComponent() override;

private:
    std::shared_ptr<ClassItemView> slot(int index) const;
    void leaveWith(const QString& notification, const rt::Value& body);
};
