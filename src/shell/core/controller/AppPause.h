#pragma once

namespace rt {
class Facade;
}

/// What the shell does when the app leaves the front, and when it comes back. Parts that are not
/// registered yet are left out.
class AppPause {
public:
    explicit AppPause(rt::Facade& facade) : _facade(facade) {}

    void begin() const;
    void end() const;

private:
    void holdDevice() const;
    void releaseDevice() const;
    /// Time in the background does not count in measurements.
    void leaveOutOfProfiles() const;

    rt::Facade& _facade;
};
