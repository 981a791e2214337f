/*
 * Fills the facade with the shell's permanent proxies, mediators and commands, and empties it
 * again. Three tables say what belongs to it, and both directions read the same tables, so a new
 * entry is registered and removed without further code. Proxies are registered first, then
 * mediators, then commands; removal begins with the commands and goes through the other two tables
 * backwards. The notification's name decides which direction runs, and other names do nothing.
 */
#include "shell/core/controller/start/MVCRegisteTableCmd.h"

#include "runtime/base/Logger.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/controller/CheckUserCmd.h"
#include "shell/core/controller/ClearResCmd.h"
#include "shell/core/controller/LoadResCmd.h"
#include "shell/core/controller/LoadSaveRemoteResCmd.h"
#include "shell/core/controller/LoadUICmd.h"
#include "shell/core/controller/MdtSwitchCmd.h"
#include "shell/core/controller/ParentConfirmCmd.h"
#include "shell/core/controller/SoundCmd.h"
#include "shell/core/controller/start/AssetsPreloadCmd.h"
#include "shell/core/controller/start/CheckAndroidVersionCmd.h"
#include "shell/core/controller/start/CheckCDNCmd.h"
#include "shell/core/controller/start/DeviceChecks.h"
#include "shell/core/controller/start/StartupCmd.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/account/PushNotificationProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/navigation/BackupDataProxy.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/ComponentProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/resources/SoundProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/service/StaticFileRequestProxy.h"
#include "shell/core/view/BackgroundMdt.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/core/view/MsgPanelMdt.h"
#include "shell/core/view/NativeAlertMdt.h"
#include "shell/core/view/PopUpMdt.h"
#include "shell/core/view/StartUpLoadingMdt.h"
#include "shell/guidance/GuidanceMdt.h"
#include "shell/guidance/GuidanceProxy.h"
#include "shell/joinclass/ClassListPanelMdt.h"
#include "shell/joinclass/ClassOptionPanelMdt.h"
#include "shell/lobby/GoldPanelMdt.h"
#include "shell/lobby/LobbyBusinessProxy.h"
#include "shell/login/LoginMdt.h"
#include "shell/login/UserListMdt.h"
#include "shell/scan/CheckQrCodeOperateCmd.h"
#include "shell/subapp/SubAppCmds.h"
#include "shell/subapp/SubAppMdt.h"
#include "shell/userPanel/FeedBackMdt.h"
#include "shell/userPanel/UserPanelMdt.h"

#include <ranges>

namespace {

// Registration takes the name from the proxy itself, while removal uses the one stored here.
// T::NAME therefore has to be the name under which T registers, or removeProxy would look for the
// wrong one. Nothing is built until make is called.
template <class T>
MVCRegisteTableCmd::ProxyClass proxy() {
    return {T::NAME, [] { return std::make_shared<T>(); }};
}

// Each call of make builds a new T, so members such as the flags of a version check start fresh. A
// class bound to several notifications has to tell them apart by their names.
template <class T>
MVCRegisteTableCmd::Binding on(const QString& notification) {
    return {notification, [] { return std::make_shared<T>(); }};
}

}  // namespace

// The order matters twice: LoadProxy is registered first and removed last, GuidanceProxy the other
// way round. A proxy that needs another one while it is being registered has to stand below it.
// DBProxy, EnvProxy and LogStashProxy are not in this table, so removeMinimalModules does not
// touch them.
std::vector<MVCRegisteTableCmd::ProxyClass> MVCRegisteTableCmd::models() {
    return {
        proxy<LoadProxy>(),       proxy<MdtSwitchProxy>(),        proxy<StaticFileRequestProxy>(),
        proxy<ServiceProxy>(),    proxy<CourseProxy>(),           proxy<SoundProxy>(),
        proxy<ComponentProxy>(),  proxy<LocalStorageProxy>(),     proxy<ClassesProxy>(),
        proxy<LoginProxy>(),      proxy<UpdateConfigProxy>(),     proxy<LobbyBusinessProxy>(),
        proxy<BackupDataProxy>(), proxy<PushNotificationProxy>(), proxy<GuidanceProxy>(),
    };
}

// Registered after all the models, so a mediator can find those proxies from the beginning.
// StartUpLoadingMdt comes last and is the first to be removed.
std::vector<MdtClass> MVCRegisteTableCmd::views() {
    return {
        MdtClass::of<MsgPanelMdt>(),
        MdtClass::of<PopUpMdt>(),
        MdtClass::of<SubAppMdt>(),
        MdtClass::of<LoadingViewMdt>(),
        MdtClass::of<LoginMdt>(),
        MdtClass::of<UserPanelMdt>(),
        MdtClass::of<FeedBackMdt>(),
        MdtClass::of<GoldPanelMdt>(),
        MdtClass::of<UserListMdt>(),
        MdtClass::of<NativeAlertMdt>(),
        MdtClass::of<ClassOptionPanelMdt>(),
        MdtClass::of<ClassListPanelMdt>(),
        MdtClass::of<BackgroundMdt>(),
        MdtClass::of<GuidanceMdt>(),
        MdtClass::of<StartUpLoadingMdt>(),
    };
}

