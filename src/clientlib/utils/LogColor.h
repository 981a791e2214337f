#pragma once

#include "runtime/base/Value.h"

#include <QString>

/// Display attributes of the escape sequences that colour a terminal.
struct AttrDef {
    static constexpr int RESET = 0, BRIGHT = 1, DIM = 2, UNDERLINE = 4, BLINK = 5, REVERSE = 7,
                         HIDDEN = 8, MIDLINE = 9;
    AttrDef();
};

struct ColorDef {
    static constexpr int FG_BASE = 30, BG_BASE = 40;
    static constexpr int BLACK = 0, RED = 1, GREEN = 2, YELLOW = 3, BLUE = 4, MAGENTA = 5, CYAN = 6,
                         WHITE = 7;
    ColorDef();
};

/// Colours values in log lines. Switched off, it gives texts back as they are.
class LogColor {
public:
    LogColor();

    static void setEnabled(bool isEnabled);
    /// Arguments below 0 are left out.
    static QString colorStr(const QString& text, int fgColor = -1, int bgColor = -1, int attr = -1);
    static QString colorAsWarn(const rt::Value& value);
    static QString colorAsError(const rt::Value& value);
    static QString colorAsInfo(const rt::Value& value);
    static QString colorAsDebug(const rt::Value& value);
    /// Escape sequences turned into html font tags.
    static QString colorAsHtmlText(const QString& text);
};
