#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/account/User.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <functional>
#include <memory>

class DBProxy;
class ServiceProxy;

/// Signs accounts in, one at a time: a login ends the one that is under way. Until it is complete
/// the former user stays the current one, and gets the connection to the server back when it fails.
class LoginProxy : public rt::Proxy {
public:
    static inline const QString NAME = "LoginProxy";
    // Reasons with which the server refuses a login.
    static inline const QString FAIL_REASON_WRONG_PASSWD = "帐号或密码错误";
    static inline const QString FAIL_REASON_SESSION_TIMEOUT = "invalid token";

    /// Gets null once the pupil is signed in, or why that failed. It does not run for an account
    /// whose avatar has to be completed first.
    using After = std::function<void(const KidoraErrorEvent::Ptr& failure)>;

    LoginProxy();
    ~LoginProxy() override;

    /// With the login token that is stored for the user.
    void userAutoLogin(const User::Ptr& user, const After& afterFun = {},
                       const OnFail& failFun = {});
    void userLoginWithPW(const User::Ptr& user, const After& afterFun = {});
    void userLoginWithPhoneNum(const QString& phoneNum, const User::Ptr& user, bool isZel,
                               const After& afterFun = {});
    void userLoginWithZelOauth(const QString& code, const QString& from, const User::Ptr& user,
                               const After& afterFun = {});
    /// Signs in anew whoever is, or would be at a start of the app, when the last login was long
    /// ago: what the school has changed comes with it. Also once there is a network for a login
    /// that had none.
    void renewAfterSleep();
    /// Has the login that failed tried again when a network may help.
    void retryAfter(const KidoraErrorEvent& failure);
    /// Whether a login is under way, also while the pupil chooses an avatar.
    bool isSigningIn() const { return bool(_login); }
    /// The avatar was completed; the login goes on.
    void registerInitAvatarHandler(const User::Ptr& avatar);
    /// The server has ended the session in force. False when it is not that of an account whose
    /// avatar is being completed; else that login has failed.
    bool endAvatarCompletion();
    /// Fetches what the server knows of the current user.
    void toUpdateAvatar(const std::function<void()>& onSuccess, const OnFail& onFail);

private:
    struct Login;

    DBProxy& db() const;
    ServiceProxy& service() const;
    void log(const QString& step, const KidoraErrorEvent::Ptr& failure = nullptr) const;

    void announce(const User& user) const;
    void begin(const User::Ptr& user, const After& afterFun);
    void signInWithoutToken(const User& user, const OnFail& onFail);
    /// Its callbacks for the login that is under way now.
    OnSuccess authenticated();
    OnFail failedWithPanel();
    OnFail failed();
    After giveUp();

    void applyLoginInfo(const rt::Value& info);
    void merge(const User& avatar);
    void applyCourses(const rt::Value& courses);
    void applyLocation(const rt::Value& location);
    void completeAvatar();
    void askForAvatar();
    void fetchCourses();
    void fetchLocation();
    void complete();
    void closeFormerPanels() const;
    void leaveFormerPage() const;
    void renewIn(qint64 ms);

    std::shared_ptr<Login> _login;
    qint64 _renewalSetAt = 0;
    qint64 _renewalDelay = 0;
};
