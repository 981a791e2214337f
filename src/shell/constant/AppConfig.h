#pragma once

#include <QString>

/// Constants of the build.
struct AppConfig {
    static inline const QString TYPE_TOTS = "tots";
    static inline const QString TYPE_KIDS = "kids";
    static inline const QString TYPE_TEENS = "teens";
    static inline const QString TYPE_VORIZEVIZ = "vorizeviz";

    static constexpr int FPS = 50;
    static inline const QString APP_NAME = "vorizeviz";
    static inline const QString APP_DISPLAY_NAME = "Pemora";
    static inline const QString PRODUCT_MODE = "ipad-production";
    static inline const QString PRODUCT_CHANNEL = "vantu";
    static inline const QString APP_ARCH = "arm";
    static constexpr bool ATF_ENABLED = false;
    static inline const QString APP_BUNDLE_ID_PREFIX = "com.vantu.dorvi";
    static inline const QString APP_BUNDLE_ID = "com.vantu.dorvi.vorizeviz";
    static inline const QString PLATFORM_IOS = "IOS";
    static inline const QString PLATFORM_ANDROID = "ANDROID";

    // Credentials come from the file that the build is given as KIDORA_KEYS.
    static QString UMMENG_KEY();
    static QString GETUI_ID();
    static QString GETUI_KEY();
    static QString GETUI_SECRET();
    static QString PASSWORD_SALT();
    static QString LOGSTASH_TOKEN();
};

struct EventConstant {
    /// Sent on the root of the display list when the first screen is ready.
    static inline const QString REMOVE_APP_LAUNCH_LOGO = "remove_app_launch_logo";
};
