/*
 * Holds the class list of the signed-in pupil, answers questions about it and renews it from the
 * server. Both getClasses() go through fetch(), and the answer replaces the list in
 * getClasses_successHandler(), which then runs the stored continuation or closes the waiting
 * indicator. There is one continuation at a time. It runs only while its caller's life lasts and
 * the pupil is the one who was signed in when it was stored.
 */
#include "shell/core/model/account/ClassesProxy.h"

#include "shell/constant/NotificationName.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <algorithm>

namespace {

/// Classes that see the library whatever the configuration says.
const std::vector<unsigned> LIBRARY_CLASSES = {19086129, 66271736};

template <class Test>
ClassesVo::Ptr findClass(const std::vector<ClassesVo::Ptr>& classes, const Test& test) {
    const auto found = std::ranges::find_if(classes, test);
    return found == classes.end() ? nullptr : *found;
}

}  // namespace

bool ClassesProxy::checkExistByCode(unsigned code) const {
    return bool(findClass(_classes, [=](const auto& vo) { return vo->code == code; }));
}

ClassesVo::Ptr ClassesProxy::getClaVoById(unsigned id) const {
    return findClass(_classes, [=](const auto& vo) { return vo->id == id; });
}

// Searches from the back, so the last public class in the list wins if there are several.
ClassesVo::Ptr ClassesProxy::publicClass() const {
    const auto found = std::find_if(_classes.rbegin(), _classes.rend(),
                                    [](const ClassesVo::Ptr& vo) { return vo->isPublic; });
    return found == _classes.rend() ? nullptr : *found;
}

int ClassesProxy::numOfPublicCla() const {
    return int(std::ranges::count_if(_classes, [](const auto& vo) { return vo->isPublic; }));
}

// Without a configuration proxy only the fixed codes count; one match among the pupil's classes is
// enough.
bool ClassesProxy::needShowLibrary() const {
    std::vector<unsigned> codes = LIBRARY_CLASSES;
    if (const auto config = facade().proxy<UpdateConfigProxy>())
        std::ranges::copy(config->libraryClasses(), std::back_inserter(codes));
    return std::ranges::any_of(codes, [this](unsigned code) { return checkExistByCode(code); });
}

bool ClassesProxy::supportSubjectiveUpload(int courseId) const {
    return std::ranges::any_of(_classes, [=](const ClassesVo::Ptr& vo) {
        return vo->courseId() == courseId && vo->teachers.size() > 0;
    });
}

QString ClassesProxy::pupil() const {
    const auto service = facade().proxy<ServiceProxy>();
    return service ? service->session().passportId : QString();
}

// Drops a continuation that still waits, so the arriving list ends with the indicator closed.
void ClassesProxy::getClasses() {
    _continuation = {};
    fetch({});
}

// Replaces an earlier continuation. A failed request leaves it in place, so a later list may still
// run it.
void ClassesProxy::getClasses(const rt::Lifetime& life, std::function<void()> continuation,
                              const OnFail& onFail) {
    _continuation = {std::move(continuation), life.token(), pupil()};
    fetch(life.bind([onFail](const KidoraErrorEvent::Ptr& failure) {
        if (onFail) onFail(failure);
    }));
}

void ClassesProxy::fetch(const OnFail& onFail) {
    const auto service = facade().proxy<ServiceProxy>();
    if (!service) return;
    sendNotification(NotificationName::SHOW_WAITING);
    // pupil() is read when the request goes out and again when the answer comes; a list for
    // someone else is discarded.
    service->getClassList(_life.bind([this, asker = pupil()](const rt::Value& list) {
        // Another pupil may have signed in meanwhile.
        if (asker == pupil())
            getClasses_successHandler(list);
        else
            sendNotification(NotificationName::CLOSE_WAITING);
    }),
                          _life.bind([this, onFail](const KidoraErrorEvent::Ptr& failure) {
                              // Goes first, as it marks the failure as shown; onFail can then tell
                              // that the pupil knows.
                              getClasses_failHandler(failure);
                              if (onFail) onFail(failure);
                          }));
}

void ClassesProxy::getClasses_successHandler(const rt::Value& list) {
    _classes.clear();
    for (const rt::Value& json : list.items())
        _classes.push_back(std::make_shared<ClassesVo>(json));

    // Taken out before the call, so it runs at most once and may itself ask for a new list.
    const Continuation next = std::exchange(_continuation, {});
    const bool isExpected = next.call && !next.life.expired() && next.pupil == pupil();
    if (isExpected)
        next.call();
    else
        sendNotification(NotificationName::CLOSE_WAITING);
}

void ClassesProxy::getClasses_failHandler(const KidoraErrorEvent::Ptr& failure) {
    if (!failure->hasShowMsgPanel) {
        failure->hasShowMsgPanel = true;
        sendNotification(
            NotificationName::SHOW_MSG_PANEL,
            std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, "获取班级列表失败！"));
    }
    sendNotification(NotificationName::CLOSE_WAITING);
}

void ClassesProxy::getClassInfo(unsigned classNum, const OnSuccess& onSuccess,
                                const OnFail& onFail) {
    if (const auto service = facade().proxy<ServiceProxy>())
        service->getClassInfo(QString::number(classNum), onSuccess, onFail);
}

// The answer goes to the caller alone; the list held here stays as it was.
void ClassesProxy::joinClass(unsigned id, const OnSuccess& onSuccess, const OnFail& onFail) {
    if (const auto service = facade().proxy<ServiceProxy>())
        service->joinClass(id, onSuccess, onFail);
}

void ClassesProxy::quitClass(unsigned id, const OnSuccess& onSuccess, const OnFail& onFail) {
    if (const auto service = facade().proxy<ServiceProxy>())
        service->quitClass(id, onSuccess, onFail);
}
