/*
 * Brings the app up and takes it down again. The constructor shows the logo, declares the pages,
 * fits stage and assets to the device and starts the root sprite, which later asks by event for
 * the logo to go. Two lifetimes separate the callbacks: _logoLife holds those of the launch logo,
 * _life those that last as long as the stage. Uncaught errors are sent to the log together with
 * the page they happened on.
 */
#include "app/KidoraStage.h"

#include "app/AppNativeInputAdapter.h"
#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/mobile/MobileNativeInfo.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/utils/LogColor.h"
#include "clientlib/utils/ResUtil.h"
#include "orvel/platform/library/LibraryAppWrapperView.h"
#include "plumo/ScreenAdaptation.h"
#include "praxo/allInOne/LearningsImporter.h"
#include "runtime/app/Application.h"
#include "runtime/app/Dialogs.h"
#include "runtime/base/ClassName.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Device.h"
#include "runtime/base/Error.h"
#include "runtime/base/Heap.h"
#include "runtime/base/Logger.h"
#include "shell/constant/AppConfig.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/courseList/CourseListMdt.h"
#include "shell/diagnosis/WebApiTestMdt.h"
#include "shell/errorBank/ErrorBankMdt.h"
#include "shell/exercise/ExerciseListMdt.h"
#include "shell/exercise/reward/ClassRewardMdt.h"
#include "shell/library/JumpToLibraryMdt.h"
#include "shell/library/LibraryMdt.h"
#include "shell/library/LibraryStageVideoMdt.h"
#include "shell/lobby/LobbyMdt.h"
#include "shell/register/CompleteAvatarMdt.h"
#include "shell/register/RegisterMdt.h"
#include "shell/scan/QRCodeScanMdt.h"
#include "shell/subapp/SubAppMdt.h"
#include "shell/utils/Logging.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"
#include "shell/video/view/VideoListExMdt.h"

namespace {

const rt::Logger logger("KidoraStage");

constexpr int softwareFps = 30;
/// Pixels up to which the small pictures are sharp.
constexpr int widestSmallScreen = 1536;
constexpr qint64 repeatedErrorTime = 5000;  // ms

/// The pages that others enter by name.
void declarePages() {
    // Runs before the root starts, so that every page here can already be entered by name. The two
    // sub-apps are declared with their main class and a function that creates them.
    MdtClass::declare<LobbyMdt>();
    MdtClass::declare<RegisterMdt>();
    MdtClass::declare<CompleteAvatarMdt>();
    MdtClass::declare<ClassRewardMdt>();
    MdtClass::declare<CourseListMdt>();
    MdtClass::declare<QRCodeScanMdt>();
    MdtClass::declare<ErrorBankMdt>();
    MdtClass::declare<WebApiTestMdt>();
    MdtClass::declare<VideoListExMdt>();
    MdtClass::declare<LibraryMdt>();
    MdtClass::declare<JumpToLibraryMdt>();
    MdtClass::declare<LibraryStageVideoMdt>();
    SubAppMdt::declare(praxo::LearningsImporter::MAIN_CLASS, praxo::LearningsImporter::create);
    MdtClass::declare<ExerciseListMdt>();
    SubAppMdt::declare(orvel::LibraryAppWrapperView::MAIN_CLASS,
                       orvel::LibraryAppWrapperView::create);
}

// Errors from outside the runtime, such as those of the standard library, carry no number and give
// 0.
int idOf(const std::exception& error) {
    const auto* known = dynamic_cast<const rt::Error*>(&error);
    return known ? known->id() : 0;
}

}  // namespace

