#pragma once

#include "runtime/base/Value.h"

#include <QString>

/// What travels with one run of a sub-app: from the screen that starts it, through the host, to the
/// way back.
struct SubAppContext : rt::SharedObject {
    using Ptr = std::shared_ptr<SubAppContext>;

    rt::Value startData;
    rt::Value endData;
    /// What the host needs to commit results and to return: "curtMode", "source", "initData",
    /// "oldData", "packageId", "isGuest", "dlc_id", "appFirstSceneInitData".
    rt::Value recoverData;
    /// Names the run in logs.
    QString description;
};
