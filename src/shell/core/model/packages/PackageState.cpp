/*
 * Compares the packages on the tablet with those that the server lists. _dbDlcDic holds one row
 * per package and is filled by load(), which must come first; _remoteDlcInfo holds the list of
 * each course once initDlcState() has got it. Whether something needs an update follows from the
 * hashes of the two. Changes to rows and courses are collected as records and saved together,
 * except that updateDlcState() leaves the saving to its caller. initCourserRemoteResData() goes
 * through the steps for one course: the list of packages, the list of videos, then the new count.
 */
#include "shell/core/model/packages/PackageState.h"

#include "runtime/base/Clock.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/packages/MvStorageDelegate.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <QCryptographicHash>

#include <algorithm>
#include <tuple>

namespace {

/// How long the list of a course's packages counts as fresh; ms.
constexpr qint64 freshTime = 43'200'000;

QString md5Of(const QByteArray& bytes) {
    return QCryptographicHash::hash(bytes, QCryptographicHash::Md5).toHex();
}

}  // namespace

// ---- The packages on the tablet

void PackageState::load(const rt::Value& courseCfg) {
    if (const auto db = _storage.facade().proxy<DBProxy>())
        for (const DLC::Ptr& row : db->getDlcList())
            _dbDlcDic.emplace(row->name.toInt(), row);
    // Lost packages go first: they are taken off their course before a shipped copy may be counted
    // in again.
    forgetLostPackages();
    copyShippedPackages(courseCfg);
}

/// The app may have ended between a change of the files and that of the rows.
void PackageState::forgetLostPackages() {
    DBProxy::Records changed;
    for (const auto& [id, row] : _dbDlcDic) {
        // exists() looks only for the form in use now. After a change between archives and
        // folders, packages in the other form count as lost.
        if (!row->dlcExist() || _files.exists(id)) continue;
        if (const CourseVo::Ptr course = _storage.getCourseVoById(row->courseId)) {
            // The course has to be corrected before clear() sets the row's size to 0. The count
            // does not fall below 0.
            course->assetsDownloaded = std::max(course->assetsDownloaded - 1, 0);
            course->removeAssetsSize(row->size);
            changed.push_back(course);
        }
        clear(*row);
        changed.push_back(row);
    }
    save(changed);
}

void PackageState::copyShippedPackages(const rt::Value& courseCfg) {
    std::map<QString, int> courses;
    // Turns the nested list around, from course, unit and packages to package and course. If
    // several courses name a package, the last one read wins.
    for (const auto& [courseId, units] : courseCfg["course_unit_package_hash"].members())
        for (const auto& [unitId, packageIds] : units.members())
            for (const rt::Value& id : packageIds.items())
                courses[id.toText()] = courseId.toInt();

    DBProxy::Records changed;
    for (const auto& [name, md5] : courseCfg["local_dlc"].members()) {
        const int id = name.toInt();
        const DLC::Ptr known = row(id);
        // updateDlcState() writes the version into the row, so a shipped package is copied once
        // per app version. A package downloaded under this version is not overwritten by the
        // shipped one either.
        const bool isDone = known && known->version == ServiceProxy::VERSION_CODE;
        const QByteArray bytes = isDone ? QByteArray() : PackageFiles::shipped(id);
        // A package that is done, not shipped or not writable leaves its row as it was. One that
        // could not be written is tried again at the next load().
        if (bytes.isEmpty() || !_files.write(id, bytes)) continue;
        // The configuration may leave the hash out; it is then worked out from the shipped bytes.
        const QString hash = md5.text().isEmpty() ? md5Of(bytes) : md5.text();
        const DBProxy::Records records =
            updateDlcState(id, hash, bytes.size(), false, courses[name], true);
        changed.insert(changed.end(), records.begin(), records.end());
    }
    save(changed);
}

DLC::Ptr PackageState::row(int packageId) const {
    const auto found = _dbDlcDic.find(packageId);
    return found == _dbDlcDic.end() ? nullptr : found->second;
}

void PackageState::save(const DBProxy::Records& records) const {
    const auto db = _storage.facade().proxy<DBProxy>();
    if (!db || records.empty()) return;
    db->addToBatchSave(records);
    db->doBatchSave();
}

