/*
 * Keeps the guidance status of the current pupil in memory and in the keychain.
 * checkStartGuidance() announces the step; whoever shows it answers with stepStart(), stepEnd()
 * and completeGuidance(). clean() drops the copies in memory, so that the next question reads the
 * keychain again.
 */
#include "shell/guidance/GuidanceProxy.h"

#include "runtime/base/Logger.h"
#include "shell/constant/GuidanceConst.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/database/DBProxy.h"

using Guidance = GuidanceConst;

void GuidanceProxy::checkStartGuidance() {
    static const rt::Logger logger(NAME);
    if (_isRunning || isComplete()) return;
    const auto classes = facade().proxy<ClassesProxy>();
    // Without a ClassesProxy the pupil counts as having no class.
    const bool hasClass = classes && classes->numOfAllCla() > 0;
    // Nothing is left to be shown, and the lobby waits for the end.
    if (hasClass) return setStatus(Guidance::STATUS_JOIN_CLASS_END);
    // Set before the notification goes out, so a receiver that calls back at once finds the run
    // under way.
    _isRunning = true;
    logger.debug("start guidance step: " + Guidance::STEP_JOIN_CLASS);
    sendNotification(Guidance::STEP_JOIN_CLASS);
}

bool GuidanceProxy::isComplete() {
    // Only a yes is kept; a no is worked out anew, because the status moves on as the step ends.
    if (!_isComplete)
        _isComplete =
            status() != Guidance::STATUS_NEW && status() != Guidance::STATUS_JOIN_CLASS_START;
    return _isComplete;
}

void GuidanceProxy::clean() {
    _key = _status = QString();
    _isComplete = _isRunning = false;
}

void GuidanceProxy::setNewGuidanceUserStatus(const QString& passportId) {
    if (passportId.isEmpty()) return;
    // Otherwise a status read earlier would hide the new one.
    clean();
    facade().proxy<DBProxy>()->saveAndUpdateKeychainVo(Guidance::KEY_GUIDANCE_PREFIX + passportId,
                                                       Guidance::STATUS_NEW);
}

void GuidanceProxy::stepStart(const QString& step) {
    if (step == Guidance::STEP_JOIN_CLASS) setStatus(Guidance::STATUS_JOIN_CLASS_START);
}

void GuidanceProxy::stepEnd(const QString& step) {
    if (step == Guidance::STEP_JOIN_CLASS) setStatus(Guidance::STATUS_JOIN_CLASS_END);
}

QString GuidanceProxy::storageKey() {
    const auto db = facade().proxy<DBProxy>();
    // The key stays null without a current pupil, and the callers then leave the keychain alone.
    if (_key.isNull() && db && db->currentUser())
        _key = Guidance::KEY_GUIDANCE_PREFIX + db->currentUserPassportId();
    return _key;
}

QString GuidanceProxy::status() {
    if (!_status.isNull()) return _status;
    const QString key = storageKey();
    if (!key.isNull()) _status = facade().proxy<DBProxy>()->getKeychainValue(key);
    // Nothing stored means STATUS_NO, which isComplete() takes as complete. It is remembered but
    // not written to the keychain.
    if (_status.isNull()) _status = Guidance::STATUS_NO;
    return _status;
}

/// Without a current pupil it is known until there is one.
void GuidanceProxy::setStatus(const QString& status) {
    _status = status;
    const QString key = storageKey();
    if (!key.isNull()) facade().proxy<DBProxy>()->saveAndUpdateKeychainVo(key, status);
}
