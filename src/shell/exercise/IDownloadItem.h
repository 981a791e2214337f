#pragma once

#include <QString>

/// What shows a download of the exercise list: a tile, or the panel of a group.
class IDownloadItem {
public:
    virtual ~IDownloadItem() = default;

    virtual void showDownloadUI() = 0;
    /// From 0 to 1. A download of several files also tells them, as "2/5".
    virtual void updateDownloadProgress(double progress, const QString& files) = 0;
    /// Before closeDownloadUI(), when all has come.
    virtual void downloadSuccess() {}
    /// However the download ended.
    virtual void closeDownloadUI() = 0;
};
