/*
 * Opens pages and other apps through the application's one call for addresses. For Android the
 * target is packed into an "intent:" address that names action, category and component; elsewhere
 * the address goes out unchanged.
 */
#include "clientlib/mobile/AndroidAvtivityNavUtil.h"

#include "clientlib/mobile/EnvUtil.h"
#include "runtime/app/Application.h"

namespace {

// The model must match to the letter; every other device gets the built-in browser.
QString browserOf(const QString& deviceModel) {
    if (deviceModel == "Lenovo B8080-F")
        return "com.lenovo.browser/com.lenovo.browser.BrowserActivity";
    if (deviceModel == "Nexus 7") return "com.android.chrome/com.google.android.apps.chrome.Main";
    return AndroidAvtivityNavUtil::BUILD_IN_BROWSER_COMPONENT;
}

}  // namespace

void AndroidAvtivityNavUtil::navigateToActivity(const QString& action, const QString& category,
                                                const QString& component,
                                                const QString& intentContent) {
    // Else an address could name an action and a component of its own.
    const QString content = QString(intentContent).replace("#Intent;", "%23Intent;");
    // The content stands between "intent:" and the "#Intent;" mark, so "x" gives
    // "intent:x#Intent;action=...;end". The mark must occur once, which the replacement above
    // ensures.
    rt::application().openInBrowser("intent:" + content + "#Intent;action=" + action +
                                    ";category=" + category + ";component=" + component + ";end");
}

void navigateToBrowserURL(const QString& url, bool isAndroid) {
    using Nav = AndroidAvtivityNavUtil;
    if (isAndroid)
        Nav::navigateToActivity(Nav::ACTION_VIEW, Nav::CATEGORY_BROWSABLE,
                                browserOf(EnvUtil::deviceModel()), url);
    else
        rt::application().openInBrowser(url);
}
