/*
 * Shows and hides the loading bar and the waiting spinner as notifications ask for them. The bar
 * moves by reported progress, by timed steps of its own, or by both, and they share one value that
 * only grows while the bar is up. A close fills the bar, leaves it for a moment and then runs the
 * caller's callback. The views are made on first use and kept until the mediator is removed.
 */
#include "shell/core/view/LoadingViewMdt.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/view/PopUpViewConfig.h"

using shellui::UIHelper;

namespace {

constexpr int closingTime = 200;  // ms, for the pupil to see the full bar
constexpr double spinnerPeriod = 3;

const rt::Logger& log() {
    static const rt::Logger logger("LoadingViewMdt");
    return logger;
}

/// The step of the bar for a share from 0 to 1.
int stepFor(double ratio) {
    // The integer division rounds down to a multiple of 20: 0.59 gives 40, and only a full 1 gives
    // 100.
    return int(ratio * 100) / 20 * 20;
}

PopUpViewConfig::Ptr popUpOf(const rt::DisplayObject::Ptr& window) {
    auto config = std::make_shared<PopUpViewConfig>();
    config->window = window;
    config->sortKey = NotificationName::PRIORITY_HIGH;
    config->modalColor = 0xFFFFFF;
    config->needTween = false;
    return config;
}

/// The view, made when it is first needed. Without its pictures there is none, and the app goes on.
template <class View, class Maker>
bool ensure(std::shared_ptr<View>& view, Maker make) {
    try {
        // A failed attempt leaves the pointer null, so the next request tries again.
        if (!view) view = make();
    } catch (const rt::Error& error) {
        log().error(error.message());
    }
    return view != nullptr;
}

}  // namespace

QStringList LoadingViewMdt::listNotificationInterests() const {
    return {NotificationName::SHOW_LOADING,  NotificationName::UPDATE_LOADING,
            NotificationName::CLOSE_LAODING, NotificationName::SHOW_WAITING,
            NotificationName::CLOSE_WAITING, NotificationName::REMOVE_COMMONPOPS};
}

// The last branch serves REMOVE_COMMONPOPS. A new entry in the list of interests needs a branch of
// its own, or it would close everything.
void LoadingViewMdt::handleNotification(const rt::Notification& notification) {
    const QString& name = notification.name;
    const rt::Value& body = notification.body;
    if (name == NotificationName::SHOW_LOADING)
        showLoading(body.isNone() || body.toFlag());
    else if (name == NotificationName::UPDATE_LOADING)
        updateLoading(body.toNumber());
    else if (name == NotificationName::CLOSE_LAODING)
        closeLoading(body.at(0), body.at(1));
    else if (name == NotificationName::SHOW_WAITING)
        showWaiting();
    else if (name == NotificationName::CLOSE_WAITING)
        closeWaiting();
    else
        closeAtOnce();
}

void LoadingViewMdt::onRemove() {
    // Comes before the views are released: it cancels the timer, whose action uses the bar, and
    // takes both views off the pop-up layer.
    closeAtOnce();
    if (_progressBar) std::exchange(_progressBar, nullptr)->dispose();
    if (_waitingView) std::exchange(_waitingView, nullptr)->destroy();
}

void LoadingViewMdt::closeAtOnce() {
    finishLoading();
    closeWaiting();
}

void LoadingViewMdt::showLoading(bool isTimed) {
    if (!enable) return;
    // Somebody else begins to load: the bar starts anew.
    if (_isClosing) finishLoading();
    // If the bar cannot be made, _hasShow stays false, and closeLoading() then runs its callback
    // at once instead of waiting for a bar.
    if (_hasShow || !ensure(_progressBar, [this] { return createProgressBar(); })) return;
    _hasShow = true;
    _curtPercent = 0;
    _progressBar->setRatio(0);
    const PopUpViewConfig::Ptr popUp = popUpOf(_progressBar);
    popUp->modalAlpha = 0.3;
    sendNotification(NotificationName::ADD_POPUP, popUp);
    if (!isTimed) return;
    _curtFakePercent = 1;
    scheduleStep();
}

void LoadingViewMdt::scheduleStep() {
    // Each wait is 1.15 times the one before: 20 ms, 23 ms, 26 ms and so on. With 0.1 added per
    // step, ten steps take roughly 0.4 s. The chain ends by itself when the value reaches 1.
    _timer = rt::clock().after(qint64(FAKE_TIMER_DELAY * _curtFakePercent), _life, [this] {
        _curtFakePercent *= 1.15;
        updateLoading(_curtPercent + 0.1);
        if (_curtPercent < 1) scheduleStep();
    });
}

