#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/bars/SUProgressBar.h"
#include "runtime/display/MovieClip.h"
#include "shell/exercise/IDownloadItem.h"

/// The tile of a package: its kind, filled as far as it is done, its name, its stars, and whether
/// it has to be downloaded. The record has the server's fields and "needDownload", "needUpdate" and
/// "isNew".
class PackageView : public shellui::SUContainer, public IDownloadItem {
public:
    using Ptr = std::shared_ptr<PackageView>;
    static constexpr int TYPE_SUBJECTIVE = 5;
    static constexpr int TYPE_SUBJECTIVE_2 = 10;

    /// Whether the teacher marks its answers.
    static bool isSubjectivePackage(const rt::Value& package);
    /// One of the kinds of ExerciseConst.
    static int kindOf(const rt::Value& package);

    void onCreateComplete() override;
    void updateData(const rt::Value& package);
    const rt::Value& data() const { return _data; }
    /// Whether it must be downloaded before it can be done.
    bool isMissing() const {
        return _data["needDownload"].toFlag() || _data["needUpdate"].toFlag();
    }

    void showDownloadUI() override;
    void updateDownloadProgress(double progress, const QString&) override;
    void downloadSuccess() override;
    void closeDownloadUI() override { refreshData(); }

private:
    void refreshData();
    void showTip(const QString& shown);
    void showStars();
    void showPicture();

    rt::Value _data;
    std::vector<rt::MovieClip::Ptr> _stars;
    std::shared_ptr<shellui::SUProgressBar> _dlProgress;
};
