/*
 * Fetches the version file first, and the catalogue only when its version differs from the saved
 * one. An accepted catalogue goes to the app's storage, then into LocalStorageProxy and the user's
 * courses, and last its version is saved. Whatever step it stops at, the update ends in
 * closeUpdate, which frees the record.
 */
#include "shell/core/controller/config/UpdateCourseCfgCmd.h"

#include "clientlib/storage/LocalStorageUtil.h"
#include "runtime/base/Clock.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

namespace {

const QString versionFileName = "vorizeviz_all_in_one.md5.json";
const QString catalogueFileName = "vorizeviz_all_in_one.conf.json";

}  // namespace

void UpdateCourseCfgCmd::update() {
    fetchText(facade().proxy<EnvProxy>()->courseBaseUrl() + versionFileName,
              [this](const QString& file) { compareVersions(file); });
}

void UpdateCourseCfgCmd::compareVersions(const QString& versionFile) {
    record()->lastUpdateTime = rt::clock().now();
    const auto versions = decode(versionFile.toUtf8(), "parse md5 error: ");
    if (!versions) return closeUpdate();
    record()->remoteVersion = (*versions)["courses"].toText();
    // With the same version on both sides the catalogue is not downloaded at all.
    if (!checkVersionOutOfDate(*record())) return closeUpdate();
    fetchBytes(facade().proxy<EnvProxy>()->courseBaseUrl() + catalogueFileName,
               [this](const QByteArray& file) { takeCatalogue(file); });
}

void UpdateCourseCfgCmd::takeCatalogue(const QByteArray& file) {
    // Decoded before it is written, so an unreadable download does not replace the stored copy of
    // an earlier update.
    const auto catalogue = decode(file, "parse cfg error: ");
    // A catalogue that is not stored would be gone with the next start, but
    // counted as current.
    const bool isStored =
        catalogue && LocalStorageUtil::writeByteArrayToFile(file, AssetsConstant::CFG_COURSE_UPDATE,
                                                            StorageDirectory::APPLICATION_STORAGE);
    if (isStored) apply(*catalogue);
    closeUpdate();
}

void UpdateCourseCfgCmd::apply(const rt::Value& catalogue) {
    const auto storage = facade().proxy<LocalStorageProxy>();
    // Read before setCourseData, as it decides what is new and what goes. With old ids 1 and 2 and
    // a catalogue of 2 and 3, course 2 is saved as known, 3 as new, and 1 is removed.
    const rt::Value old = storage->course_data();
    for (const auto& [id, entry] : catalogue.members())
        storage->saveAndUpdateCourse(id.toInt(), entry, !old.has(id));
    for (const QString& id : old.names())
        if (!catalogue.has(id)) storage->removeCourse(id.toInt());
    storage->setCourseData(catalogue);
    // Until now they were offered as coming soon.
    if (const auto courses = facade().proxy<CourseProxy>())
        for (const UserCourseVo::Ptr& entry : courses->userCourseList())
            if (!entry->courseVo) entry->courseVo = storage->getCourseVoById(entry->courseId);

    // Comes last: were the version saved before the data is in place, an error in between would
    // leave old courses that count as current.
    record()->version = record()->remoteVersion;
    facade().proxy<UpdateConfigProxy>()->saveCfgVersion(record());
}
