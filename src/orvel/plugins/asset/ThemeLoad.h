#pragma once

#include "objutil/Promise.h"
#include "orvel/plugins/asset/AssetBundle.h"

namespace orvel {

/// How a theme layout and the resources that it lists become a bundle.
struct ThemeLoad {
    /// Also its name in the store.
    QString layoutPath;
    QString group;
    /// Where a file of the theme lies.
    std::function<QString(const QString& path)> filterPath;
    QString cacheGroup = {};

    /// Gives the AssetBundle. Rejected with a text that tells which of the two stages failed.
    objutil::Promise run(const OrvelEntity& app, const rt::Lifetime& life) const;
};

}  // namespace orvel
