/*
 * Draws a card of fixed size: a background centred across it, a head standing on the lower edge of
 * that background, and three lines of text. The constructor builds the parts once, and update
 * fills them from the User in the data, so one card can serve different users.
 */
#include "shell/login/BasicItemRenderer.h"

#include "clientlib/shellui/UIHelper.h"
#include "shell/constant/EmbedFontConfig.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/core/model/account/User.h"

namespace {

constexpr QSizeF cardSize(150, 210);
constexpr quint32 textColor = 0x333333;
constexpr double headShare = 0.8;  // of the background's width

}  // namespace

BasicItemRenderer::BasicItemRenderer(const rt::Texture::Ptr& background, IconFunction iconFunction,
                                     QDate today)
    : _iconFunction(std::move(iconFunction)),
      _today(today),
      _background(std::make_shared<rt::Image>(background)),
      _head(std::make_shared<rt::Image>(nullptr)) {
    setName("userCard");
    _background->setX((cardSize.width() - _background->width()) / 2);
    addChild(_background);
    addChild(_head);
    _nickname = addLine("nickname", 130, 34, 18);
    _nickname->setAutoScale(true);
    _passportId = addLine("passportId", 164, 28, 17);
    _usedAt = addLine("usedAt", 190, 25, 16);
}

rt::TextField::Ptr BasicItemRenderer::addLine(const QString& name, double y, double height,
                                              double size) {
    const auto line = shellui::UIHelper::generateText(
        cardSize.width(), height, "", EmbedFontConfig::font_StHeiti, size, textColor, false, 0, y);
    line->setName(name);
    addChild(line);
    return line;
}

void BasicItemRenderer::layout() {
    setMeasuredSize(cardSize.width(), cardSize.height());
}

void BasicItemRenderer::update() {
    const auto user = data().as<User>();
    if (!user) return _nickname->setText("");
    _nickname->setText(user->getAvatarName());
    _passportId->setText(user->passportId);
    _usedAt->setText(dayOf(user->usedAt));
    // A missing icon function and one that returns null end the same way, with the head hidden.
    showHead(_iconFunction ? _iconFunction(*user) : nullptr);
}

QString BasicItemRenderer::dayOf(const QDateTime& time) const {
    // Calendar days in local time are compared, not spans of 24 hours: one minute before midnight
    // already counts as yesterday a minute later. Older days are written as yyyy-MM-dd.
    const QDate day = time.toLocalTime().date();
    if (day == _today) return "今天";
    if (day == _today.addDays(-1)) return "昨天";
    return day.toString(Qt::ISODate);
}

void BasicItemRenderer::showHead(const rt::Texture::Ptr& head) {
    _head->setVisible(bool(head));
    if (!head) return;
    const double largest = headShare * _background->width();
    _head->setTexture(head);
    // The image may still have the size of the previous head, so it takes the new texture's own
    // size before it is fitted. For a background 140 wide the room is 0.8 * 140 = 112 each way.
    _head->readjustSize();
    AvatarLogoProxy::resize(*_head, largest, largest, true);
    // Uses the size after fitting: a head 100 wide starts at (150 - 100) / 2 = 25.
    _head->setPosition((cardSize.width() - _head->width()) / 2,
                       _background->height() - _head->height());
}
