#pragma once

#include <QString>

/// Starts other apps of an Android device by explicit intents.
class AndroidAvtivityNavUtil {
public:
    static inline const QString ACTION_VIEW = "android.intent.action.VIEW";
    static inline const QString ACTION_EDIT = "android.intent.action.EDIT";
    static inline const QString ACTION_MAIN = "android.intent.action.MAIN";
    static inline const QString CATEGORY_DEFAULT = "CATEGORY_DEFAULT";
    static inline const QString CATEGORY_BROWSABLE = "CATEGORY_BROWSABLE";
    static inline const QString CATEGORY_HOME = "CATEGORY_HOME";
    static inline const QString BUILD_IN_BROWSER_COMPONENT =
        "com.android.browser/com.android.browser.BrowserActivity";
    static inline const QString TENCENT_BROWSER_COMPONENT =
        "com.tencent.mtt/com.tencent.mtt.MainActivity";
    static inline const QString OPERA_BROWSER_COMPONENT =
        "com.opera.mini.android/com.opera.mini.android.Browser";
    static inline const QString UC_BROWSER_COMPONENT =
        "com.uc.browser/com.uc.browser.ActivityUpdate";

    static void navigateToActivity(const QString& action, const QString& category,
                                   const QString& component, const QString& intentContent = {});
};

/// Opens a web page or a store's page in the system's browser; other addresses are refused. With
/// isAndroid the page goes to the browser that is known to be on the device.
void navigateToBrowserURL(const QString& url, bool isAndroid = false);
