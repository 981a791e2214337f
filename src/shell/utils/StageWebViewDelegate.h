#pragma once

#include "runtime/web/WebView.h"

#include <functional>

/// A web page above the app, with a toolbar if wanted. Its events are handed on while it is open.
class StageWebViewDelegate {
public:
    using Handler = std::function<void(rt::Event&)>;

    /// The stage is the native one, and the rest are pixels. Throws Error without a stage.
    explicit StageWebViewDelegate(rt::Stage* stage, int x = 0, int y = 0, int width = 640,
                                  int height = 480);
    ~StageWebViewDelegate() { dispose(); }

    // The events of rt::WebView.
    Handler onError;
    Handler onLocationChanging;
    Handler onLocationChange;
    std::function<void()> onComplete;
    Handler onFocusIn;
    Handler onFocusOut;

    /// Holds from the next open() on.
    void setStageViewProperties(int x, int y, int width, int height);
    void setToolbarUI(const rt::DisplayObject::Ptr& toolbar);

    /// With an empty page. Throws Error after dispose().
    void open();
    void close();
    // Both are ignored until the web view exists.
    void loadUrl(const QString& url);
    void loadString(const QString& text, const QString& mimeType = "text/html");

    /// Made when it is first wanted.
    const rt::WebView::Ptr& stageWebView();
    void dispose();

private:
    void requireStage() const;
    void subscribe();

    rt::Stage* _stage;
    QRect _viewPort;
    rt::WebView::Ptr _webView;
    rt::DisplayObject::Ptr _toolbar;
    rt::Lifetime _open;
};
