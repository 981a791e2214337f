/*
 * Takes one course download from the pupil's consent to its end, and clears downloaded content. A
 * request passes the storage check, then the question, then start, which asks the storage for a
 * task. Once that task is ready, its slot is kept in _slot and the list is locked to it. From then
 * on the LOAD_TASK notifications drive the slot's bar, and release unlocks the list. Everything
 * that ends a download goes through release, which needs _isRunning to be false first.
 */
#include "shell/courseList/ShelfDownloads.h"

#include "runtime/base/Clock.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/lists/Panels.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using Names = NotificationName;

namespace {

const QString downloadQuestion = " 确定要下载“%1”的内容吗？下载时无法进行其他操作。";
const QString updateQuestion = " 确定要更新“%1”的内容吗？更新时无法进行其他操作。";
const QString clearQuestion = "确定要清空“%1”下载的内容吗？(共%2M，学习记录不会被清除）";
const QString stopQuestion = "下载未完成是否退出下载？";
const QString leaveQuestion = "退出会中断下载，是否退出？";

constexpr qint64 fullBarTime = 100;  // ms

}  // namespace

QString ShelfDownloads::sizeText(qint64 bytes) {
    const double size = double(bytes) / (1024 * 1024);
    // Half a MiB gives "0.500", 5 MiB gives "5".
    return QString::number(size, 'f', size < 1 ? 3 : 0);
}

void ShelfDownloads::download(const Slot& slot, bool isUpdate) {
    const CourseVo::Ptr course = slot->course();
    if (!course) return;
    const QString question = (isUpdate ? updateQuestion : downloadQuestion).arg(course->name);
    const auto agreed = _life.bind([=, this] { start(slot, course->courseId, isUpdate); });
    // The storage check comes before the question, so the pupil is asked only once it calls back.
    _storage.checkBeforeDownload(_life.bind([=] { Panels::ask(question, agreed); }));
}

void ShelfDownloads::start(const Slot& slot, int courseId, bool isUpdate) {
    const auto show = _life.bind([=, this](const Value& progress) {
        // State and lock are set here, not when the request is sent, so a request that never
        // becomes ready leaves the list unlocked.
        _slot = slot;
        _isRunning = true;
        slot->showLoadingUI(progress.at(0).toNumber(), progress.at(1).text(""));
        _list.lockToLoading(slot);
    });
    const auto prepared = [show](const QString& state, const Value& progress) {
        Panels::closeWaiting();
        if (state == LocalStorageProxy::TASK_READY) show(progress);
    };
    Panels::showWaiting();
    UMAnalyticsRunner::count(UMConst::KEY_CLICK_DOWNLOAD_COURSE);
    _storage.tryDownloadCourseAll(
        courseId, prepared, [](const KidoraErrorEvent::Ptr&) { Panels::closeWaiting(); }, isUpdate);
}

void ShelfDownloads::stop() {
    Panels::askToLeaveDownload(_life.bind([this] { interrupt(); }), stopQuestion);
}

void ShelfDownloads::stopAndLeave(const std::function<void()>& leave) {
    const auto agreed = [=, this] {
        interrupt();
        leave();
    };
    Panels::askToLeaveDownload(_life.bind(agreed), leaveQuestion);
}

void ShelfDownloads::interrupt() {
    // It may have ended while the question stood open. If not, it ends at once.
    if (_isRunning) _storage.interruptCurtDownloadTask();
    // If the interruption was already notified, the slot has been freed and this does nothing.
    // After a failed download it frees the slot that was still held.
    release();
}

void ShelfDownloads::clear(const Slot& slot) {
    const CourseVo::Ptr course = slot->course();
    if (!course) return;
    const auto cleared = [refresh = _life.bind([slot] { slot->refresh(); })] {
        Panels::closeWaiting();
        refresh();
    };
    const auto agreed = [=, this] {
        Panels::showWaiting();
        _storage.deleteCourseAll(course->courseId, cleared, Panels::closeWaiting);
    };
    Panels::ask(clearQuestion.arg(course->name, sizeText(course->assetsDownloadedSize)),
                _life.bind(agreed));
}

void ShelfDownloads::handleNotification(const rt::Notification& notification) {
    const Value& body = notification.body;
    if (notification.name == Names::LOAD_TASK_PROGRESS) {
        // The body is either a list of ratio and text or a bare ratio. Wrapping the latter lets
        // both be read alike, with an empty text.
        const Value progress = body.isList() ? body : Value::list({body});
        if (_slot) _slot->updateLoadingProgress(progress.at(0).toNumber(), progress.at(1).text(""));
        return;
    }
    // The remaining notifications all mean that the task is over. The flag must fall before
    // release is called, which would otherwise return early.
    _isRunning = false;
    if (notification.name == Names::LOAD_TASK_COMPLETE) return completed();
    if (notification.name == Names::LOAD_TASK_FAIL) return failed();
    Panels::closeWaiting();
    release();
}

void ShelfDownloads::completed() {
    if (!_slot) return;
    _slot->updateLoadingProgress(1);
    UMAnalyticsRunner::count(UMConst::KEY_DOWNLOAD_COURSE_DONE);
    // The full bar stays for 100 ms before the slot is released.
    rt::clock().after(fullBarTime, _life, [this] {
        Panels::closeWaiting();
        release();
    });
}

void ShelfDownloads::failed() {
    // The slot is released from the message's callback, so the other slots stay locked until then.
    const auto read = _life.bind([this](const Value&) { release(); });
    _storage.sendNotification(
        Names::SHOW_ERROR_MSG_PANEL,
        std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM,
                                    LocalStorageProxy::MSG_DOWNLOAD_FAIL, "", false, read));
}

void ShelfDownloads::release() {
    if (!_slot || _isRunning) return;
    // _slot is emptied before the slot is told to close, so isBusy is already false during that
    // call.
    std::exchange(_slot, nullptr)->closeLoadingUI();
    _list.unlockFromLoading();
}
