#pragma once

#include <QString>

#include <optional>

class EnvProxy;

/// One request to QQ or Weibo to say who a parent is, and the address by which its answer is known.
class AuthorizeRequest {
public:
    /// The provider is LoginType::TYPE_3RD_QQ or TYPE_3RD_WEIBO.
    AuthorizeRequest(const QString& provider, const EnvProxy& env);

    const QString& url() const { return _url; }

    struct Return {
        QString code;
        bool isOurs;  // it answers this very request
    };
    /// Nothing for a location that is not the provider's way back with a code.
    std::optional<Return> returnAt(const QString& location) const;
    bool isWeiboRegistration(const QString& location) const;

private:
    QString _redirect;
    QString _state;
    QString _url;
    QString _registration;
};
