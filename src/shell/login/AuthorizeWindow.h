#pragma once

#include "clientlib/shellui/SUComponentFactory.h"
#include "shell/login/AuthorizeRequest.h"
#include "shell/utils/StageWebViewDelegate.h"

/// The page of QQ or Weibo over the login popup, below a title bar that closes it. It closes by
/// itself once the parent has agreed.
class AuthorizeWindow {
public:
    static constexpr int WEB_VIEW_W = 768;  // points
    static constexpr int WEB_VIEW_H = 480;

    /// The factory has the component "webViewUI".
    AuthorizeWindow(shellui::SUComponentFactory& factory,
                    std::function<void(const QString& code)> onCode);
    ~AuthorizeWindow();

    void showWebView(const AuthorizeRequest& request);
    void closeWebView();

private:
    void createWebViewUI();
    void onWebViewLocationChanging(rt::Event& event);

    shellui::SUComponentFactory& _factory;
    std::function<void(const QString&)> _onCode;
    QPoint _corner;       // of the web view, in pixels
    int _lostHeight = 0;  // on a low screen, in points
    std::unique_ptr<StageWebViewDelegate> _stageWebViewDelegate;
    rt::DisplayObject::Ptr _webViewUI;
    std::optional<AuthorizeRequest> _request;  // while it is open
    rt::Lifetime _life;
};
