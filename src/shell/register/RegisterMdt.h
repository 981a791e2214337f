#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/lists/Waiting.h"
#include "shell/register/AvatarRow.h"
#include "shell/register/NicknameField.h"
#include "shell/register/StepViews.h"

/// The page on which a pupil gets an account: she chooses a character and its name, then a
/// password, and is told her account number. A guest's own account becomes that one, with all that
/// she did.
class RegisterMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::REGISTER;
    static inline const QString uiCfgUrl = "ui_cfg/register_cfg.xml";
    /// In the payload: the way back leads to the units of the current course.
    static inline const QString KEY_BACK_EXERCISE_LIST = "backExerciseList";
    enum Step { STAT_AVATAR, STAT_PASSWORD, STAT_ACCOUNT };

    RegisterMdt();
    void onRegister() override { showComponent(); }
    void onClose() override;

protected:
    void registerBuilder() override;
    void initViewComponent() override;
    void disposeViewsAndData() override;

private:
    void findPages();
    void listenToButtons();
    void gotoStat(Step step);
    void showBuddyRule(bool isShown);
    void changeAnalyticsPage(const QString& page);

    void checkButtonEnable();
    void verifyName();
    void resetVerifyBox();
    void commit();
    void registered(const QString& passportId, const QString& password);
    void commitFailed(const KidoraErrorEvent::Ptr& failure);
    void requestFailed(const KidoraErrorEvent::Ptr& failure);

    void signIn();
    void goBack();
    void openLogin();

    std::shared_ptr<SelectAvatarView> _avatarPage;
    std::shared_ptr<SetPasswordView> _passwordPage;
    std::shared_ptr<GetAccountView> _accountPage;
    std::shared_ptr<BuddyRuleView> _rule;
    std::unique_ptr<AvatarRow> _avatars;
    std::unique_ptr<NicknameField> _nickname;
    Waiting _waiting;

    Step _state = STAT_AVATAR;
    bool _guestRegister = false;
    QString _passportName;  // as the server accepted it
    QString _idCode;        // the new account number
    QString _lastPageName;
};
