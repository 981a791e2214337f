#pragma once

#include "runtime/base/SharedObject.h"
#include "runtime/text/TextFormat.h"

#include <map>

namespace rt {

/// Text formats by name, read from CSS: font-family, font-size, color, font-weight, font-style,
/// text-decoration and text-align. What it does not know is passed over.
class StyleSheet : public SharedObject {
public:
    explicit StyleSheet(const QString& css);

    /// Sets nothing for a selector that the sheet lacks.
    TextFormat formatOf(const QString& selector) const;

private:
    std::map<QString, TextFormat> _formats;
};

}  // namespace rt
