#pragma once

#include <QString>

namespace orvel::rebus {

struct RebusConst {
    // What any view of the page may ask of it, by an event that bubbles.
    static inline const QString HIDE_EXIT_BUTTON = "REBUS_HIDE_EXIT_BUTTON";
    static inline const QString SHOW_EXIT_BUTTON = "REBUS_SHOW_EXIT_BUTTON";
    /// Its data is the text.
    static inline const QString SHOW_ALERT_PANEL = "REBUS_SHOW_ALERT_PANEL";
    static inline const QString SHOW_LOADING = "REBUS_SHOW_LOADING";
    static inline const QString HIDE_LOADING = "REBUS_HIDE_LOADING";

    /// The theme's sound for what has none of its own.
    static inline const QString DEFAULT_SOUND = "sfx02";
};

}  // namespace orvel::rebus
