#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/User.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/login/AuthorizeWindow.h"
#include "shell/login/LoginPanel.h"
#include "shell/login/SelectChildrenView.h"

/// The login popup, which opens with the notification LOGIN. A pupil signs in with an account
/// number or a phone number and the password; where several pupils share a phone number, they say
/// who it is. A parent signs a child in with the phone number of her own account, or through QQ or
/// Weibo.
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
    static inline const QString ERROR_MSG_3 = "请输入正确的账号";
    static inline const QString ERROR_MSG_4 = "登录出错啦，请检查一下网络再试吧~";
    static inline const QString ERROR_MSG_5 = "该账号没有绑定用户";
    static inline const QString ERROR_MSG_6 = "登录失败";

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
    void clickParentLoginHandler();
    void clickStudentLoginHandler();
    void changeMode(const QString& state, const QString& pid);
    /// Runs the action when a parent is there.
    void askParent(std::function<void()> action);

    // With an account number
    void toVantuNumLogin(const QString& account, const QString& password);
    void vantuNumLoginHandler(const KidoraErrorEvent::Ptr& failure);

    // With a phone number, or through QQ or Weibo. Any number of pupils may belong to these.
    using LoginData = SelectChildrenView::LoginData;
    void toPhoneNumLogin(const QString& phoneNum, const QString& password, bool isZel);
    void clickQQLoginHandler();
    void clickWeiboLoginHandler();
    void authorize(const QString& provider);
    void authorized(const QString& code);
    void fetchAvatars(const LoginData& login);
    void showSelectChildrenList(const LoginData& login, const std::vector<AvatarEntry>& avatars);
    void getAvatarListFail(const LoginData& login, const KidoraErrorEvent::Ptr& failure);
    void loginBySelectedAvatar();
    void loginChild(const LoginData& login, const QString& passportId);
    void otherLoginHandler(const KidoraErrorEvent::Ptr& failure);

    User::Ptr typedUser(const QString& passportId, const QString& password) const;
    void loginComplete();
    void tellCancelled();
    void showLoginPanel();
    void showMessage(const QString& text, const std::function<void()>& onConfirm = {});
    void endWaiting();
    void log(const QString& step, const rt::Value& failInfo = {}) const;
    void updateAvatarTexture(const rt::Value& tiles);

    QString _enterState;  // as the notification asked
    QString _enterPid;
    QString _curt3rdLoginType;  // QQ or Weibo, until the login button is pressed
    QString _curtState;         // what the panel is drawn for, a LoginType
    QString _pid;
    rt::Value _afterFun;
    rt::Value _closeFun;
    std::unique_ptr<LoginPanel> _panel;
    SelectChildrenView::Ptr _chooser;
    std::unique_ptr<AuthorizeWindow> _authorizeWindow;
    bool _isFetchingAvatars = false;
    /// Ends when the popup closes. An answer that comes later has no effect on the next opening.
    rt::Lifetime _opening;
};
