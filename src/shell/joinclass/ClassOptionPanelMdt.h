#pragma once

#include "shell/core/view/UIBaseMdt.h"
#include "shell/joinclass/ClassFinder.h"

/// The popup in which a pupil joins a class or leaves one.
///
/// ADD_CLASS opens it for joining; its body may be a function, which hears at the close whether she
/// did. QUIT_CLASS opens it for leaving the class whose id is the body; the list of her classes
/// opens afterwards.
class ClassOptionPanelMdt : public UIBaseMdt {
public:
    static inline const QString NAME = "ClassOptionPanelMdt";
    static inline const QString uiCfgUrl = "ui_cfg/join_class_cfg.xml";

    static QString getTeachersNameStr(const rt::Value& teachers);

    ClassOptionPanelMdt();
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;

protected:
    void initViewComponent() override;
    void refreshComponent() override;
    void disposeViewsAndData() override;

private:
    enum class Branch { Join, Quit };

    void showQuestion();
    void quit();
    void finish(bool hasChanged);

    Branch _branch = Branch::Join;
    rt::Value _afterClose;
    unsigned _quitId = 0;
    Waiting _waiting;
    std::unique_ptr<ClassFinder> _finder;
};
