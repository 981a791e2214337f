/*
 * Builds the address that asks QQ or Weibo for an authorization code and picks the answer out of
 * the locations a web view goes to. A random state made in the constructor travels with the
 * request, and its return shows which request an answer belongs to.
 */
#include "shell/login/AuthorizeRequest.h"

#include "shell/constant/LoginType.h"
#include "shell/core/model/config/EnvProxy.h"

#include <QUrl>
#include <QUrlQuery>
#include <QUuid>

AuthorizeRequest::AuthorizeRequest(const QString& provider, const EnvProxy& env)
    : _redirect(env.parentSiteBaseUrl() + "/zel/user/" + provider + "_return"),
      _state(QUuid::createUuid().toString(QUuid::Id128)) {
    if (provider == LoginType::TYPE_3RD_QQ) {
        _url = env.qqBaseUrl() +
               "/oauth2.0/authorize?response_type=code&client_id=" + env.qqClientId() +
               "&redirect_uri=" + _redirect + "&scope=get_user_info";
    } else {
        _url = env.weiboBaseUrl() + "/oauth2/authorize?client_id=" + env.weiboClientId() +
               "&redirect_uri=" + _redirect + "&forcelogin=true";
        _registration = env.weiboMobileBaseUrl() + "/dpool/ttt/h5/reg.php";
    }
    _url += "&display=mobile&state=" + _state;
}

std::optional<AuthorizeRequest::Return> AuthorizeRequest::returnAt(const QString& location) const {
    // The question mark keeps a longer path with the same beginning from matching.
    if (!location.startsWith(_redirect + "?")) return {};
    const QUrlQuery query{QUrl(location)};
    const QString code = query.queryItemValue("code", QUrl::FullyDecoded);
    if (code.isEmpty()) return {};
    return Return{code, query.queryItemValue("state") == _state};
}

// Only a Weibo request sets _registration; without the test for empty, contains would be true for
// every location of a QQ request.
bool AuthorizeRequest::isWeiboRegistration(const QString& location) const {
    return !_registration.isEmpty() && location.contains(_registration);
}
