#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/KidoraErrorEvent.h"
#include "shell/core/model/User.h"

#include <functional>

/// Signs accounts in. `afterFun` runs when the login is complete.
class LoginProxy : public rt::Proxy {
public:
    static inline const QString NAME = "LoginProxy";
    using After = std::function<void()>;

    LoginProxy();

    /// With the login token that is stored for the user.
    void userAutoLogin(const User::Ptr& user, const After& afterFun = {},
                       const OnFail& failFun = {});
    void userLoginWithPW(const User::Ptr& user, const After& afterFun = {});
    void userLoginWithPhoneNum(const QString& phoneNum, const User::Ptr& user, bool isZel,
                               const After& afterFun = {});
    void userLoginWithZelOauth(const QString& code, const QString& from, const User::Ptr& user,
                               const After& afterFun = {});
    /// The avatar was completed; the login goes on.
    void registerInitAvatarHandler(const User::Ptr& avatar);
    void toUpdateAvatar(const After& onSuccess, const OnFail& onFail);

private:
    struct Login;
    std::shared_ptr<Login> _login;
};
