/*
 * Puts a web view, and a toolbar if there is one, on the stage and passes the web view's events to
 * the owner's handlers. The web view is made on first use, survives close() and is shown again by
 * the next open(). Subscriptions last from open() to close(), bound to one lifetime that is
 * restarted at both ends.
 */
#include "shell/utils/StageWebViewDelegate.h"

#include "runtime/base/Error.h"

using rt::WebView;

StageWebViewDelegate::StageWebViewDelegate(rt::Stage* stage, int x, int y, int width, int height)
    : _stage(stage), _viewPort(x, y, width, height) {
    requireStage();
}

void StageWebViewDelegate::requireStage() const {
    if (!_stage) throw rt::Error("stage is null !!");
}

void StageWebViewDelegate::setStageViewProperties(int x, int y, int width, int height) {
    // Just remembered here; the web view takes it over at the next open().
    _viewPort.setRect(x, y, width, height);
}

void StageWebViewDelegate::setToolbarUI(const rt::DisplayObject::Ptr& toolbar) {
    if (_toolbar && _toolbar != toolbar) _toolbar->removeFromParent();
    _toolbar = toolbar;
    // A toolbar set while the web view is showing appears at once; otherwise open() adds it.
    if (_toolbar && _webView && _webView->stage()) _stage->addChild(_toolbar);
}

const WebView::Ptr& StageWebViewDelegate::stageWebView() {
    if (!_webView) _webView = std::make_shared<WebView>();
    return _webView;
}

void StageWebViewDelegate::open() {
    requireStage();
    stageWebView()->loadString("");
    _webView->setViewPort(_viewPort);
    _stage->addChild(_webView);
    if (_toolbar) {
        _toolbar->setVisible(true);
        // Added after the web view, so that it lies in front.
        _stage->addChild(_toolbar);
    }
    subscribe();
}

void StageWebViewDelegate::subscribe() {
    // Ends the subscriptions of an earlier open(), so that opening twice does not report an event
    // twice.
    _open.restart();
    const auto handOn = [this](const QString& type, const Handler& handler) {
        _webView->on(type, _open, [&handler](rt::Event& event) {
            // The handler is looked up at the time of the event, so one set after open() works
            // too. The copy keeps it alive if it replaces itself or calls dispose().
            if (const Handler call = handler) call(event);
        });
    };
    handOn(WebView::ERROR, onError);
    handOn(WebView::LOCATION_CHANGING, onLocationChanging);
    handOn(WebView::LOCATION_CHANGE, onLocationChange);
    handOn(WebView::FOCUS_IN, onFocusIn);
    handOn(WebView::FOCUS_OUT, onFocusOut);
    _webView->on(WebView::COMPLETE, _open, [this] {
        if (const auto call = onComplete) call();
    });
}

void StageWebViewDelegate::close() {
    // First, so that stopping and emptying the page is not reported to the owner.
    _open.restart();
    stageWebView()->stop();
    _webView->loadString("");
    _webView->removeFromParent();
    if (!_toolbar || !_toolbar->parent()) return;
    _toolbar->setVisible(false);
    _toolbar->removeFromParent();
}

void StageWebViewDelegate::loadUrl(const QString& url) {
    // Ignored until there is a web view, which open() or stageWebView() makes.
    if (_webView) _webView->loadUrl(url);
}

void StageWebViewDelegate::loadString(const QString& text, const QString& mimeType) {
    if (_webView) _webView->loadString(text, mimeType);
}

void StageWebViewDelegate::dispose() {
    onError = onLocationChanging = onLocationChange = onFocusIn = onFocusOut = nullptr;
    onComplete = nullptr;
    // Checked here because close() would otherwise create a web view just to stop it.
    if (_webView) {
        close();
        std::exchange(_webView, nullptr)->dispose();
    }
    setToolbarUI(nullptr);
    // From here on open() throws.
    _stage = nullptr;
}
