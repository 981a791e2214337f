/*
 * Keeps two views of the course videos: the list that the server gives, held in _remoteMvData, and
 * the rows that tell what is stored on the tablet. fetchMvData() asks the service, readMvData()
 * turns the answer into the map, and the getters read from it. loadMv() downloads a video and
 * hands the result to updateMvState(), which brings the course and the row up to date before the
 * caller hears of it. A stored file is found through the address it was downloaded from, so what
 * getMvUrl() builds is its key as well.
 */
#include "shell/core/model/packages/MvStorageDelegate.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/courses/CourseVideosVo.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

MvStorageDelegate::MvStorageDelegate(LocalStorageProxy& storage, std::shared_ptr<DBProxy> db,
                                     std::shared_ptr<EnvProxy> env,
                                     std::shared_ptr<ServiceProxy> service)
    : BaseStorageDelegate(storage, std::move(db), std::move(env), std::move(service),
                          LocalStoreVo::TYPE_MV) {}

void MvStorageDelegate::fetchMvData(const std::function<void()>& onComplete) {
    // With the list at hand the callback runs before this method returns, otherwise when the
    // answer comes. Callers have to cope with both.
    if (_isFetched) return onComplete();
    const auto take = [=, this](const rt::Value& file) {
        // Another request may have been faster.
        if (!_isFetched) readMvData(file.text().toUtf8());
        onComplete();
    };
    // A failed request ends in the same callback, with _isFetched still false; isMvDataFetched()
    // tells the two apart.
    const auto fail = [onComplete](const KidoraErrorEvent::Ptr&) { onComplete(); };
    _service->getMvInfo(_storage.course_type(), _life.bind(take), _life.bind(fail));
}

void MvStorageDelegate::readMvData(const QByteArray& file) {
    static const rt::Logger log("MvStorageDelegate");
    _remoteMvData.clear();
    try {
        const rt::Value courses = rt::Value::fromJson(file);
        if (!courses.isObject()) throw rt::Error("the list of videos is no object");
        for (const auto& [id, videos] : courses.members()) {
            const CourseVo::Ptr course = _storage.getCourseVoById(id.toInt());
            _remoteMvData[id] =
                std::make_shared<CourseVideosVo>(id, course ? course->name : "", videos);
        }
        // Set last, so that an answer that throws on the way leaves it false and the next
        // fetchMvData() asks again. Entries read before the error stay until that answer clears
        // them.
        _isFetched = true;
    } catch (const rt::Error& error) {
        log.error(error.message());
    }
}

std::shared_ptr<CourseVideosVo> MvStorageDelegate::getMvDataVo(const QString& courseId) const {
    const auto found = _remoteMvData.find(courseId);
    return found == _remoteMvData.end() ? nullptr : found->second;
}

QStringList MvStorageDelegate::getKnownMvs(int courseId) const {
    if (const auto videos = getMvDataVo(QString::number(courseId))) return videos->mv;
    const auto rows = dbDic().find(courseId);
    // Once the list has been read, a course without an entry has no videos, whatever the rows say.
    // The rows only stand in while there is no list.
    if (_isFetched || rows == dbDic().end()) return {};
    QStringList names;
    for (const auto& [name, vo] : rows->second)
        if (checkMvDownloaded(courseId, name)) names += name;
    return names;
}

bool MvStorageDelegate::checkMvDownloaded(int courseId, const QString& name) const {
    const LocalStoreVo::Ptr vo = row(courseId, name);
    return vo && vo->downloaded && vo->hash != HASH_OUTDATE;
}

bool MvStorageDelegate::isCounted(int courseId, const QString& name) const {
    const LocalStoreVo::Ptr vo = row(courseId, name);
    // A row with downloaded false and HASH_OUTDATE is counted here but fails checkMvDownloaded().
    // After deleteCourseAll() the hash is empty and both say no.
    return vo && (vo->downloaded || vo->hash == HASH_OUTDATE);
}