std::vector<MVCRegisteTableCmd::Binding> MVCRegisteTableCmd::controlllers() {
    using Names = NotificationName;
    // COMMAND_STARTUP has no row, because it has to be bound before this table can be registered.
    // The three version checks are bound to the Android class, so its overrides of updateApp and
    // moveToNewApp are the ones that run. The device checks unbind themselves when they run, so
    // their names may be free again before the removal.
    return {
        on<AssetsPreloadCmd>(Names::COMMAND_STARTUP_PRELOAD),
        on<DeposeAppCommand>(Names::COMMAND_DEPOSE),
        on<RunSubAppCmd>(Names::COMMAND_RUN_SUBAPP),
        on<ExitSubAppCmd>(Names::COMMAND_EXIT_SUBAPP),
        on<LoadUICmd>(Names::LOAD_UI),
        on<ClearResCmd>(Names::CLEAR_RES_GROUP),
        on<ClearResCmd>(Names::SHOW_RES_INFO),
        on<LoadResCmd>(Names::LOAD_RES),
        on<LoadResCmd>(Names::LOAD_RES_LIST),
        on<LoadSaveRemoteResCmd>(Names::LOAD_SAVE_REMOTE_RES_LIST),
        on<LoadSaveRemoteResCmd>(Names::SAVE_REMOTE_RES_LIST),
        on<LoadSaveRemoteResCmd>(Names::STOP_CURT_REMOTE_LOAD),
        on<SoundCmd>(Names::PLAY_SOUND),
        on<SoundCmd>(Names::STOP_SOUND),
        on<SoundCmd>(Names::PLAY_SND_EFFECT),
        on<SoundCmd>(Names::STOP_SND_EFFECT),
        on<SoundCmd>(Names::PLAY_SND_BG),
        on<SoundCmd>(Names::STOP_SND_BG),
        on<SoundCmd>(Names::STOP_SOUND),
        on<SoundCmd>(Names::STOP_GROUP_SOUND),
        on<CheckUserCmd>(Names::COMMAND_CHECK_USER),
        on<CheckUserCmd>(Names::COMMAND_CHECK_LAST_USER),
        on<CheckAndroidVersionCmd>(Names::CHECK_VERSION),
        on<CheckAndroidVersionCmd>(Names::CHECK_VERSION_FIRST),
        on<CheckAndroidVersionCmd>(Names::CHECK_VERSION_UPDATE),
        on<MdtSwitchCmd>(Names::PAGE_ENTER),
        on<MdtSwitchCmd>(Names::PAGE_BACK),
        on<MdtSwitchCmd>(Names::POPUP),
        on<MdtSwitchCmd>(Names::CLOSE_POPUP),
        on<MdtSwitchCmd>(Names::MDT_RESET),
        on<ParentConfirmCmd>(Names::SHOW_PARENT_CONFIRM),
        on<CheckSpaceAvailableCmd>(Names::COMMAND_CHECK_SPACE_AVAILABLE),
        on<CheckAndroidx86Cmd>(Names::COMMAND_CHECK_EVN_ANDX86),
        on<CheckAndroidScreenSizeCmd>(Names::COMMAND_CHECK_ANDROID_SCREEN_SIZE),
        on<CheckCDNCmd>(Names::COMMAND_CHECK_CDN_INFO),
        on<CheckQrCodeOperateCmd>(Names::CMD_CHECK_QRCODE_OPERATE),
    };
}

void MVCRegisteTableCmd::execute(const rt::Notification& notification) {
    static const rt::Logger logger("KidoraStage");
    if (notification.name == NotificationName::COMMAND_STARTUP) {
        logger.debug("Initialize modules");
        registerMinimalModules();
        // Has to follow the registration, since the table itself binds this notification to
        // AssetsPreloadCmd.
        sendNotification(NotificationName::COMMAND_STARTUP_PRELOAD);
    } else if (notification.name == NotificationName::COMMAND_DEPOSE) {
        logger.debug("Depose modules");
        removeMinimalModules();
        // Comes last, because the removal before it still works through the facade.
        KidoraFacade::depose();
    }
}

void MVCRegisteTableCmd::registerMinimalModules() {
    for (const ProxyClass& model : models())
        facade().registerProxy(model.make());
    // Mediators come before commands, so a notification bound in the table finds its proxies and
    // screens in place.
    for (const MdtClass& view : views())
        facade().registerMediator(view.make());
    for (const Binding& binding : controlllers())
        facade().registerCommand(binding.notification, binding.make);
}

/// Screens go before the proxies that they give things back to, and those that came last go first.
void MVCRegisteTableCmd::removeMinimalModules() {
    // With the commands gone first, no notification can start one of them on a shell that is half
    // taken down. This also unbinds COMMAND_DEPOSE while it is being carried out.
    for (const Binding& binding : controlllers())
        facade().removeCommand(binding.notification);
    // The reversed view takes over the temporary vector, so the entries stay valid throughout the
    // loop.
    for (const MdtClass& view : std::ranges::reverse_view(views()))
        facade().removeMediator(view.name);
    for (const ProxyClass& model : std::ranges::reverse_view(models()))
        facade().removeProxy(model.name);
}
