#pragma once

#include "clientlib/shellui/SUContainer.h"

/// Covers the screen while a group of units is downloaded, and offers to stop that.
class DownloadPanel : public shellui::SUContainer {
public:
    void onCreateComplete() override;

    rt::DisplayObject::Ptr btnStop() const { return getItem("btnStop"); }
    void setProgress(double progress, const QString& files);
};