qint64 MvStorageDelegate::checkUpdateMvSize(int courseId, const QString& name) {
    const LocalStoreVo::Ptr vo = row(courseId, name);
    if (!vo) return 0;
    // A size that is not known yet is measured on the file and kept in the row, so later calls
    // need not touch the file.
    if (vo->size < 1) {
        vo->size = int(storedFile(getMvUrl(name, courseId)).size());
        _db->saveAndUpdateLocalStore(vo);
    }
    return vo->size;
}

void MvStorageDelegate::updateMvState(int courseId, const QString& name, bool downloaded,
                                      const QString& hash, qint64 size, bool updateCourse) {
    const LocalStoreVo::Ptr old = row(courseId, name);
    const CourseVo::Ptr course = updateCourse ? _storage.getCourseVoById(courseId) : nullptr;
    if (course) {
        // Both the count and the old size depend on the row as it was, so this has to run before
        // saveRow(). A video replaced by a larger one leaves with 30 bytes, enters with 50 and is
        // not counted again.
        if (!isCounted(courseId, name)) ++course->assetsDownloaded;
        if (old) course->removeAssetsSize(old->size);
        course->addAssetsSize(size);
        _db->saveAndUpdateCourseVo(course);
    }
    // A broken video takes its place on the tablet until another replaces it.
    const bool isStillThere = old && hash == HASH_OUTDATE;
    // With an old size of 500, a call with HASH_OUTDATE and the default size 0 stores 500; with
    // another hash it stores 0.
    saveRow(courseId, name, downloaded, hash, isStillThere ? old->size : size);
}

RemoteResRequest::Ptr MvStorageDelegate::loadMv(const QString& name, int courseId,
                                                const OnComplete& onComplete,
                                                const OnProgress& onProgress, const OnFail& onFail,
                                                bool updateCourse) {
    const auto asset = AssetFactory::buildAsset(getMvUrl(name, courseId), name, AssetType::BINARY,
                                                AssetsConstant::GROUP_MV, true);
    const auto finish = [=, this](qint64 bytes) {
        // The empty hash takes away an earlier HASH_OUTDATE. The state is written before
        // onComplete, so the caller already finds the video as downloaded.
        updateMvState(courseId, name, true, "", bytes, updateCourse);
        onComplete(bytes);
    };
    return download(asset, finish, onProgress, onFail);
}

void MvStorageDelegate::loadMvCover(const std::function<void()>& onComplete,
                                    const std::vector<Cover>& covers,
                                    const std::function<void()>& onFail) {
    std::vector<rt::Asset::Ptr> assets;
    // The cover and the icon of a video share its name; the two groups keep them apart, so one
    // call may load both.
    for (const Cover& cover : covers)
        assets.push_back(AssetFactory::buildAsset(
            getMvCoverUrl(cover.name, cover.courseId, cover.isIcon), cover.name,
            AssetType::TEXTURE_PNG,
            cover.isIcon ? AssetsConstant::GROUP_MV_ICON : AssetsConstant::GROUP_MV_COVER));
    _storage.loadPictures(assets, onComplete, onFail);
}

QString MvStorageDelegate::getMvUrl(const QString& name, int courseId) const {
    return _env->courseBaseUrl() + QString::number(courseId) + "/mv/" + name + ".mp4";
}

QString MvStorageDelegate::getMvCoverUrl(const QString& name, std::optional<int> courseId,
                                         bool isIcon) const {
    if (!courseId) courseId = _storage.facade().proxy<CourseProxy>()->curtCourseId();
    // For course 12, an icon named "song" lies under "12/mv/icon/", then the scale factor, then
    // "/song.png"; a cover leaves out "icon/".
    return _env->courseBaseUrl() + QString::number(*courseId) + (isIcon ? "/mv/icon/" : "/mv/") +
           _storage.assets_scale_factor() + "/" + name + ".png";
}

QString MvStorageDelegate::getMvLocalPath(const QString& name, int courseId) const {
    return storedUrl(getMvUrl(name, courseId));
}
