#include "schoolserver/server/AuthorizePages.h"

#include <QUrl>

namespace school {

namespace {

struct Provider {
    QString path;
    QString key;
    QString name;
    QString colour;
};
const Provider providers[] = {{"/oauth2.0/authorize", "qq", "QQ", "#4fb3e3"},
                              {"/oauth2/authorize", "weibo", "微博", "#e9604c"}};
const QString registrationPath = "/dpool/ttt/h5/reg.php";

/// Everything has its share of the window, whatever size that has.
const QString frame = R"(<!DOCTYPE html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>%1</title>
<style>
  body { background: #fff9ec; color: #3d3560; font: 4vh "Noto Sans CJK SC", sans-serif; margin: 0 }
  h1, p, input, button, a { position: absolute; left: 22vw; width: 56vw; height: 12vh; margin: 0;
    box-sizing: border-box; font: inherit; text-align: center }
  h1 { top: 6vh; color: %2; font-size: 7vh; font-weight: bold }
  p { top: 19vh; left: 5vw; width: 90vw }
  input { border: 0.7vh solid #d9b47c; border-radius: 3vh; color: inherit; font-size: 5vh;
    outline: none; padding: 0 3vw; text-align: left }
  input:focus { border-color: %2 }
  button { background: %2; border: 0; border-radius: 6vh; color: #fff; font-size: 5.5vh;
    font-weight: bold }
  a { color: %2 }
</style>
<h1>%1</h1>
%3
)";

const QString form = R"(<p>允许 Kidora 知道您是谁的家长</p>
<form method="post">
  <input name="phone" style="top: 29vh" placeholder="家长手机号" autocomplete="off">
  <input name="password" style="top: 45vh" placeholder="密码" type="password">
  <p style="top: 58.5vh; height: 6vh; color: #e9604c">%1</p>
  <button style="top: 66vh">授权并登录</button>
</form>
)";

Reply page(const QString& title, const QString& body, const QString& colour = "#7e5fc0") {
    return {.type = "text/html", .body = frame.arg(title, colour, body).toUtf8()};
}

Reply askParent(const Provider& provider, const QString& site, const QString& complaint = {}) {
    QString body = form.arg(complaint);
    if (provider.key == "weibo")
        body += R"(<a style="top: 84vh" href=")" + site + registrationPath + R"(">注册新账号</a>)";
    return page(provider.name + "授权登录", body, provider.colour);
}

QString returnPath(const Provider& provider) {
    return "/zel/user/" + provider.key + "_return";
}

Reply authorize(const Provider& provider, const Request& request, const School& school,
                const QString& site) {
    const auto field = [&](const char* name) { return request.fields[name].text(); };
    const QString redirect = site + returnPath(provider);
    if (field("redirect_uri") != redirect || field("client_id").isEmpty())
        return {.status = 400, .type = "text/plain", .body = "unknown app"};
    if (request.method != "POST") return askParent(provider, site);

    const Parent* parent = school.parent(field("phone"));
    const bool isRight = parent && parent->oauth.contains(provider.key) &&
                         parent->passwordHash == school.hashPassword(field("password"));
    if (!isRight) return askParent(provider, site, "手机号或密码不对");
    return {.status = 302,
            .location = redirect + "?code=" + parent->oauth.at(provider.key) +
                        "&state=" + QUrl::toPercentEncoding(field("state"))};
}

}  // namespace

std::optional<Reply> authorizePage(const Request& request, const School& school,
                                   const QString& site) {
    if (request.path == registrationPath)
        return page("注册新账号", "<p>家长账号请向学校申请。</p>");
    for (const Provider& provider : providers) {
        if (request.path == provider.path) return authorize(provider, request, school, site);
        if (request.path == returnPath(provider))
            return page("没有完成授权", "<p>请回到 Kidora 再试一次。</p>");
    }
    return {};
}

}  // namespace school
