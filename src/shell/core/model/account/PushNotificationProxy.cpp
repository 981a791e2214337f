/*
 * Gets a client id from the push service and uploads it to the server for the signed-in pupil. The
 * id and the login can come in either order: a login that finds the id present goes straight to
 * the upload check, else the registration event runs that check once the id arrives. The check
 * uploads only when both are there and the pair differs from the one the server last accepted. A
 * client id that is not null is what counts as initialized throughout.
 */
#include "shell/core/model/account/PushNotificationProxy.h"

#include "ane/GetuiPushNotification.h"
#include "runtime/base/Logger.h"
#include "shell/constant/AppConfig.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/utils/UMAnalyticsRunner.h"

using Event = GetuiPushNotificationEvent;

namespace {

const rt::Logger logger("PushNotificationProxy");

}  // namespace

void PushNotificationProxy::initializeGetuiPushNotification() {
    if (!GetuiPushNotification::isPushNotificationSupported()) return;
    if (isInitialized()) return checkUpload();
    // The handlers go on before the bridge starts, so that a registration answered at once is not
    // missed.
    bindEvents();
    const auto& bridge = GetuiPushNotification::getInstance();
    const auto env = facade().proxy<EnvProxy>();
    bridge->isDebug = env && !env->isProductionMode();
    if (EnvUtil::isIOS())
        bridge->initializePushNotificaiton(AppConfig::GETUI_ID(), AppConfig::GETUI_KEY(),
                                           AppConfig::GETUI_SECRET());
    else
        bridge->initializePushNotificaiton();
}

void PushNotificationProxy::bindEvents() {
    // A login may come again before the client id has arrived; the flag keeps that from adding a
    // second set of handlers, which would report each event twice.
    if (std::exchange(_isBound, true)) return;
    const auto& bridge = GetuiPushNotification::getInstance();
    bridge->on(Event::GETUI_DID_REGISTER_CLIENT, _life, [this](rt::Event& event) {
        _clientId = event.data.toText();
        checkUpload();
    });
    static const std::map<QString, QString> reports = {
        {Event::RECEIVE_REMOTE_NOTIFICATION, UMConst::KEY_PUSH_NOTIFICATION_RECEIVED},
        {Event::GETUI_DID_RECEIVE_PAYLOAD, UMConst::KEY_PAYLOAD_RECEIVED},
        {Event::GETUI_DID_OCCUR_ERROR, UMConst::KEY_GETUI_OCCUR_ERROR},
    };
    for (const auto& [type, key] : reports)
        bridge->on(type, _life, [key](rt::Event& event) {
            logger.debug("{0}: {1}", {event.type(), event.data});
            UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_EVENT, key);
        });
    for (const QString& type : {Event::TOKEN_SUCCESS, Event::TOKEN_FAIL})
        bridge->on(type, _life, [](rt::Event& event) { logger.debug(event.type()); });
}

void PushNotificationProxy::checkUpload() {
    const User::Ptr user = facade().proxy<DBProxy>()->currentUser();
    const bool isReady = isInitialized() && user && user->logged;
    if (!isReady) return;
    // Both halves count: a new client id, or another pupil on the same tablet, calls for an
    // upload.
    const bool isKnown = _clientId == _uploadedClientId && user->passportId == _uploadedPassportId;
    if (isKnown) return;
    // Nobody knows whom the server has until it answers.
    _uploadedPassportId.clear();

    // Id and owner are copied when the request is made, because the client id or the current user
    // may have changed by the time the answer comes. An answer other than "success" records no
    // pair, so a later check can upload again.
    const auto uploaded = [this, id = _clientId,
                           owner = user->passportId](const rt::Value& answer) {
        if (answer.text() != "success") return;
        _uploadedClientId = id;
        _uploadedPassportId = owner;
        _uploadSuccess = true;
    };
    const auto failed = [this](const KidoraErrorEvent::Ptr& failure) {
        logger.debug("upload of the client id failed: {0}", {failure->toString()});
        _uploadSuccess = false;
    };
    facade().proxy<ServiceProxy>()->uploadClientPushNotificationClientId(
        _clientId, _life.bind(uploaded), _life.bind(failed));
}

void PushNotificationProxy::onActivate() {
    if (EnvUtil::isIOS() && isInitialized()) GetuiPushNotification::getInstance()->resumeGetuiSdk();
}

void PushNotificationProxy::onDeActivate() {
    if (EnvUtil::isIOS() && isInitialized()) GetuiPushNotification::getInstance()->pauseGetuiSdk();
}

QString PushNotificationProxy::getCurtStatus() const {
    return "cid: " + (_clientId.isNull() ? "null" : _clientId) +
           ", upload success: " + (_uploadSuccess ? "true" : "false");
}