void LoadingViewMdt::updateLoading(double ratio) {
    // Reports that come late or fall behind the timed steps are dropped, so the bar does not run
    // backwards.
    if (!_hasShow || ratio < _curtPercent) return;
    _curtPercent = std::min(ratio, 1.0);
    _progressBar->setRatio(stepFor(_curtPercent));
}

void LoadingViewMdt::closeLoading(const rt::Value& callback, const rt::Value& arguments) {
    const auto tell = [=] { callback.call(arguments.items()); };
    // With no bar, or with one that is already closing, the caller is told now; the callback of
    // the close under way keeps its place in _onClosed.
    if (!_hasShow || _isClosing) return tell();
    _isClosing = true;
    _onClosed = tell;
    // The timed steps and the closing delay share _timer, so the steps must stop before the delay
    // is set.
    rt::clock().cancel(_timer);
    const bool isFull = _curtPercent == 1;
    if (isFull) return finishLoading();
    updateLoading(1);
    _timer = rt::clock().after(closingTime, _life, [this] { finishLoading(); });
}

void LoadingViewMdt::finishLoading() {
    if (!_hasShow) return;
    rt::clock().cancel(_timer);
    sendNotification(NotificationName::REMOVE_POPUP, _progressBar);
    // The state is reset before the callback runs, because the callback may show the bar again.
    // The exchange makes sure that it runs once, also when closeAtOnce() cuts the delay short.
    _hasShow = _isClosing = false;
    if (const auto tell = std::exchange(_onClosed, nullptr)) tell();
}

void LoadingViewMdt::showWaiting() {
    if (!enable || isWaiting()) return;
    if (!ensure(_waitingView, [this] { return createWaitingView(); })) return;
    const PopUpViewConfig::Ptr popUp = popUpOf(_waitingView);
    // createWaitingView() has already put the spinner in the middle of the screen.
    popUp->modal = popUp->isCenter = false;
    popUp->modalAlpha = 0;
    sendNotification(NotificationName::ADD_POPUP, popUp);
    // Playing is what isWaiting() goes by, so this also marks the spinner as shown.
    _waitingView->play();
}

void LoadingViewMdt::closeWaiting() {
    if (!isWaiting()) return;
    _waitingView->stop();
    sendNotification(NotificationName::REMOVE_POPUP, _waitingView);
}

// The larger of the two scales makes the picture cover the screen. For a screen of 1024 by 768 and
// a picture of 1280 by 720 they are 0.8 and 1.067; with 1.067 the width becomes 1365 and the sides
// reach beyond the screen.
ProgressBar::Ptr LoadingViewMdt::createProgressBar() const {
    const rt::Image::Ptr backdrop = createImage("exercise", "exercise", "background_mdt");
    // As the background layer shows it, so that nothing moves when the bar comes and goes.
    backdrop->setScale(std::max(UIHelper::screenWidth / backdrop->width(),
                                UIHelper::screenHeight / backdrop->height()));
    const auto figures = facade().proxy<LoadProxy>()->assetManager()->getLoadedMovie(
        "loading", AssetsConstant::GROUP_COMMON);
    const auto movie = shellui::SUSkeletonMovie::createSkeletonMovie(figures.get());
    if (!movie) throw rt::Error("no figure for the loading bar");
    movie->clearFadeInTime();
    return std::make_shared<ProgressBar>(movie, backdrop);
}

WaitingView::Ptr LoadingViewMdt::createWaitingView() const {
    const auto view = std::make_shared<WaitingView>(
        createImage("panel", "waiting", AssetsConstant::GROUP_COMMON), spinnerPeriod);
    view->setPosition(UIHelper::screenWidth / 2, UIHelper::screenHeight / 2);
    return view;
}

rt::Image::Ptr LoadingViewMdt::createImage(const QString& atlas, const QString& texture,
                                           const QString& group) const {
    const auto& store = facade().proxy<LoadProxy>()->assetManager();
    const rt::TextureAtlas::Ptr pictures = store->getTextureAtlas(atlas, group);
    const rt::Texture::Ptr picture = pictures ? pictures->getTexture(texture) : nullptr;
    // A missing atlas and a missing texture end here alike; ensure() catches the error and logs
    // it.
    if (!picture) throw rt::Error("no picture \"" + texture + "\" in " + atlas);
    return std::make_shared<rt::Image>(picture);
}
