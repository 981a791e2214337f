#pragma once

#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/packages/BaseStorageDelegate.h"

#include <vector>

/// The packages and covers of library books. Packages belong to no course: their course id is
/// NO_COURSE.
class LibraryStorageDelegate : public BaseStorageDelegate {
public:
    static inline const QString COVER_NAME_PREFIX = "library_cover_";
    static inline const QString RES_BASE_PATH = "library_package/";

    LibraryStorageDelegate(LocalStorageProxy& storage, std::shared_ptr<DBProxy> db,
                           std::shared_ptr<EnvProxy> env, std::shared_ptr<ServiceProxy> service);

    /// One of LocalStorageProxy::DL_STATE_…, for the hash that the server names now.
    int checkDownloadState(int packId, int courseId, const QString& hash) const;
    /// Downloads a package anew and records it; with isUpdate it is marked as new.
    RemoteResRequest::Ptr loadPack(int packId, const QString& hash, const OnComplete& onComplete,
                                   const OnProgress& onProgress = {}, const OnFail& onFail = {},
                                   bool isUpdate = false);
    void updateLibraryPackState(int courseId, int packId, bool downloaded, const QString& hash = "",
                                qint64 size = 0, bool isUpdate = false);
    /// A book could not be read: when its package is damaged, it counts as not downloaded.
    void checkStoredPack(int packId);
    /// The book of these packages was opened: they are not new any more.
    void oldLibraryNewStatus(int courseId, const std::vector<int>& packIds);

    /// Loads covers into the group, each under COVER_NAME_PREFIX and its id. One that cannot be had
    /// is missing there in the end. A dropped load ends with `onFail`, if there is one.
    void loadLibraryCover(const std::vector<int>& ids, const std::function<void()>& onComplete,
                          const std::function<void()>& onFail = {},
                          const QString& group = AssetsConstant::GROUP_LIBRARY_COVER);

    QString getLibraryDLCUrl(int id) const;
    QString getLibraryCoverUrl(int id) const;
    /// Where the scene engine finds the packages: this folder, the id and dlcFileExtName().
    QString appSceneDLCPathPrefix() const;
    QString dlcFileExtName() const { return ".bin"; }
};
