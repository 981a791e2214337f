#pragma once

#include "shell/core/model/packages/BaseStorageDelegate.h"

#include <vector>

class CourseVideosVo;

/// The videos of the courses, and their covers and icons.
class MvStorageDelegate : public BaseStorageDelegate {
public:
    /// The hash of a stored video that a player could not play.
    static inline const QString HASH_OUTDATE = "outdate";

    MvStorageDelegate(LocalStorageProxy& storage, std::shared_ptr<DBProxy> db,
                      std::shared_ptr<EnvProxy> env, std::shared_ptr<ServiceProxy> service);

    // Which videos a course has. The list comes from the server; without it there are no videos,
    // and the next call asks again.
    using MvData = std::map<QString, std::shared_ptr<CourseVideosVo>>;
    void fetchMvData(const std::function<void()>& onComplete);
    bool isMvDataFetched() const { return _isFetched; }
    /// By course id.
    const MvData& remoteMvData() const { return _remoteMvData; }
    /// Null when the course has none.
    std::shared_ptr<CourseVideosVo> getMvDataVo(const QString& courseId) const;
    /// The names of the course's videos; without the list, of those that are on the tablet.
    QStringList getKnownMvs(int courseId) const;

    bool checkMvDownloaded(int courseId, const QString& name) const;
    /// Whether the course counts the video. One that a player found broken still counts, one that
    /// was deleted with the course not.
    bool isCounted(int courseId, const QString& name) const;
    /// The size of the stored file; 0 when it was never downloaded.
    qint64 checkUpdateMvSize(int courseId, const QString& name);
    /// With updateCourse the course counts the video and its size.
    void updateMvState(int courseId, const QString& name, bool downloaded, const QString& hash = "",
                       qint64 size = 0, bool updateCourse = false);
    /// Downloads a video anew and records it. STOP_CURT_REMOTE_LOAD with the answer as its body
    /// stops this download and no other.
    RemoteResRequest::Ptr loadMv(const QString& name, int courseId, const OnComplete& onComplete,
                                 const OnProgress& onProgress = {}, const OnFail& onFail = {},
                                 bool updateCourse = false);

    struct Cover {
        QString name;
        int courseId;
        bool isIcon;
    };
    /// Loads covers and icons into their groups, each under the name of its video. One that cannot
    /// be had is missing there in the end. A dropped load ends with `onFail`, if there is one.
    void loadMvCover(const std::function<void()>& onComplete, const std::vector<Cover>& covers,
                     const std::function<void()>& onFail = {});

    QString getMvUrl(const QString& name, int courseId = -1) const;
    /// Of the current course when none is given.
    QString getMvCoverUrl(const QString& name, std::optional<int> courseId = {},
                          bool isIcon = false) const;
    /// The address of the stored file.
    QString getMvLocalPath(const QString& name, int courseId) const;

private:
    void readMvData(const QByteArray& file);

    MvData _remoteMvData;
    bool _isFetched = false;
};
