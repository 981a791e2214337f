#pragma once

#include "orvel/data/exercise/Courseware.h"
#include "runtime/base/Value.h"

namespace orvel {

/// The switches that a page's explain text holds as JSON. A missing or malformed text has none.
class PageOptions {
public:
    explicit PageOptions(const ExerciseVO* page);

    /// For 1, "1" and true.
    bool isOn(const QString& name) const { return _options[name].toNumber() == 1; }
    /// Undefined when it is not there.
    rt::Value operator[](const QString& name) const { return _options[name]; }

private:
    rt::Value _options;
};

}  // namespace orvel
