/*
 * Manages the courses on a user's shelf, the recommended ones beside them, and their cover
 * textures. Adding or removing a course sends a request and then fetches the whole shelf again
 * through getCourseList; processCourseList rebuilds the entries, and shelfChanged tells the rest
 * of the app. _isChangeOpen marks a change that no fetched list has settled yet. Recommendations
 * fill the places that the shelf leaves free, so checkRecommendCourses has to run after the shelf
 * is loaded. Covers are tracked by course id in _covers and _loadingCovers.
 */
#include "shell/core/model/courses/CourseProxy.h"

#include "runtime/base/Logger.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/CoverLoadQueue.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/service/ILobbyCache.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <algorithm>

namespace {

const rt::Logger logger("CourseProxy");

bool hasCourse(const CourseProxy::UserCourses& entries, int courseId) {
    return std::ranges::find(entries, courseId, &UserCourseVo::courseId) != entries.end();
}

// An empty onConfirm is allowed; the value that the panel passes is dropped.
MessageVo::Ptr messageOf(const QString& type, const QString& text,
                         const CourseProxy::Call& onConfirm) {
    return std::make_shared<MessageVo>(type, text, "", false, [onConfirm](const rt::Value&) {
        if (onConfirm) onConfirm();
    });
}

}  // namespace

CourseProxy::~CourseProxy() = default;

void CourseProxy::onRemove() {
    if (_coverQueue) _coverQueue->destroy();
}

CourseVo::Ptr CourseProxy::courseById(int courseId) const {
    const auto storage = facade().proxy<LocalStorageProxy>();
    return storage ? storage->getCourseVoById(courseId) : nullptr;
}

// Entries are reused by index and made when first needed, so a pointer kept from an earlier list
// shows the new course after the next update.
UserCourseVo::Ptr CourseProxy::pooled(int index) {
    UserCourseVo::Ptr& entry = _pool[index];
    if (!entry) entry = std::make_shared<UserCourseVo>();
    return entry;
}

// ---- The shelf

void CourseProxy::getCourseList(const Call& callback, bool needShowMsg) {
    // On success the callback runs after the shelf is rebuilt. On failure it is handed to the
    // error message and runs on confirmation; with needShowMsg off it does not run then.
    const auto service = facade().proxy<ServiceProxy>();
    if (!service) return;
    const auto done = [=, this](const rt::Value& list) {
        processCourseList(list);
        if (callback) callback();
    };
    const auto failed = [=, this](const KidoraErrorEvent::Ptr&) {
        processCourseList(nullptr);
        sendNotification(NotificationName::CLOSE_WAITING);
        if (!needShowMsg) return;
        showError(MessageVo::MSG_TYPE_CONFIRM, "获取课本数据失败！", callback);
        logger.error("get course list error!");
    };
    service->getCourseList(_life.bind(done), _life.bind(failed));
}

void CourseProxy::processCourseList(const rt::Value& list) {
    // A none value stands for a failed request: the old shelf and _isChangeOpen stay as they are,
    // and recommendations are held back until a list arrives.
    _isUpdateComplete = !list.isNone();
    if (!_isUpdateComplete) return;
    _isChangeOpen = false;
    _shelf.clear();
    for (const rt::Value& item : list.items()) {
        // Stopping here also keeps shelf entries below pool index SLOT_NUM, where the recommended
        // ones begin.
        if (_shelf.size() == SLOT_NUM) break;
        const UserCourseVo::Ptr entry = pooled(int(_shelf.size()));
        entry->courseId = item["course_id"].toInt();
        entry->position = item["position"].toInt();
        entry->courseName = item["name"].text();
        entry->courseVo = courseById(entry->courseId);
        entry->isRecommend = false;
        _shelf.push_back(entry);
    }
}

void CourseProxy::cleanOldData() {
    _shelf.clear();
    _recommended.clear();
}

std::vector<int> CourseProxy::userCourseIds() const {
    std::vector<int> ids;
    for (const UserCourseVo::Ptr& entry : _shelf)
        ids.push_back(entry->courseId);
    return ids;
}

// The default course stands in when both lists are empty, so the result has at least one entry.
CourseProxy::UserCourses CourseProxy::getUserCourseListForShow() {
    UserCourses shown = _shelf;
    shown.insert(shown.end(), _recommended.begin(), _recommended.end());
    if (shown.empty()) shown.push_back(defaultCourse());
    return shown;
}