bool PackageState::checkDlcExist(int packageId) const {
    const DLC::Ptr known = row(packageId);
    return known && known->dlcExist();
}

bool PackageState::checkDlcPackIsNew(int packageId) const {
    const DLC::Ptr known = row(packageId);
    return known && known->isNew;
}

QString PackageState::getDlcHashInfo(int packageId) const {
    const DLC::Ptr known = row(packageId);
    return known ? "hash: " + known->hash : QString();
}

qint64 PackageState::checkUpdateLocalDlcSize(int packageId) {
    const DLC::Ptr known = row(packageId);
    if (!known || !known->dlcExist()) return 0;
    // A row without a size is measured once and saved, so that later calls need not go through the
    // files.
    if (known->size <= 0) {
        known->size = int(_files.size(packageId));
        save({known});
    }
    return known->size;
}

DBProxy::Records PackageState::updateDlcState(int packageId, const QString& hash, qint64 size,
                                              bool isNew, int courseId, bool updateCourse) {
    // A reference into the map: an unknown package gets its row here, and the new object is stored
    // at once.
    DLC::Ptr& row = _dbDlcDic[packageId];
    if (!row) {
        row = std::make_shared<DLC>();
        row->name = QString::number(packageId);
    }
    DBProxy::Records changed;
    const CourseVo::Ptr course = _storage.getCourseVoById(courseId);
    if (updateCourse && course) {
        // Course first, row second: the old size and dlcExist() are needed as they were. A package
        // going from 30 to 50 bytes leaves with 30, enters with 50 and is not counted again; a
        // first download raises assetsDownloaded by one.
        course->removeAssetsSize(row->size);
        course->addAssetsSize(size);
        if (!row->dlcExist()) ++course->assetsDownloaded;
        changed.push_back(course);
    }
    row->hash = hash;
    row->version = ServiceProxy::VERSION_CODE;
    row->packDownload = true;
    row->isNew = isNew;
    row->size = int(size);
    // With an unknown course the row stays with the one it had, where deleteCourseAll() finds it.
    if (course) row->courseId = courseId;
    changed.push_back(row);
    return changed;
}

void PackageState::setDlcIsOutdate(int packageId, int courseId) {
    const DLC::Ptr known = row(packageId);
    if (!known) return;
    // Only the hash changes. The file, its size and packDownload stay, so the old package remains
    // at hand until a new one replaces it.
    known->hash = HASH_OUTDATE;
    setCourseUnchecked(courseId);
    save({known});
}

void PackageState::oldDlcIsNewStatus(int packageId) {
    const DLC::Ptr known = row(packageId);
    if (!known || !known->isNew) return;
    known->isNew = false;
    save({known});
}

// The version and the course stay in the row. Because of the version, copyShippedPackages() does
// not bring a deleted package back while the app version is the same.
void PackageState::clear(DLC& row) const {
    row.packDownload = false;
    row.size = 0;
    row.hash = "";
}

void PackageState::deleteCourseAll(int courseId, const Call& onComplete, const Call& onFail) {
    const CourseVo::Ptr course = _storage.getCourseVoById(courseId);
    if (!course) {
        if (onFail) onFail();
        return;
    }
    // The course is put in now and changed further down. The records are shared pointers, so
    // save() writes the final values.
    DBProxy::Records changed{course};
    for (const auto& [id, row] : _dbDlcDic) {
        if (row->courseId != courseId) continue;
        // Files go before rows. If the app ends in between, forgetLostPackages() puts the package
        // rows right at the next start.
        _files.remove(id);
        clear(*row);
        changed.push_back(row);
    }
    const MvStorageDelegate& videos = _storage.mvDelegate();
    const auto rows = videos.dbDic().find(courseId);
    if (rows != videos.dbDic().end())
        for (const auto& [name, row] : rows->second) {
            // The path comes from the same address that the download used; the name alone would
            // not lead to the file.
            LocalStorageProxy::deleteLocalStoreFile(
                _storage.getLocalPath(videos.getMvUrl(name, courseId)));
            row->size = 0;
            row->hash = "";
            row->downloaded = false;
            changed.push_back(row);
        }
    // Set to 0 as a whole instead of subtracting each item, which also removes any earlier drift
    // in the count.
    course->assetsDownloaded = 0;
    course->assetsDownloadedSize = 0;
    save(changed);
    if (onComplete) onComplete();
}