KidoraStage::KidoraStage(rt::Screen& screen) : _screen(screen), _console(screen) {
    ProfileUtil::profileBegin("launch");
    rt::returnLargeBlocksAtOnce();
    // Comes early so that the logo is in place during the rest of the setup. It also puts the
    // native layer on the stage, which the facade receives below.
    showLogo();
    loggingSetupLevel("debug");
    UMAnalyticsRunner::initUMAnalytics(AppConfig::UMMENG_KEY(),
                                       EnvUtil::isAndroid() ? AppConfig::PRODUCT_CHANNEL : "");
    declarePages();
    KidoraFacade::getInstance().setShellSprite(_nativeLayer);
    if (EnvUtil::isDevice()) LogColor::setEnabled(false);
    adaptToScreen();
    adaptToGpu();
    rt::setUncaughtErrorHandler(
        _life.bind([this](const std::exception& error) { reportUncaught(error); }));
    listenToApplication();
    MobileNativeInfo::systemIdleModeKeepWake();
    screen.touchObserver = std::make_shared<AppNativeInputAdapter>();

    screen.stage()->addChild(_root);
    // Subscribed before start(), so that a request sent during the start is not missed.
    _root->on(EventConstant::REMOVE_APP_LAUNCH_LOGO, _logoLife, [this] { fadeLogoOut(); });
    _root->start();
}

KidoraStage::~KidoraStage() {
    // The lifetimes end first, so that no callback reaches this object while it is being taken
    // apart. The error handler is cleared as well, and the facade is reset before the sprites
    // leave the screen.
    _logoLife.end();
    _life.end();
    rt::setUncaughtErrorHandler(nullptr);
    KidoraFacade::reset();
    UMAnalyticsRunner::reset();
    _screen.touchObserver.reset();
    _root->removeFromParent(true);
    _nativeLayer->removeFromParent(true);
}

void KidoraStage::showLogo() {
    _screen.nativeStage()->addChild(_nativeLayer);
    // Sized in device pixels, as it lies on the native stage and not on the one that gets the
    // design size.
    _logo = std::make_shared<LogoPage>(_screen.pixels());
    _nativeLayer->addChild(_logo);
    // Repeats for as long as the logo waits; fadeLogoOut ends it by restarting the lifetime.
    rt::clock().every(PATIENCE, _logoLife, [this] { offerExit(); });
}

void KidoraStage::adaptToScreen() {
    const QSize device = _screen.pixels();
    plumo::PadFixHeightScreenAdaption adaptation;
    adaptation.adaptScreenion(device.width(), device.height());
    const int designWidth = adaptation.designWidth();
    const int designHeight = adaptation.designHeight();
    // The stage and UIHelper must get the same design size, since layouts count in its units and
    // not in device pixels.
    _screen.setStageSize(designWidth, designHeight);
    shellui::UIHelper::screenWidth = designWidth;
    shellui::UIHelper::screenHeight = designHeight;

    ResUtil::setTextureBaseUrlPattern(AssetsConstant::TEXTURES_URL_BASE_PATTERN);
    ResUtil::setFontBaseUrlPattern(AssetsConstant::FONTS_URL_BASE_PATTERN);
    ResUtil::setSkeletonBaseUrlPattern(AssetsConstant::SKELETON_ZIP_URL_BASE_PATTERN);
    ResUtil::setSoundBaseUrlPattern(AssetsConstant::SOUND_URL_BASE_PATTERN);
    // A width of 1536 still takes the pictures of scale 1, 1537 already those of scale 2.
    ResUtil::setScaleFactor(device.width() <= widestSmallScreen ? 1 : 2);
    ResUtil::useATFTexture = AppConfig::ATF_ENABLED;

    logger.info("launch dorvi-{0}", {AppConfig::APP_NAME});
    logger.info("OS:{0}, ARCH:{1}, Device:{2}",
                {EnvUtil::osFullName(), EnvUtil::cpuArch(), EnvUtil::deviceModel()});
    logger.debug("device dimension({0},{1})", {device.width(), device.height()});
    logger.debug("viewPort({0},{1},{2},{3})", {0, 0, device.width(), device.height()});
    logger.debug("asset scale {0}, content scale {1}, stage {2} x {3}",
                 {ResUtil::scaleFactor(), _screen.contentScaleFactor(), designWidth, designHeight});
}

