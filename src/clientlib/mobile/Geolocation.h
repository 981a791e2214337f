#pragma once

#include "runtime/base/EventDispatcher.h"

struct GPSVo {
    double longitude;
    double latitude;
};

/// The receiver of a device that knows where it is. Sends UPDATE with each new position, and STATUS
/// when the pupil took the right to ask for it or gave it back.
class Geolocation : public rt::EventDispatcher {
public:
    static inline const QString UPDATE = "update";
    static inline const QString STATUS = "status";

    virtual void setRequestedUpdateInterval(qint64 ms) = 0;
    /// Whether the app may not ask for positions.
    virtual bool isMuted() const = 0;
    /// Of the last update.
    virtual GPSVo position() const = 0;
};