// The first call fixes the choice for later ones, so the catalogue has to be loaded before.
// Without a storage proxy or a free course the id is -1.
UserCourseVo::Ptr CourseProxy::defaultCourse() {
    if (_default) return _default;
    _default = std::make_shared<UserCourseVo>();
    const auto storage = facade().proxy<LocalStorageProxy>();
    _default->courseId = storage ? storage->freeCourseId() : -1;
    _default->courseVo = courseById(_default->courseId);
    _default->isRecommend = true;
    if (_default->courseVo) _default->courseName = _default->courseVo->name;
    return _default;
}

void CourseProxy::checkRecommendCourses(const rt::Value& homeworkCourses) {
    _recommended.clear();
    if (!_isUpdateComplete) return;
    for (const rt::Value& item : homeworkCourses.items()) {
        // Shelf and recommendations share SLOT_NUM places: with two places left, at most two
        // homework courses are taken.
        if (_shelf.size() + _recommended.size() >= SLOT_NUM) return;
        const int id = item["id"].toInt();
        const CourseVo::Ptr course = courseById(id);
        const bool isShown = hasCourse(_shelf, id) || hasCourse(_recommended, id);
        if (id <= 0 || !course || isShown) continue;
        const UserCourseVo::Ptr entry = pooled(SLOT_NUM + int(_recommended.size()));
        entry->courseId = id;
        entry->courseVo = course;
        entry->courseName = course->name;
        entry->isRecommend = true;
        _recommended.push_back(entry);
    }
}

// ---- Changes

int CourseProxy::firstFreePosition() const {
    // Positions count from 1, so 0 can mean that the shelf is full. With 1 and 3 taken the answer
    // is 2.
    for (int position = 1; position <= SLOT_NUM; ++position)
        if (std::ranges::find(_shelf, position, &UserCourseVo::position) == _shelf.end())
            return position;
    return 0;
}

void CourseProxy::addCourse(int courseId) {
    if (!_isChangeOpen) return addToFreePlace(courseId);
    // The place that looks free may be taken by a course whose answer got lost.
    sendNotification(NotificationName::SHOW_WAITING);
    // Runs after a list arrives or after its error message is confirmed; in the second case
    // _isChangeOpen is still true and nothing is added. Say a course was sent to place 2 and the
    // answer got lost: the new list shows it there, so the next course goes to 3 if that is free.
    const auto answered = [=, this] {
        // Goes first, as it closes the waiting display that a new request opens again.
        shelfChanged();
        if (!_isChangeOpen) addToFreePlace(courseId);
    };
    getCourseList(_life.bind(answered), true);
}

void CourseProxy::addToFreePlace(int courseId) {
    const int position = firstFreePosition();
    if (position) return addCourseWithPosition(courseId, position);
    showError(MessageVo::MSG_TYPE_CONFIRM, "添加课本失败！");
    logger.error("add course error:{0} , no position!!", {courseId});
}

void CourseProxy::addCourseWithPosition(int courseId, int position) {
    const auto service = facade().proxy<ServiceProxy>();
    if (!service) return;
    sendNotification(NotificationName::SHOW_WAITING);
    // Set before sending and cleared by processCourseList, not by a failure, since the server may
    // have made the change although no good answer came.
    _isChangeOpen = true;
    service->addCourse(courseId, position, _life.bind([this](const rt::Value&) { reload(); }),
                       telling(MessageVo::MSG_TYPE_CONFIRM, "添加课本失败！"));
}

void CourseProxy::removeCourse(int courseId) {
    const auto remove = _life.bind([=, this] { sendRemoval(courseId); });
    sendNotification(NotificationName::SHOW_MSG_PANEL,
                     messageOf(MessageVo::MSG_TYPE_YES_NO, "是否移除该课本？", remove));
}

void CourseProxy::sendRemoval(int courseId) {
    const auto service = facade().proxy<ServiceProxy>();
    if (!service) return;
    sendNotification(NotificationName::SHOW_WAITING);
    _isChangeOpen = true;
    service->removeCourse(courseId, _life.bind([this](const rt::Value&) { reload(); }),
                          telling(MessageVo::MSG_TYPE_YES_NO, "移除课本失败！"));
}

OnFail CourseProxy::telling(const QString& messageType, const QString& text) {
    return _life.bind([=, this](const KidoraErrorEvent::Ptr& failure) {
        // A failure that already has its message panel gets no second one.
        if (failure->hasShowMsgPanel) return;
        showError(messageType, text);
        sendNotification(NotificationName::CLOSE_WAITING);
    });
}

void CourseProxy::showError(const QString& messageType, const QString& text,
                            const Call& onConfirm) {
    sendNotification(NotificationName::SHOW_ERROR_MSG_PANEL,
                     messageOf(messageType, text, onConfirm));
}

void CourseProxy::reload() {
    getCourseList(_life.bind([this] { shelfChanged(); }), true);
}

