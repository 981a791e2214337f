#pragma once

#include <QString>

class AppleDeviceModelMapping {
public:
    /// "iPad4,1" is an "iPad Air"; unknown identifiers give "invalid model".
    static QString getModelByIdentifier(const QString& identifier);
};
