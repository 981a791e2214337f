/*
 * Shows a text as a QR code in a pop-up, tinted by avatar type, with the avatar's head in the
 * middle. parsePayload() has to fill in type and text before initViewComponent() draws the code,
 * sets the head and lays the parts out. A tap asks for the pop-up to be closed by notification,
 * unless the app has only just come back to the front.
 */
#include "shell/userPanel/UserQRCodeMdt.h"

#include "clientlib/qrcode/QRCodeUtil.h"
#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Clock.h"
#include "runtime/display/MovieClip.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"

namespace {

constexpr int codePixels = 200;
constexpr double messageGap = 40;
constexpr qint64 wakingTime = 200;  // ms

void centre(rt::DisplayObject& view, const rt::DisplayObject& on) {
    view.setPosition(on.x() + (on.width() - view.width()) / 2,
                     on.y() + (on.height() - view.height()) / 2);
}

}  // namespace

quint32 UserQRCodeMdt::getColorByType(int avatarType) {
    static const QList<quint32> colors{COLOR_UMO, COLOR_RIVI, COLOR_POKU, COLOR_SEDO};
    // Types 1 to 4 pick from the list by type - 1; 0, 5 and whatever else lies outside it get
    // COLOR_WANU.
    return colors.value(avatarType - 1, COLOR_WANU);
}

int UserQRCodeMdt::getBgMcFrameByType(int avatarType) {
    // Frames count from 0: type 5 shows frame 4, and a type outside 1 to 5 shows frame 0.
    return avatarType >= 1 && avatarType <= 5 ? avatarType - 1 : 0;
}

UserQRCodeMdt::UserQRCodeMdt()
    : UIBaseMdt(NAME,
                {.isPopup = true,
                 .closesWithUser = true,
                 .isPermanentLifecycle = false,
                 .fullScreenLoading = false},
                UI_CFG_URL, COMPONENT_NAME, NAME) {
    _popUpViewCfg = std::make_shared<PopUpViewConfig>();
    _popUpViewCfg->modalAlpha = 0.5;
    _popUpViewCfg->needTween = false;
}

void UserQRCodeMdt::parsePayload() {
    _avatarType = _payload.at(0).toInt();
    _text = _payload.at(1).text();
    // A blank text, or the literal word "null", is replaced, so there is something to encode.
    if (_text.trimmed().isEmpty() || _text == "null") _text = DEFAULT_QRCODE;
}

void UserQRCodeMdt::initViewComponent() {
    _view->getItem<rt::MovieClip>("bgMc")->setCurrentFrame(getBgMcFrameByType(_avatarType));
    showCode();
    showHead();
    // Comes after showHead(), because centring the head needs its final size.
    place();
    _taps.add(_view->getItem("touchArea"), [this] {
        if (!_takesTap) return;
        sendNotification(NotificationName::CLOSE_POPUP,
                         MdtSwitchContext::buildInstance(MdtClass::of<UserQRCodeMdt>()));
    });
}

void UserQRCodeMdt::showCode() {
    _code = QRCodeUtil::createQRCodeTexture(_text, {.width = codePixels,
                                                    .height = codePixels,
                                                    .codeColor = getColorByType(_avatarType),
                                                    .fillColor = COLOR_FILL,
                                                    .errorCorrectionLevel = QRCodeUtil::Level::Q});
    if (_code) _view->getItem<rt::Image>("qrCodeImg")->setTexture(_code);
}

void UserQRCodeMdt::showHead() {
    const rt::Texture::Ptr head = facade().proxy<AvatarLogoProxy>()->fetchTexture(_avatarType);
    if (!head) return;
    const auto icon = _view->getItem<rt::Image>("fgIcon");
    // Fits the head into the box that the layout gives the icon, without distortion: a head of 300
    // x 150 in a box of 100 x 100 becomes 100 x 50. The box is read here, before the icon's size
    // is overwritten.
    const QSizeF size = QSizeF(head->width(), head->height())
                            .scaled(icon->width(), icon->height(), Qt::KeepAspectRatio);
    icon->setTexture(head);
    icon->setWidth(size.width());
    icon->setHeight(size.height());
}

void UserQRCodeMdt::place() {
    const auto part = [this](const char* name) -> rt::DisplayObject& {
        return *_view->getItem(name);
    };
    shellui::UIHelper::scaleToFitScreen(part("touchArea"));
    // The order matters: the background is centred on the scaled touch area, and the other parts
    // then on the background.
    centre(part("bgMc"), part("touchArea"));
    for (const char* name : {"qrCodeImg", "bgIcon", "fgIcon", "imgMsg"})
        centre(part(name), part("bgMc"));
    // Replaces the y from centring and keeps the x: a background at y 100 that is 400 high puts
    // the message at 540.
    part("imgMsg").setY(part("bgMc").y() + part("bgMc").height() + messageGap);
}

void UserQRCodeMdt::disposeViewsAndData() {
    _taps.clear();
    UIBaseMdt::disposeViewsAndData();
    // The code's texture is made by this class, so it is disposed here, after the base class has
    // had its turn with the views. Clearing the field keeps a second call from disposing it twice.
    if (_code) std::exchange(_code, nullptr)->dispose();
}

void UserQRCodeMdt::onDeactive() {
    // Drops a wait still running from the last return, which would otherwise let taps through too
    // early.
    _wakingUp.restart();
    _takesTap = false;
}

void UserQRCodeMdt::onActive() {
    // A tap 50 ms after the return is ignored, one after 250 ms closes the pop-up.
    rt::clock().after(wakingTime, _wakingUp, [this] { _takesTap = true; });
}
