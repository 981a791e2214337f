/*
 * Shows one background at a time, a picture or a pure colour, on a layer that is handed over by
 * notification. A request for what is already shown only calls back; colours and stored pictures
 * go straight to finish(), others are loaded first. Since loads can end in a different order than
 * they were asked for, finish() compares the name with _wanted before it touches the screen, but
 * answers the request either way.
 */
#include "shell/core/view/BackgroundMdt.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Logger.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/resources/LoadProxy.h"

using shellui::UIHelper;

namespace {

const rt::Logger logger("BackgroundMdt");

bool isColor(const QString& name) {
    return BackgroundDef::PURE_COLOR_BG_LIST.contains(name);
}

rt::Texture::Ptr pixelOf(const QString& color) {
    // The number 0x80FF0000 gives the colour FF0000 with an alpha of 128/255, about 0.5. It is
    // read with 64 bits because such a value is too large for a signed 32-bit integer.
    const QColor argb = QColor::fromRgba(quint32(rt::Value(color).toInt64()));
    return rt::Texture::fromColor(1, 1, argb.rgb() & 0xFFFFFF, argb.alphaF());
}

}  // namespace

QStringList BackgroundMdt::listNotificationInterests() const {
    return {NotificationName::SET_BACKGROUND, NotificationName::CLEAN_BACKGROUND};
}

void BackgroundMdt::handleNotification(const rt::Notification& notification) {
    if (notification.name == NotificationName::CLEAN_BACKGROUND)
        clean(notification.body.text());
    else if (notification.body.isNone())
        logger.error("notification's body is null!!");
    else
        setBackground(notification.body);
}

void BackgroundMdt::onRegister() {
    _layer = std::make_shared<rt::Sprite>();
    sendNotification(NotificationName::NFT_SHOW_BG_LAYER, _layer);
}

void BackgroundMdt::onRemove() {
    _life.end();
    hide();
    sendNotification(NotificationName::NFT_HIDE_BG_LAYER);
}

/// The body is [name, callback, showLoading, keep].
void BackgroundMdt::setBackground(const rt::Value& body) {
    const Request request{body.at(0).text(), body.at(1), body.at(2).toFlag()};
    // Set even if the name is already shown: with A on screen and B loading, a new request for A
    // makes B unwanted, and A stays when B arrives.
    const QString& name = _wanted = request.name;
    // hide() empties _current, so a null name passes the next test and the callback runs without
    // any loading.
    if (name.isNull()) hide();
    if (name == _current) {
        request.callback.call();
        return;
    }
    // Names are never taken out again, so a later request without the flag does not undo this.
    if (body.at(3).toFlag() || isColor(name)) _kept.insert(name);
    const bool isStored = facade().proxy<LoadProxy>()->assetManager()->isAvailable(name, GROUP);
    if (isStored || isColor(name))
        finish(request);
    else
        load(request);
}

void BackgroundMdt::load(const Request& request) {
    if (request.showLoading) sendNotification(NotificationName::SHOW_LOADING);
    const auto asset =
        AssetFactory::buildAsset(ResUtil::getTextureUrl("bg/" + request.name), request.name,
                                 AssetType::ATF_TEXTURE_GROUP_PX, GROUP);
    facade().proxy<LoadProxy>()->loadRes(asset, _life.bind([this, request] { finish(request); }));
}

void BackgroundMdt::finish(const Request& request) {
    const rt::Texture::Ptr texture = textureOf(request.name);
    if (!texture) logger.error("bg:{0} not found!!", {request.name});
    const bool isWanted = request.name == _wanted;
    if (isWanted && texture) show(request.name, texture);
    // A wanted picture that cannot be found also clears the old one from the screen.
    if (isWanted && !texture) hide();
    if (request.showLoading)
        sendNotification(NotificationName::CLOSE_LAODING, rt::Value::list({request.callback}));
    else
        request.callback.call();
}

rt::Texture::Ptr BackgroundMdt::textureOf(const QString& name) {
    if (isColor(name)) {
        // A reference into the map, so a new pixel is stored for the next request of that colour.
        rt::Texture::Ptr& pixel = _colors[name];
        if (!pixel) pixel = pixelOf(name);
        return pixel;
    }
    const auto store = facade().proxy<LoadProxy>()->assetManager();
    if (!store->isAvailable(name, GROUP)) return nullptr;
    const auto atlas = store->getTextureAtlas(name, GROUP);
    return atlas ? atlas->getTexture(name) : nullptr;
}

void BackgroundMdt::show(const QString& name, const rt::Texture::Ptr& texture) {
    _current = name;
    if (!_image) {
        _image = std::make_shared<rt::Image>(texture);
        _image->setBlendMode("none");
        _layer->addChild(_image);
    }
    _image->setTexture(texture);
    // Repeated for each texture, as their sizes can differ.
    UIHelper::coverScreen(*_image);
}

void BackgroundMdt::hide() {
    // Without this, a later request for the same name would count as already shown.
    _current = {};
    if (_image) _image->removeFromParent(true);
    _image = nullptr;
}

void BackgroundMdt::clean(const QString& name) {
    if (name.isNull()) return;
    // Taken off the screen before its texture may leave the store.
    if (name == _current) hide();
    if (!_kept.contains(name))
        facade().proxy<LoadProxy>()->assetManager()->removeAsset(name, GROUP);
}