void KidoraStage::adaptToGpu() {
    // Without a GPU object the name is empty, which does not count as software and so gets the
    // full frame rate.
    const QString driver = _screen.gpu() ? _screen.gpu()->driver() : "";
    logger.info("GPU driver info: {0}", {driver});
    const bool isSoftware = driver.toLower().contains("software");
    _screen.setFrameRate(isSoftware ? softwareFps : AppConfig::FPS);
    // Its textures lie in the app's own memory, where nobody takes them away: no need of a copy.
    if (isSoftware) rt::device().restoresGpuContexts = false;
}

void KidoraStage::listenToApplication() {
    rt::Application& app = rt::application();
    // Drawing pauses while the app is in the background and resumes when it returns.
    app.on(rt::Application::ACTIVATE, _life, [this] { _screen.setRendering(true); });
    app.on(rt::Application::DEACTIVATE, _life, [this] { _screen.setRendering(false); });
}

void KidoraStage::reportUncaught(const std::exception& error) {
    const KidoraFacade& facade = KidoraFacade::getInstance();
    const auto log = facade.proxy<LogStashProxy>();
    // Errors that come before the log proxy is registered are not reported.
    if (!log) return;
    const QString id = QString::number(idOf(error));
    QString text = "Uncaught Error ID: " + id + " ,Stack: " + rt::classNameOf(typeid(error)) +
                   ": " + QString::fromUtf8(error.what());
    const qint64 now = rt::clock().runTime();
    // Compared before the page names are added, so the same error on another page is a repeat too.
    // Repeats do not renew the time: an error that comes every second is logged at 0, 5 and 10
    // seconds. Only the last error is remembered, so two that alternate are both logged each time.
    const bool isRepeated = text == _lastError && now - _lastErrorTime < repeatedErrorTime;
    if (isRepeated) return;
    _lastError = text;
    _lastErrorTime = now;

    // Stays null when there is no page proxy yet; the error is logged all the same.
    rt::Value info = nullptr;
    if (const auto pages = facade.proxy<MdtSwitchProxy>()) {
        text += "\ncurrent page: " + pages->getCurtMdtName() +
                "\nlast page: " + pages->getLastMdtName();
        info = pages->getCurtMdtInfo();
    }
    log->logError(
        "uncaught_error",
        rt::Value::object({{"error_code", id}, {"error_message", text}, {"error_Info", info}}));
}

void KidoraStage::fadeLogoOut() {
    // Ends the exit question and the subscription that led here, so a second request cannot start
    // another fade. The new lifetime then carries the frame handler.
    _logoLife.restart();
    const qint64 start = rt::clock().runTime();
    // What lies below shows through from now on.
    _logo->setTouchable(false);
    _screen.nativeStage()->on(rt::events::ENTER_FRAME, _logoLife, [this, start] {
        const qint64 elapsed = rt::clock().runTime() - start;
        if (elapsed > FADE_TIMER) return removeLogo();
        // Computed from the clock and not per frame, so the fade takes equally long at 30 frames a
        // second. After a quarter of the time the logo stands at 0.75.
        _logo->setAlpha(double(FADE_TIMER - elapsed) / FADE_TIMER);
    });
}

void KidoraStage::removeLogo() {
    // Stops the frame handler, which would otherwise go on to use a logo that is gone.
    _logoLife.end();
    KidoraFacade::getInstance().sendNotification(NotificationName::LOGO_FADE_IN_COMPLETE);
    // Clears the member before the sprite is taken off, so _logo never points to a removed page.
    std::exchange(_logo, nullptr)->removeFromParent(true);
}

/// Something holds the start up. An alert that is open already tells more.
void KidoraStage::offerExit() {
    // Nothing is lost by skipping a turn: the timer asks again after the next PATIENCE.
    if (!rt::application().isActive() || rt::dialogs::isAlertOpen()) return;
    rt::dialogs::showAlert("提示", "启动时间过长，是否继续等待？", {"退出", "继续等待"},
                           [](int button) {
                               // Buttons count from 0 in the order given, so 0 is the one that
                               // quits. Any other choice just waits on, and the question returns
                               // if the logo is still there.
                               if (button == 0) rt::application().exit();
                           });
}