// ---- The packages on the server

void PackageState::initDlcState(int courseId, const Call& onFinish, const OnFail& onFail) {
    // A list is used again until it is marked dirty. onFinish then runs before this method
    // returns.
    const bool isFresh = _remoteDlcInfo.contains(courseId) && !_dlcDataDirtyDic[courseId];
    if (isFresh) return onFinish();
    const auto service = _storage.facade().proxy<ServiceProxy>();
    if (!service) return;
    const auto arrived = [=, this](const rt::Value& units) {
        // An answer without content counts as a failure. The old list and its dirty mark stay, so
        // the next call asks again.
        if (units.isNone()) {
            if (onFail) onFail(std::make_shared<KidoraErrorEvent>(ErrorCode::HTTP_COMMON_ERROR));
            return;
        }
        // The list is in place and no longer dirty before onFinish runs, since that reads from it.
        _remoteDlcInfo[courseId] = readInfo(units);
        _dlcDataDirtyDic[courseId] = false;
        setCourseUnchecked(courseId);
        onFinish();
    };
    service->getDlcInfo(courseId, _life.bind(arrived), onFail);
}

PackageState::CourseInfo PackageState::readInfo(const rt::Value& units) {
    CourseInfo info;
    // Unit position, position in the unit, id: tuples compare in this order, so the id decides
    // between equal places.
    std::vector<std::tuple<double, double, int>> places;
    for (const auto& [unitId, packages] : units.members())
        for (const auto& [name, package] : packages.members()) {
            const int id = name.toInt();
            info.hashes[id] = package["md5"].toText();
            // Within a unit the packages keep the order of the answer; only info.sorted follows
            // the positions.
            info.units[unitId.toInt()].push_back(id);
            places.emplace_back(package["unit_position"].toNumber(), package["position"].toNumber(),
                                id);
        }
    // The places (2, 1, 30), (1, 2, 20) and (1, 1, 40) give the packages 40, 20, 30. A package
    // that is listed in two units appears twice.
    std::ranges::sort(places);
    for (const auto& place : places)
        info.sorted.push_back(std::get<int>(place));
    return info;
}

void PackageState::initCourserRemoteResData(int courseId, const Call& callback,
                                            const OnFail& onFail) {
    const auto videosKnown = [=, this] {
        countAssets(courseId);
        callback();
    };
    const auto packagesKnown = [=, this] {
        // fetchMvData() calls back on failure too, so a missing list of videos does not hold up
        // the count. Only the list of packages can end in onFail.
        _storage.mvDelegate().fetchMvData(_life.bind(videosKnown));
    };
    initDlcState(courseId, packagesKnown, onFail);
}

/// The school may have taken packages out and put others in.
void PackageState::countAssets(int courseId) {
    const CourseVo::Ptr course = _storage.getCourseVoById(courseId);
    if (!course) return;
    const MvStorageDelegate& videos = _storage.mvDelegate();
    const std::vector<int> packages = getCoursePackIds(courseId);
    const QStringList names = videos.getKnownMvs(courseId);
    const auto isHere = [this](int id) { return checkDlcExist(id); };
    // Uses isCounted() and not checkMvDownloaded(), so that a broken video does not lower the
    // course's count.
    const auto isCounted = [&](const QString& name) { return videos.isCounted(courseId, name); };
    const int downloaded =
        int(std::ranges::count_if(packages, isHere) + std::ranges::count_if(names, isCounted));
    // With 6 packages and 4 listed videos the total is 10. If the list of videos is missing and
    // only 1 is on the tablet, the sum is 7, and an earlier total of 10 stays.
    int total = int(packages.size()) + int(names.size());
    // The course may have videos that nobody could tell of.
    if (!videos.isMvDataFetched()) total = std::max(total, course->assetsTotal);
    // Saves only what has changed, as this runs each time the data of a course is asked for.
    if (total == course->assetsTotal && downloaded == course->assetsDownloaded) return;
    course->assetsTotal = total;
    course->assetsDownloaded = downloaded;
    save({course});
}

