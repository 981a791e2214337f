#pragma once

#include "runtime/base/Clock.h"
#include "runtime/facade/Facade.h"
#include "shell/core/view/ProgressBar.h"
#include "shell/core/view/WaitingView.h"

/// What the pupil sees while something loads: the full-screen bar, or the small spinner that blocks
/// touches. Neither is counted: one close ends any number of requests.
class LoadingViewMdt : public rt::Mediator {
public:
    static inline const QString NAME = "mdt_loadingview";
    static inline const QString uiCfgUrl = "ui_cfg/loading_cfg.xml";
    static constexpr int FAKE_TIMER_DELAY = 20;  // ms

    LoadingViewMdt() : Mediator(NAME) {}
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRemove() override;

    /// While it is off, nothing new is shown.
    bool enable = true;

    void showWaiting();
    void closeWaiting();
    bool isWaiting() const { return _waitingView && _waitingView->isPlaying(); }

private:
    void showLoading(bool isTimed);
    void updateLoading(double ratio);
    void closeLoading(const rt::Value& callback, const rt::Value& arguments);
    void finishLoading();
    /// Bar and spinner, as when all pop-ups are taken away.
    void closeAtOnce();
    void scheduleStep();

    ProgressBar::Ptr createProgressBar() const;
    WaitingView::Ptr createWaitingView() const;
    rt::Image::Ptr createImage(const QString& atlas, const QString& texture,
                               const QString& group) const;

    ProgressBar::Ptr _progressBar;
    WaitingView::Ptr _waitingView;
    double _curtPercent = 0;      // 0 to 1
    double _curtFakePercent = 1;  // how much longer each step takes than the first
    rt::Clock::TimerId _timer = 0;
    bool _hasShow = false;
    bool _isClosing = false;
    std::function<void()> _onClosed;
};
