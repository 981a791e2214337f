/*
 * Joins the app, its school and the pupil into one tablet and looks after the state they share
 * with the whole process. The constructor hooks up the server and the browser, and start() and
 * close() make and end the app. The destructor puts the shared state back for the next tablet.
 */
#include "pupil/tablet/Tablet.h"

#include "ane/MobileTools.h"
#include "ane/UmengAnalytics.h"
#include "app/KidoraStage.h"
#include "runtime/app/Application.h"
#include "runtime/base/Device.h"
#include "runtime/media/Camera.h"
#include "runtime/net/HttpClient.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/service/ServiceProxy.h"

namespace scripted {

Tablet::Tablet(rt::ManualClock& clock, quint32 seed) : pupil(clock), _chance(seed) {
    rt::trustCertificates(server.authority());
    rt::application().browser = [this](const QString& address) { browsed += address; };
    server.onFault = [this](const school::Request& request, const school::Fault& fault) {
        // An open connection is checked first, so a delay in the same fault is not looked at. A
        // fault with neither leaves the pace alone.
        if (fault.staysOpen)
            pupil.pace().goOnWithout(request.path, {}, fault.stopAfter > 0);
        else if (fault.delayMs > 0)
            pupil.pace().goOnWithout(request.path, fault.delayMs);
    };
}

Tablet::~Tablet() {
    close();
    // The callback holds this tablet, so it must not outlive it.
    rt::application().browser = nullptr;
    rt::Camera::pose({});
    rt::device() = rt::describeThisMachine();
    rt::Logger::setLevel(rt::LogLevel::Debug);
}

void Tablet::start() {
    if (_app) close();
    _app = std::make_unique<KidoraStage>(rt::Screen::current());
}

void Tablet::close() {
    // Without an app this does nothing, yet the rest is reset all the same.
    _app.reset();
    // The system takes an app's alerts away with it.
    rt::Screen::current().nativeStage()->removeChildren(true);
    MobileTools::reset();
    UmengAnalytics::reset();
    // A static flag, which would otherwise still be set for the next app.
    ErrorMsgStatus::error_msg_is_popup = false;
    rt::application().activate();
}

void Tablet::tell(const QString& notification, const rt::Value& body, const QString& type) {
    KidoraFacade::getInstance().sendNotification(notification, body, type);
}

void Tablet::setNetwork(bool hasNetwork) {
    pupil.note(hasNetwork ? "the network comes back" : "the network goes");
    // Set before the service is asked, so that its check meets the new state. Without an app
    // nothing more is done.
    rt::device().hasNetwork = hasNetwork;
    const auto service = _app ? KidoraFacade::getInstance().proxy<ServiceProxy>() : nullptr;
    if (!service) return;
    // The app looks at once when it is about to load much, else after some time.
    service->checkUseWifiConnected([](bool) {}, {});
    tell(NotificationName::CLOSE_ALL_MSG_PANEL);
}

}  // namespace scripted
