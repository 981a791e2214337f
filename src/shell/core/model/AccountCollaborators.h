#pragma once

#include "runtime/base/Value.h"

#include <QString>

#include <vector>

// What accounts ask of parts of the shell above them. Those parts implement these interfaces and
// are found through the facade; one that is not registered is left out.

class ISoundSwitches {
public:
    static inline const QString NAME = "sound_proxy";
    virtual ~ISoundSwitches() = default;
    virtual void setSoundByUser(bool bgSound, bool effectSound) = 0;
};

/// What the lobby knows of the current user.
class ILobbyCache {
public:
    static inline const QString NAME = "lobby_business_proxy";
    virtual ~ILobbyCache() = default;
    virtual void cleanCache() = 0;
};

/// The first steps of a new pupil.
class IGuidance {
public:
    static inline const QString NAME = "guidance_proxy";
    virtual ~IGuidance() = default;
    /// Forgets whom it guides.
    virtual void clean() = 0;
    /// False while the current pupil has steps to take.
    virtual bool isComplete() = 0;
    /// Begins with the next step, if there is one and none is under way.
    virtual void checkStartGuidance() = 0;
};

/// The courses that the pupil has chosen.
class ICourseShelf {
public:
    static inline const QString NAME = "course_proxy";
    virtual ~ICourseShelf() = default;
    virtual void cleanOldData() = 0;
    /// Takes the server's list; none marks the shelf as not loaded.
    virtual void processCourseList(const rt::Value& list) = 0;
};

/// What the tablet knows of the course packages.
class ICoursePackages {
public:
    static inline const QString NAME = "proxy_local_storage";
    virtual ~ICoursePackages() = default;
    /// Has what is older than twelve hours fetched again.
    virtual void checkAndDirtyAllCourseDlc() = 0;
};

/// The app's remote configuration.
class IModuleConfig {
public:
    static inline const QString NAME = "update_config_proxy";
    virtual ~IModuleConfig() = default;
    /// Numbers of the classes that see the library; empty before the configuration came.
    virtual std::vector<unsigned> libraryClasses() const = 0;
};
