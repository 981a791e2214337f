#pragma once

#include "runtime/facade/Facade.h"

#include <QString>

/// The server's time, told by the answers, since a tablet's own clock may be wrong.
class ServerClock {
public:
    explicit ServerClock(rt::Facade& facade) : _facade(facade) {}

    /// Takes the difference from the "Date" header of an answer that just came. The pupil is told
    /// once when it is more than a day.
    void synchronise(const QString& dateHeader);
    /// Milliseconds since 1970.
    qint64 now() const;

private:
    rt::Facade& _facade;
    qint64 _localOffsetTime = 0;
    bool _showedTimeAbnormal = false;
};
