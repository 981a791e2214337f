#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/User.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/login/LoginPanel.h"
#include "shell/login/SelectChildrenView.h"

/// The login popup, which opens with the notification LOGIN. A pupil signs in with an account
/// number or a phone number and the password; where several pupils share a phone number, they say
/// who it is.
///
/// The notification's type is one of LoginType. Its body may be the account number to begin with, a
/// function to call after the login, or a list of that function and one to call in place of sending
/// CANCEL_LOGIN when the pupil closes the popup.
class LoginMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::LOGIN;
    static inline const QString uiCfgUrl = "ui_cfg/login_cfg.xml";

    static inline const QString ERROR_MSG_1 = "请输入正确的VantuID或手机号";
    static inline const QString ERROR_MSG_2 = "账号或者密码是不是填错了？";
    static inline const QString ERROR_MSG_4 = "登录出错啦，请检查一下网络再试吧~";

    LoginMdt();
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;

protected:
    void registerBuilder() override;
    void onLoadUIFail() override;
    void initViewComponent() override;
    void refreshComponent() override;
    void disposeViewsAndData() override;

private:
    void clickLoginHandler();
    void clickCloseHandler();
    void clickRegisterHandler();
    void clickRetrieveHandler();
    /// Runs the action when a parent is there.
    void askParent(std::function<void()> action);

    // With an account number
    void toVantuNumLogin(const QString& account, const QString& password);
    void vantuNumLoginHandler(const KidoraErrorEvent::Ptr& failure);

    // With a phone number, to which any number of pupils may belong
    void toPhoneNumLogin(const QString& phoneNum, const QString& password, bool isZel);
    void showSelectChildrenListByPhoneNum(const SelectChildrenView::LoginData& login,
                                          const std::vector<AvatarEntry>& avatars);
    void getAvatarListFail(const KidoraErrorEvent::Ptr& failure);
    void loginBySelectedAvatar();
    void loginByPhoneNum(const SelectChildrenView::LoginData& login, const QString& passportId);
    void otherLoginHandler(const KidoraErrorEvent::Ptr& failure);

    User::Ptr typedUser(const QString& passportId, const QString& password) const;
    void loginComplete();
    void tellCancelled();
    void showLoginPanel();
    void showMessage(const QString& text, const std::function<void()>& onConfirm = {});
    void endWaiting();
    void log(const QString& step, const rt::Value& failInfo = {}) const;
    void updateAvatarTexture(const rt::Value& tiles);

    QString _curtState;  // what the panel is drawn for, a LoginType
    QString _pid;
    rt::Value _afterFun;
    rt::Value _closeFun;
    std::unique_ptr<LoginPanel> _panel;
    SelectChildrenView::Ptr _chooser;
    bool _isFetchingAvatars = false;
    /// Ends when the popup closes. An answer that comes later has no effect on the next opening.
    rt::Lifetime _opening;
};
