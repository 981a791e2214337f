#pragma once

#include <QString>

/// The kinds of login that the login popup understands.
struct LoginType {
    static inline const QString LOGIN_VANTU = "login_vantu";
    static inline const QString LOGIN_ZEL = "login_zel";
    static inline const QString VERIFY_PW = "verify_pw";
    static inline const QString TYPE_3RD_QQ = "qq";
    static inline const QString TYPE_3RD_WEIBO = "weibo";
};
