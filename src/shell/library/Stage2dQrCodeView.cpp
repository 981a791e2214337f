/*
 * Lays a share card over the screen, with a dark mask at the back, a white card and a QR code in
 * front. The first initUI builds it, and later calls only change the code and scale. A tap on the
 * mask just sends an event; taking the view away is left to its owner, through destroy.
 */
#include "shell/library/Stage2dQrCodeView.h"

#include "clientlib/qrcode/QRCodeUtil.h"
#include "clientlib/shellui/UIHelper.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Shape.h"

using shellui::UIHelper;

namespace {

constexpr int BG_W = 260, BG_H = 280;
constexpr int QRCODE_W = 200, QRCODE_H = 200;
constexpr double cardLift = 20;
constexpr double cardRadius = 24;
constexpr double maskAlpha = 0.3;

}  // namespace

void Stage2dQrCodeView::initUI(const QString& code) {
    if (!_code) build();
    _code->setTexture(QRCodeUtil::createQRCodeTexture(
        code,
        {.width = QRCODE_W, .height = QRCODE_H, .errorCorrectionLevel = QRCodeUtil::Level::H}));
    _code->setVisible(bool(_code->texture()));
    _code->readjustSize();
    // The fixed size comes after readjustSize so that it has the last word.
    _code->setWidth(QRCODE_W);
    _code->setHeight(QRCODE_H);
    setScale(rt::Screen::current().contentScaleFactor());
}

void Stage2dQrCodeView::build() {
    const double width = UIHelper::screenWidth, height = UIHelper::screenHeight;
    const auto mask = std::make_shared<rt::Quad>(width + 1, height, 0x000000);
    mask->setName("closeShare");
    mask->setAlpha(maskAlpha);
    _taps.add(mask, [this] { dispatchEventWith(EVENT_CLOSE_QRCODE); });
    addChild(mask);

    const auto card = std::make_shared<rt::Shape>();
    // The lift leaves the code 60 below the card's top edge, 20 above its bottom edge and 30 from
    // either side.
    card->drawRoundRect({(width - BG_W) / 2, (height - BG_H) / 2 - cardLift, BG_W, BG_H},
                        {cardRadius, cardRadius, cardRadius, cardRadius}, Qt::white);
    addChild(card);

    _code = std::make_shared<rt::Image>(nullptr);
    _code->setName("qrCode");
    _code->setPosition((width - QRCODE_W) / 2, (height - QRCODE_H) / 2);
    addChild(_code);
}

void Stage2dQrCodeView::destroy() {
    _taps.clear();
    // The texture was made by initUI for this view, so it is released here.
    if (_code && _code->texture()) _code->texture()->dispose();
    removeFromParent(true);
}
