#pragma once

#include <QString>

/// The proxy that guides a pupil through the first steps.
class IGuidance {
public:
    static inline const QString NAME = "guidance_proxy";
    virtual ~IGuidance() = default;

    /// Forgets whom it guides.
    virtual void clean() = 0;
};
