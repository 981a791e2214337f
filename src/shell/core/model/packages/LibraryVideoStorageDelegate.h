#pragma once

#include "shell/core/model/packages/BaseStorageDelegate.h"

/// The videos that library books ask for or give as their result, by address. They belong to no
/// course: their course id is NO_COURSE. Another query in the address means another version of the
/// video.
class LibraryVideoStorageDelegate : public BaseStorageDelegate {
public:
    LibraryVideoStorageDelegate(LocalStorageProxy& storage, std::shared_ptr<DBProxy> db,
                                std::shared_ptr<EnvProxy> env,
                                std::shared_ptr<ServiceProxy> service);

    /// One of LocalStorageProxy::DL_STATE_….
    int checkDownloadState(int courseId, const QString& url) const;
    /// Downloads a video anew and records it.
    RemoteResRequest::Ptr loadVideo(const QString& url, const OnComplete& onComplete,
                                    const OnProgress& onProgress = {}, const OnFail& onFail = {});
    void updateState(int courseId, const QString& name, const QString& hash, bool downloaded,
                     qint64 size = 0);
    /// The stored video cannot be played: it counts as missing.
    void forgetVideo(const QString& url);
    /// The address of the stored file.
    QString getVideoLocalPath(const QString& url) const;
};