void PackageState::checkAndDirtyAllCourseDlc() {
    const qint64 now = rt::clock().wallTime();
    // Either way: the clock may have been set back.
    if (std::abs(now - _lastCheckDlcDirtyTime) <= freshTime) return;
    _lastCheckDlcDirtyTime = now;
    // The lists stay usable; the mark only makes the next initDlcState() of each course ask the
    // server. The limit is 12 hours: after 11 nothing happens, after 13 all known courses are
    // marked.
    for (auto& [courseId, isDirty] : _dlcDataDirtyDic)
        isDirty = true;
}

std::vector<int> PackageState::getCoursePackIds(int courseId) const {
    const auto info = _remoteDlcInfo.find(courseId);
    // A course whose list has not come looks the same here as one without packages.
    return info == _remoteDlcInfo.end() ? std::vector<int>() : info->second.sorted;
}

std::vector<int> PackageState::getUnitPackIds(int courseId, int unitId) const {
    const auto info = _remoteDlcInfo.find(courseId);
    if (info == _remoteDlcInfo.end()) return {};
    const auto unit = info->second.units.find(unitId);
    return unit == info->second.units.end() ? std::vector<int>() : unit->second;
}

QString PackageState::listedHash(int packageId, int courseId) {
    const auto info = _remoteDlcInfo.find(courseId);
    if (info == _remoteDlcInfo.end()) return HASH_NONE;
    // Looking up an unlisted package enters it with HASH_NONE and marks the course dirty, so that
    // the next initDlcState() fetches a new list. Later lookups find that entry and do not set the
    // mark again.
    const auto [listed, isMissing] = info->second.hashes.emplace(packageId, HASH_NONE);
    if (isMissing) _dlcDataDirtyDic[courseId] = true;
    return listed->second;
}

bool PackageState::checkDlcNeedUpdate(int packageId, int courseId) {
    const auto info = _remoteDlcInfo.find(courseId);
    // Has to be asked before listedHash(), which enters a missing package and would make it look
    // listed.
    const bool isListed = info != _remoteDlcInfo.end() && info->second.hashes.contains(packageId);
    const QString hash = listedHash(packageId, courseId);
    const DLC::Ptr known = row(packageId);
    // Also true for a package that is not listed or has no row yet, so this covers a first
    // download as well as a changed hash.
    return !isListed || !known || known->hash != hash;
}

bool PackageState::checkUnitDlcDownloaded(int courseId, int unitId) const {
    // A unit without known packages counts as downloaded, because all_of is true for an empty
    // list. checkUnitDlcNeedUpdate() says no in the same case.
    return std::ranges::all_of(getUnitPackIds(courseId, unitId),
                               [this](int id) { return checkDlcExist(id); });
}

bool PackageState::checkUnitDlcNeedUpdate(int courseId, int unitId) {
    return std::ranges::any_of(getUnitPackIds(courseId, unitId),
                               [=, this](int id) { return checkDlcNeedUpdate(id, courseId); });
}

void PackageState::checkCourseDlcUpdate() {
    DBProxy::Records changed;
    for (const auto& [courseId, course] : _storage.dbCourseDic()) {
        if (_checkedCourses.contains(courseId)) continue;
        course->needUpdate = false;
        const auto info = _remoteDlcInfo.find(courseId);
        // Without a list the course is not marked as checked, so a later call looks again once the
        // list is there.
        if (info == _remoteDlcInfo.end()) continue;
        course->needUpdate = isOutOfDate(info->second);
        // Courses in this set are skipped above, so their needUpdate stays as it is until they are
        // taken out again.
        _checkedCourses.insert(courseId);
        changed.push_back(course);
    }
    save(changed);
}

bool PackageState::isOutOfDate(const CourseInfo& info) const {
    return std::ranges::any_of(info.hashes, [this](const auto& listed) {
        const DLC::Ptr known = row(listed.first);
        // Only packages on the tablet can be out of date. If 7 is listed with "a" and 8 with "b",
        // a tablet that has 7 with "a" and no 8 needs no update; with "c" for 7 it does.
        return known && known->dlcExist() && known->hash != listed.second;
    });
}
