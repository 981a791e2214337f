#pragma once

#include <QString>
#include <QStringList>

/// What lies behind the pages: a picture by name, or a colour.
struct BackgroundDef {
    static inline const QString BG_EXERCISE = "exercise";
    static inline const QString BG_ERRORBANK = "errorBank";
    static inline const QString BG_NONE;
    static inline const QString BG_BLUE = "0xFFD7ECFC";
    static inline const QString BG_GRAY = "0xFFEFEFEF";
    static inline const QString BG_BLACK = "0xFF000000";
    static inline const QStringList PURE_COLOR_BG_LIST = {BG_BLUE, BG_GRAY, BG_BLACK};
};
