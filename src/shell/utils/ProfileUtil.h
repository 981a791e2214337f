#pragma once

#include "runtime/base/Value.h"

#include <QString>

struct ProfileConst {
    // Profiles of lists that the pupil waits for
    static inline const QString UNITLIST_WAITING = "unitlist_waiting";
    static inline const QString HOMEWORKLIST_WAITING = "homeworklist_waiting";

    // Keys of the records
    static inline const QString USE_CACHE_COUNT = "use_cache_count";
    static inline const QString DEACTIVATE_COUNT = "deactivate_count";
    static inline const QString ACTIVATE_COUNT = "activate_count";
    static inline const QString STATIC_FILE = "static_file";

    /// The type of the records of server calls and static files.
    static inline const QString SERVICE_REQUEST = "service_request";
};

/// Measures how long the phases of the app, server calls and static files take, without the time
/// that the app spent in the background. All times are milliseconds.
class ProfileUtil {
public:
    ProfileUtil() = delete;

    /// Begins anew when the profile runs already.
    static void profileBegin(const QString& flag);
    /// Sends the profile to the log collector with these data. Answers how long it took, 0 when it
    /// did not run.
    static double profileEnd(const QString& flag, const rt::Value& data = {},
                             double accumulated = 0);
    /// A kept answer was used while that profile ran or that file was fetched.
    static void addUseCacheCount(const QString& flag);

    static void addServiceRequest(const QString& key);
    static void removeServiceRequest(const QString& key);
    static rt::Value getServiceRequestProfieData(const QString& key);

    static void addStaticFile(const QString& url);
    static void removeStaticFile(const QString& url);
    /// With its "cost" while the file is being fetched.
    static rt::Value getStaticFileProfileData(const QString& url);

    static void deactivateProfile();
    static void activateProfie();
    /// Leaves the time that the app was away out of what runs now.
    static void adjustTimeByInterrupt(qint64 interruptDuration);
};
