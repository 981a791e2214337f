#pragma once

#include <QString>

namespace praxo::reading {

/// What the boards of the reading exercises tell their controller.
struct ReadingEvent {
    /// The panel begins to slide aside, or back.
    static inline const QString MOVE_START = "MOVE_START";
    /// Everything is answered, or not.
    static inline const QString SHOW_SUBMIT = "SHOW_SUBMIT";
    static inline const QString HIDE_SUBMIT = "HIDE_SUBMIT";
};

}  // namespace praxo::reading
