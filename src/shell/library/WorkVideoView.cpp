/*
 * Stacks a black backdrop, the buttons and a message in one container on the shell sprite, and
 * switches which of them are seen. Taps on the backdrop toggle the buttons, which fade by
 * themselves when shown for a while. Opening the code puts its view into the same container, so
 * whether that view has a parent is the record of the code being open, and both the message and
 * the taps consult it.
 */
#include "shell/library/WorkVideoView.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/display/LastTap.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Steps.h"
#include "shell/constant/EmbedFontConfig.h"
#include "shell/core/KidoraFacade.h"

namespace {

constexpr qint64 controlsTime = 4000;  // ms
constexpr double fadeSeconds = 0.5;

constexpr double messageSize = 30;
constexpr double messageHeight = 60;
constexpr double messageLift = 20;  // pixels

rt::TextField::Ptr makeMessage() {
    const rt::Screen& screen = rt::Screen::current();
    const double scale = screen.contentScaleFactor();
    const auto message =
        std::make_shared<rt::TextField>(shellui::UIHelper::screenWidth, messageHeight, "",
                                        EmbedFontConfig::font_StHeiti, messageSize, 0xFFFFFF);
    message->setScale(scale);
    // The lift is not scaled: at a screen height of 1000 and a scale of 2 the message starts at
    // (1000 - 120) / 2 - 20 = 420.
    message->setY((screen.pixels().height() - messageHeight * scale) / 2 - messageLift);
    message->setTouchable(false);
    return message;
}

}  // namespace

WorkVideoView::WorkVideoView(ControlsMovie::Ptr controls, const QString& shareCode)
    : _controls(std::move(controls)),
      _container(std::make_shared<rt::Sprite>()),
      _message(makeMessage()),
      _share(std::make_shared<Stage2dQrCodeView>()) {
    const QSize screen = rt::Screen::current().pixels();
    _backdrop = std::make_shared<rt::Quad>(screen.width(), screen.height(), 0x000000);
    _taps.add(_backdrop, [this] { tapBackdrop(); });
    _share->initUI(shareCode);
    _share->on(Stage2dQrCodeView::EVENT_CLOSE_QRCODE, _life, [this] { closeShare(); });
    _controls->part("shareMsg")->setVisible(false);
    hidenController();

    _container->setName("workVideo");
    _container->addChild(_backdrop);
    _container->addChild(_controls->view());
    _container->addChild(_message);
    KidoraFacade::getInstance().shellSprite()->addChild(_container);
}

WorkVideoView::~WorkVideoView() {
    _hiding.end();
    // The code's view is in the container only while it is open, so removing the container would
    // not always reach it.
    _share->destroy();
    _controls.reset();
    _container->removeFromParent(true);
}

void WorkVideoView::setTextMsg(const QString& text) {
    _message->setText(text);
    _message->setVisible(!text.isEmpty() && !_share->parent());
    _backdrop->setAlpha(text.isEmpty() ? 0 : 1);
}

void WorkVideoView::showPlaying(bool isPlaying) {
    _controls->part("btnLibPlay")->setVisible(!isPlaying);
    _controls->part("btnLibPause")->setVisible(isPlaying);
}

void WorkVideoView::showController(Stay stay) {
    // Ends a countdown or fade still under way, which would otherwise hide the buttons too early.
    // The alpha is reset next because that fade may have stopped part way.
    _hiding.restart();
    _controls->view()->setAlpha(1);
    _controls->view()->setVisible(true);
    if (stay == Stay::ForGood) return;
    rt::Steps(_hiding)
        .wait(controlsTime)
        .tween(_controls->view(), fadeSeconds, {{"alpha", 0}})
        .then([this] { hidenController(); })
        .run();
}

void WorkVideoView::hidenController() {
    _hiding.restart();
    _controls->view()->setVisible(false);
}

void WorkVideoView::tapBackdrop() {
    rt::LastTap::current().changeMeaning();
    if (_share->parent()) return;
    // During a fade, say at alpha 0.4, a tap brings the buttons back instead of hiding them.
    const bool isFullyShown = _controls->view()->visible() && _controls->view()->alpha() == 1;
    isFullyShown ? hidenController() : showController(Stay::ForAWhile);
}

void WorkVideoView::showShare() {
    _controls->view()->setTouchable(false);
    showController(Stay::ForGood);
    // Index 1 is just above the backdrop and below the buttons.
    _container->addChildAt(_share, 1);
    _controls->part("shareMsg")->setVisible(true);
    // A message would lie across the code.
    _message->setVisible(false);
}

// The buttons stay up without a countdown, since showShare() showed them for good. onShareClosed
// must be set by now, as it is called unchecked.
void WorkVideoView::closeShare() {
    _share->removeFromParent();
    _controls->part("shareMsg")->setVisible(false);
    _controls->view()->setTouchable(true);
    _message->setVisible(!_message->text().isEmpty());
    onShareClosed();
}
