#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "runtime/facade/Facade.h"

#include <map>
#include <set>

/// The picture or colour behind the pages. It covers the screen and is cut where the shapes differ.
class BackgroundMdt : public rt::Mediator {
public:
    static inline const QString NAME = "background_mdt";
    /// Of the pictures in the asset store.
    static inline const QString GROUP = "background_mdt";

    BackgroundMdt() : Mediator(NAME) {}
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override;
    void onRemove() override;

private:
    struct Request {
        QString name;
        rt::Value callback;
        bool showLoading;
    };
    void setBackground(const rt::Value& body);
    void load(const Request& request);
    void finish(const Request& request);
    rt::Texture::Ptr textureOf(const QString& name);
    void show(const QString& name, const rt::Texture::Ptr& texture);
    void hide();
    void clean(const QString& name);

    rt::Sprite::Ptr _layer;
    rt::Image::Ptr _image;
    QString _current;
    /// The last one asked for. A picture that took longer to load does not replace it.
    QString _wanted;
    /// Pictures that stay in the store when they are cleaned.
    std::set<QString> _kept;
    std::map<QString, rt::Texture::Ptr> _colors;
};
