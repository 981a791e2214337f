#pragma once

#include <QString>

/// The events of a slot of the wheel.
struct ErrorBankConst {
    /// Its monster was tapped.
    static inline const QString DISPOSE_MONSTER = "dispose_monster";
    /// The cloud over it has gone.
    static inline const QString CHANGE_MONSTER = "change_monster";
};