// Both caches are marked dirty before the notification, so that listeners which read them in
// response do not get data of the old shelf.
void CourseProxy::shelfChanged() {
    if (const auto lobby = facade().proxy<ILobbyCache>()) lobby->dirtyRecommendCourseData();
    if (const auto service = facade().proxy<ServiceProxy>()) service->dirtyHistoryErrorBankData();
    sendNotification(NotificationName::CHANGE_USER_COURSE_COMPLETE);
    sendNotification(NotificationName::CLOSE_WAITING);
}

void CourseProxy::showComminSoonMsg(const QString& msg, const Call& callback) {
    const QString& text = msg.isEmpty() ? MSG_COMMING_SOON : msg;
    sendNotification(NotificationName::SHOW_MSG_PANEL,
                     messageOf(MessageVo::MSG_TYPE_CONFIRM, text, callback));
}

// ---- Covers

void CourseProxy::toLoadCourseCover(bool needRecommendCovers) {
    if (!_coverQueue) {
        _coverQueue =
            std::make_shared<CourseCoverLoadQueue>(AssetsConstant::GROUP_USER_COURSE_CVOER);
        _coverQueue->on(CoverLoadQueue::EVT_LOAD_COMPLETE, _life,
                        [this](const rt::Event& event) { coversLoaded(event.data); });
    }
    // Still here: their load was stopped.
    if (!_coverQueue->isLoading())
        for (int id : std::exchange(_loadingCovers, {}))
            _covers.erase(id);

    const std::vector<int> missing = coversToLoad(needRecommendCovers);
    if (missing.empty()) return;
    rt::Value target = rt::Value::list();
    for (int id : missing) {
        // The null entry marks a request under way and keeps coversToLoad from listing the id
        // again.
        _covers[id] = nullptr;
        _loadingCovers.insert(id);
        target.append(id);
    }
    _coverQueue->loadTarget(target);
}

// Collects the shelf's ids first, then on request the recommended and default ones, skipping
// duplicates, ids known to _covers and entries without a course record.
std::vector<int> CourseProxy::coversToLoad(bool needRecommendCovers) {
    UserCourses wanted = _shelf;
    if (needRecommendCovers) {
        wanted.insert(wanted.end(), _recommended.begin(), _recommended.end());
        wanted.push_back(defaultCourse());
    }
    std::vector<int> ids;
    for (const UserCourseVo::Ptr& entry : wanted) {
        const int id = entry->courseId;
        const bool isKnown = _covers.contains(id) || std::ranges::find(ids, id) != ids.end();
        if (entry->courseVo && !isKnown) ids.push_back(id);
    }
    return ids;
}

// Settles the finished ids. If 4 has a texture and 7 has none, 4 gets it in _covers and 7 is
// erased there, so that the next toLoadCourseCover asks for 7 again.
void CourseProxy::coversLoaded(const rt::Value& ids) {
    const QString& group = AssetsConstant::GROUP_USER_COURSE_CVOER;
    const auto loader = facade().proxy<LoadProxy>();
    for (const rt::Value& id : ids.items()) {
        _loadingCovers.erase(id.toInt());
        if (loader && loader->assetManager()->isAvailable(id.toText(), group))
            _covers[id.toInt()] = loader->assetManager()->getTexture(id.toText(), group);
        else
            _covers.erase(id.toInt());
    }
    sendNotification(NotificationName::LOAD_USER_COURSE_COVER_COMPLETE);
}

// A cover stays while its course is on the shelf, recommended or the default one, so the lists
// have to be up to date before this runs.
void CourseProxy::cleanOldTexture() {
    const auto loader = facade().proxy<LoadProxy>();
    std::erase_if(_covers, [&](const auto& cover) {
        const int id = cover.first;
        const bool isShown =
            hasCourse(_shelf, id) || hasCourse(_recommended, id) || id == defaultCourse()->courseId;
        if (isShown) return false;
        if (loader)
            loader->assetManager()->removeAsset(QString::number(id),
                                                AssetsConstant::GROUP_USER_COURSE_CVOER);
        logger.debug("clean old user course cover:{0}", {id});
        return true;
    });
}

// ---- The current course, categories

bool CourseProxy::setCurtCourseById(int courseId) {
    // An unknown id also clears the current course and gives false.
    _curtCourse = courseById(courseId);
    return bool(_curtCourse);
}

// Asking again for an id gives the same record, so courses added after separate calls gather in
// one category.
CourseCategoryVo::Ptr CourseProxy::createCourseCategoryVo(int categoryId) {
    CourseCategoryVo::Ptr& category = _categories[categoryId];
    if (!category) {
        category = std::make_shared<CourseCategoryVo>();
        category->id = categoryId;
    }
    return category;
}
