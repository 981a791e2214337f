#pragma once

#include "runtime/controls/List.h"
#include "runtime/display/Image.h"
#include "runtime/text/TextField.h"

#include <QDate>

class User;

/// A card of the user switcher: head, name, account number and the day of the last use. Its data is
/// a User.
class BasicItemRenderer : public rt::ItemRenderer {
public:
    using IconFunction = std::function<rt::Texture::Ptr(const User&)>;

    BasicItemRenderer(const rt::Texture::Ptr& background, IconFunction iconFunction, QDate today);

protected:
    void update() override;
    void layout() override;

private:
    rt::TextField::Ptr addLine(const QString& name, double y, double height, double size);
    QString dayOf(const QDateTime& time) const;
    void showHead(const rt::Texture::Ptr& head);

    IconFunction _iconFunction;
    QDate _today;
    rt::Image::Ptr _background;
    rt::Image::Ptr _head;
    rt::TextField::Ptr _nickname;
    rt::TextField::Ptr _passportId;
    rt::TextField::Ptr _usedAt;
};
