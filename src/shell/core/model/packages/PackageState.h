#pragma once

#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/DLC.h"
#include "shell/core/model/packages/PackageFiles.h"

#include <map>
#include <set>
#include <vector>

class LocalStorageProxy;

/// Which packages the tablet has, and which the server offers now.
/// Others ask LocalStorageProxy, which tells more of each operation.
class PackageState {
public:
    using Call = std::function<void()>;
    /// Of a package that its course's list lacks.
    static inline const QString HASH_NONE = "no_hash";
    /// Of a package that turned out to be broken.
    static inline const QString HASH_OUTDATE = "outdate";

    PackageState(LocalStorageProxy& storage, const PackageFiles& files)
        : _storage(storage), _files(files) {}

    /// Reads the rows, and puts the packages that came with this version of the app into the
    /// storage. A package that "local_dlc" names without a hash has that of its file.
    void load(const rt::Value& courseCfg);

    void initDlcState(int courseId, const Call& onFinish, const OnFail& onFail);
    void initCourserRemoteResData(int courseId, const Call& callback, const OnFail& onFail);
    void checkAndDirtyAllCourseDlc();
    void setCourseDlcDirty(int courseId, bool value) { _dlcDataDirtyDic[courseId] = value; }
    void setCourseUnchecked(int courseId) { _checkedCourses.erase(courseId); }

    bool checkDlcExist(int packageId) const;
    bool checkDlcNeedUpdate(int packageId, int courseId);
    bool checkDlcPackIsNew(int packageId) const;
    /// In the order of the units and of the packages in them.
    std::vector<int> getCoursePackIds(int courseId) const;
    std::vector<int> getUnitPackIds(int courseId, int unitId) const;
    bool checkUnitDlcDownloaded(int courseId, int unitId) const;
    bool checkUnitDlcNeedUpdate(int courseId, int unitId);
    qint64 checkUpdateLocalDlcSize(int packageId);
    QString getDlcHashInfo(int packageId) const;
    /// The hash that the server lists for the package, or HASH_NONE; then the list is fetched again
    /// when it is next needed.
    QString listedHash(int packageId, int courseId);

    DBProxy::Records updateDlcState(int packageId, const QString& hash, qint64 size, bool isNew,
                                    int courseId, bool updateCourse);
    void setDlcIsOutdate(int packageId, int courseId);
    void oldDlcIsNewStatus(int packageId);
    void checkCourseDlcUpdate();
    void deleteCourseAll(int courseId, const Call& onComplete, const Call& onFail);

private:
    /// What the server says of the packages of one course.
    struct CourseInfo {
        std::map<int, QString> hashes;
        std::map<int, std::vector<int>> units;
        std::vector<int> sorted;
    };
    static CourseInfo readInfo(const rt::Value& units);

    DLC::Ptr row(int packageId) const;
    void save(const DBProxy::Records& records) const;
    void forgetLostPackages();
    void copyShippedPackages(const rt::Value& courseCfg);
    void countAssets(int courseId);
    void clear(DLC& row) const;
    bool isOutOfDate(const CourseInfo& info) const;

    LocalStorageProxy& _storage;
    const PackageFiles& _files;
    std::map<int, DLC::Ptr> _dbDlcDic;
    std::map<int, CourseInfo> _remoteDlcInfo;
    std::map<int, bool> _dlcDataDirtyDic;
    /// Those whose `needUpdate` holds.
    std::set<int> _checkedCourses;
    qint64 _lastCheckDlcDirtyTime = 0;
    rt::Lifetime _life;
};
