/*
 * Places a native web view over the stage, puts a frame from the UI around it, and hands the code
 * of a successful authorization to a callback. The constructor fixes the corner in pixels, and
 * createWebViewUI converts it to the units of the UI. An open window is one that holds a request:
 * showWebView stores it, each change of location is checked against it, and closeWebView takes it
 * away.
 */
#include "shell/login/AuthorizeWindow.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Logger.h"
#include "shell/core/KidoraFacade.h"

using shellui::UIHelper;

namespace {

const rt::Logger logger("LoginMdt");

constexpr int lowScreen = 768;  // pixels
// Above and below the web view, in points.
constexpr int titleBarHeight = 64;
constexpr int footHeight = 30;

}  // namespace

AuthorizeWindow::AuthorizeWindow(shellui::SUComponentFactory& factory,
                                 std::function<void(const QString&)> onCode)
    : _factory(factory), _onCode(std::move(onCode)) {
    const rt::Screen& screen = rt::Screen::current();
    const QSize pixels = screen.pixels();
    const int scale = ResUtil::scaleFactor();
    const int room = pixels.height() / scale;
    // At scale 1 a screen 540 pixels high leaves 540 - 64 - 30 = 446 points, so the view loses 34
    // and starts at 64, right below the title bar. At scale 2 a screen 1536 high has room for the
    // full 480, and y is (768 - 480) / 2 = 144.
    const int height = std::min(WEB_VIEW_H, room - titleBarHeight - footHeight);
    const int x = (pixels.width() / scale - WEB_VIEW_W) / 2;
    const int y = pixels.height() < lowScreen ? titleBarHeight
                                              : std::max(titleBarHeight, (room - height) / 2);
    _corner = QPoint(x, y) * scale;
    _lostHeight = WEB_VIEW_H - height;
    _stageWebViewDelegate = std::make_unique<StageWebViewDelegate>(
        screen.nativeStage().get(), _corner.x(), _corner.y(), WEB_VIEW_W * scale, height * scale);
    _stageWebViewDelegate->onLocationChanging = [this](rt::Event& event) {
        onWebViewLocationChanging(event);
    };
}

AuthorizeWindow::~AuthorizeWindow() {
    if (_webViewUI) _webViewUI->removeFromParent(true);
}

void AuthorizeWindow::createWebViewUI() {
    const auto frame = _factory.createComponetByName<shellui::SUContainer>("webViewUI");
    const QSize pixels = rt::Screen::current().pixels();
    const double unitsAcross = UIHelper::screenWidth / pixels.width();
    const double unitsDown = UIHelper::screenHeight / pixels.height();
    // Pixels per point times UI units per pixel, so the frame, laid out in points, matches the
    // native view.
    frame->setScaleX(ResUtil::scaleFactor() * unitsAcross);
    frame->setScaleY(ResUtil::scaleFactor() * unitsDown);
    frame->setPosition(_corner.x() * unitsAcross, _corner.y() * unitsDown - frame->height());
    const auto foot = frame->getItem("foot");
    foot->setY(foot->y() - _lostHeight);
    frame->getItem("btnClose")->on(rt::events::TRIGGERED, _life, [this] { closeWebView(); });
    _webViewUI = frame;
}

void AuthorizeWindow::showWebView(const AuthorizeRequest& request) {
    if (!_webViewUI) createWebViewUI();
    _request = request;
    KidoraFacade::rootView()->addChild(_webViewUI);
    _stageWebViewDelegate->open();
    _stageWebViewDelegate->loadUrl(request.url());
}

void AuthorizeWindow::closeWebView() {
    // Makes a call without an open window harmless. showWebView creates the frame before it stores
    // a request, so past this line _webViewUI is set.
    if (!std::exchange(_request, {})) return;
    _webViewUI->removeFromParent();
    _stageWebViewDelegate->close();
}

void AuthorizeWindow::onWebViewLocationChanging(rt::Event& event) {
    const QString location = event.data.text();
    if (EnvUtil::isIOS() && _request->isWeiboRegistration(location)) {
        logger.debug("prevent weibo register for ios !!");
        return event.preventDefault();
    }
    const auto answer = _request->returnAt(location);
    if (!answer) return;
    event.preventDefault();
    if (!answer->isOurs) return logger.error("refused the answer to another authorize request");
    closeWebView();
    // The local copy outlives _onCode if the callback destroys this object, so no member may be
    // used after the call.
    const auto onCode = _onCode;  // may end this window
    onCode(answer->code);
}
