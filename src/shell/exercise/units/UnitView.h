#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/bars/SUProgressBar.h"
#include "shell/exercise/IDownloadItem.h"
#include "shell/exercise/units/UnitGroup.h"

/// The tile of a unit, filled as far as the unit is done, and pale until it is downloaded.
class UnitView : public shellui::SUContainer, public IDownloadItem {
public:
    using Ptr = std::shared_ptr<UnitView>;

    void onCreateComplete() override;
    void updateData(const GroupEntry::Ptr& entry);
    const GroupEntry::Ptr& entry() const { return _entry; }
    /// "x,y,degrees" on a screen of 1024 x 768; on a wider one that lies in the middle.
    void setUnitPos(const QString& place);

    void showDownloadUI() override;
    void updateDownloadProgress(double progress, const QString&) override;
    void downloadSuccess() override { _entry->hasDownload = true; }
    void closeDownloadUI() override;

protected:
    virtual void refreshData();

    GroupEntry::Ptr _entry;
    std::shared_ptr<shellui::SUProgressBar> _progress;
    std::shared_ptr<shellui::SUProgressBar> _dlProgress;
    rt::DisplayObject::Ptr _tipDownload;

private:
    rt::Texture::Ptr _defaultFg;
};
