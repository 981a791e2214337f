#pragma once

#include <QString>

namespace shellui {

/// Names of fonts that views give to their texts.
struct TTF {
    static inline const QString ARIAL = "Arial";
    static inline const QString VERDANA = "Verdana";
};

}  // namespace shellui
