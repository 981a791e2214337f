#pragma once

#include "clientlib/subapp/IPlatformProxy.h"
#include "clientlib/subapp/SubAppConfig.h"
#include "learning/exercise/ExerciseQueueCell.h"
#include "runtime/preload/Asset.h"

namespace praxo {

/// Where the pictures and sounds of exercises lie in the downloaded course packages.
class PackageFiles {
public:
    /// A player that runs alone takes the paths as they are, not as below the app's storage.
    PackageFiles(const LearningConfig& config, const IPlatformProxy& platform, bool isRunAlone)
        : _config(config), _platform(platform), _isRunAlone(isRunAlone) {}

    QString generateDlcPackageUrl(int packageId, const QString& packType = "zip") const;
    /// The member of the package's archive, or the file where packages are unpacked.
    QString convertPreloadResUrl(int packageId, QString url, bool isGfx = false) const;
    QString getUrlFileType(const QString& url) const;
    /// All that the exercise needs, each under the name that the exercise knows it by.
    std::vector<rt::Asset::Ptr> getExeResList(const learning::ExerciseQueueCell& cell) const;

private:
    QString stored(const QString& path) const;

    const LearningConfig& _config;
    const IPlatformProxy& _platform;
    bool _isRunAlone;
};

}  // namespace praxo
