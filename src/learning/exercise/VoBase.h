#pragma once

#include "runtime/base/Value.h"

#include <QString>
#include <QStringList>

namespace learning {

/// What the records of an exercise share: they are filled from the server's objects by name.
struct VoBase {
protected:
    /// A number or a truth value reads as it is written; what is missing, as the empty text.
    static QString textOf(const rt::Value& value);
    static QStringList textsOf(const rt::Value& list);
};

}  // namespace learning
