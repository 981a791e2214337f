/*
 * Puts the shell to rest and wakes it again. begin() notes the time, holds loading, drawing,
 * storage and sound, and tells the push service and the sub-apps; end() undoes this and takes the
 * pause out of the measured times. The two share their state through EnvProxy, so end() can be
 * called on another AppPause object than begin().
 */
#include "shell/core/controller/AppPause.h"

#include "clientlib/mobile/EnvUtil.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"
#include "shell/constant/AppConfig.h"
#include "shell/core/model/account/PushNotificationProxy.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/resources/SoundProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/subapp/SubAppMdt.h"
#include "shell/userPanel/UserQRCodeMdt.h"
#include "shell/utils/ProfileUtil.h"

void AppPause::begin() const {
    if (const auto env = _facade.proxy<EnvProxy>()) {
        // The start of the pause, from which leaveOutOfProfiles() reckons the duration.
        env->lastClientDeactiveTime = double(rt::clock().runTime());
        env->lastClientDeactiveDuration = 0;
    }
    // On anything but a device, loading, drawing and sound are not held.
    if (EnvUtil::isDevice()) holdDevice();
    ProfileUtil::deactivateProfile();
    if (const auto push = _facade.proxy<PushNotificationProxy>()) push->onDeActivate();
    if (const auto subApps = _facade.mediator<SubAppMdt>()) subApps->onAppDeactive();
}

void AppPause::end() const {
    leaveOutOfProfiles();
    if (EnvUtil::isDevice()) releaseDevice();
    // Marks the server time as not synchronised, however short the pause was.
    if (const auto service = _facade.proxy<ServiceProxy>()) service->hasSyncServerTime = false;
    if (const auto push = _facade.proxy<PushNotificationProxy>()) push->onActivate();
    if (const auto subApps = _facade.mediator<SubAppMdt>()) subApps->onAppActive();
}

void AppPause::holdDevice() const {
    if (const auto loader = _facade.proxy<LoadProxy>()) loader->pause();
    rt::Screen::current().setFrameRate(0);
    if (const auto storage = _facade.proxy<LocalStorageProxy>()) storage->interruptByLock();
    if (const auto sounds = _facade.proxy<SoundProxy>()) sounds->pauseAllSounds();
    if (const auto qrCode = _facade.mediator<UserQRCodeMdt>()) qrCode->onDeactive();
}

void AppPause::releaseDevice() const {
    // Each call here is the counterpart of one in holdDevice(), so whatever is added there needs
    // its release here.
    if (const auto loader = _facade.proxy<LoadProxy>()) loader->resume();
    rt::Screen::current().setFrameRate(AppConfig::FPS);
    if (const auto storage = _facade.proxy<LocalStorageProxy>()) storage->recoverFromLock();
    if (const auto sounds = _facade.proxy<SoundProxy>()) sounds->resumeAllSounds();
    if (const auto qrCode = _facade.mediator<UserQRCodeMdt>()) qrCode->onActive();
}

void AppPause::leaveOutOfProfiles() const {
    static const rt::Logger logger("KidoraMdt");
    const auto env = _facade.proxy<EnvProxy>();
    // Without a start time no pause was noted, and there is nothing to take out.
    if (!env || env->lastClientDeactiveTime <= 0) return;
    // Paused at 12000 and back at 15500, the duration is 3500, and the profiles are adjusted by
    // that.
    const double duration = double(rt::clock().runTime()) - env->lastClientDeactiveTime;
    env->lastClientDeactiveDuration = duration;
    logger.info("interrupt cost {0}", {duration});
    ProfileUtil::activateProfie();
    ProfileUtil::adjustTimeByInterrupt(qint64(duration));
}
