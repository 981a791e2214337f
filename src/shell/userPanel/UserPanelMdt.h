/*
 * Declares the mediator of a tabbed pop-up whose tabs are known by short names. Two lists say
 * which tabs there are, the guest list being the same but for the login tab. From such a name
 * subMdtName() derives the name of the mediator behind the tab, and the private methods that deal
 * with a single tab take the same short name.
 */
#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/core/view/UIBaseMdt.h"

/// The pop-up with the pupil's own account. Each of its tabs is a SubBaseMdt.
class UserPanelMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::USER_PANEL;
    static inline const QString uiCfgUrl = "ui_cfg/user_panel_cfg.xml";

    static inline const QString TAB_GUEST_INFO = "guestInfo";
    static inline const QString TAB_INFO = "info";
    static inline const QString TAB_LOGIN = "login";
    static inline const QString TAB_SETTING = "setting";
    static inline const QString TAB_ABOUT = "about";
    static inline const QStringList TABS{TAB_INFO, TAB_LOGIN, TAB_SETTING, TAB_ABOUT};
    static inline const QStringList GUEST_TABS{TAB_INFO, TAB_SETTING, TAB_ABOUT};
    static inline const QString BUTTON_PREFIX = "btn_";
    static inline const QString LABEL_PREFIX = "label_";

    UserPanelMdt();

    void enterCallback() override;
    void onClose() override;
    void onRemove() override;

protected:
    void initViewComponent() override;
    void refreshComponent() override;

private:
    // The panel's own name comes first, so "login" gives NAME followed by "_login".
    static QString subMdtName(const QString& tab) { return NAME + "_" + tab; }
    static UIMdtConfig buildSubMdtCfg();
    template <class Tab>
    void registerTab(const QString& tab);

    bool isGuest() const;
    void setTabBtn();
    void setSubPanel(const QString& selected);
    void clickTabHandler(const QString& tab);

    QList<double> _tabSlots;  // x
};
