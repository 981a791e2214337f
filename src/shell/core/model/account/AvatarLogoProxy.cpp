/*
 * Picks a pupil's head from a shared texture atlas and fits it into a box. onRegister() fetches
 * the atlas, and fetchImage() wraps what fetchTexture() finds there. If the atlas could not be
 * had, _atlas stays null and every texture is null.
 */
#include "shell/core/model/account/AvatarLogoProxy.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/resources/LoadProxy.h"

void AvatarLogoProxy::onRegister() {
    static const rt::Logger log(NAME);
    try {
        const auto store = facade().proxy<LoadProxy>()->assetManager();
        _atlas = store->getTextureAtlas("panel", AssetsConstant::GROUP_COMMON);
    } catch (const rt::Error& error) {
        log.error("there are no heads: {0}", {error.message()});
    }
}

rt::Texture::Ptr AvatarLogoProxy::fetchTexture(int avatarType, bool isLargeSize) const {
    static const QStringList heads = {"guest", "umo", "rivi", "poku", "sedo", "wanu"};
    if (!_atlas) return nullptr;
    // Index 0, the guest, is also the fallback: type 3 in large gives "pokuL", type 9 gives
    // "guest".
    const bool isKnown = avatarType > 0 && avatarType < heads.size();
    return _atlas->getTexture(heads[isKnown ? avatarType : 0] + (isLargeSize ? "L" : ""));
}

rt::Image::Ptr AvatarLogoProxy::fetchImage(int avatarType, bool isLargeSize, double maxWidth,
                                           double maxHeight, bool allowStretching) const {
    const auto image = std::make_shared<rt::Image>(fetchTexture(avatarType, isLargeSize));
    if (maxWidth > 0 || maxHeight > 0) resize(*image, maxWidth, maxHeight, allowStretching);
    return image;
}

void AvatarLogoProxy::resize(rt::DisplayObject& object, double maxWidth, double maxHeight,
                             bool allowStretching) {
    object.setScale(1);
    const QSizeF natural(object.width(), object.height());
    if (natural.isEmpty()) return;
    object.setWidth(resizeRect(natural, {maxWidth, maxHeight}, allowStretching).width());
    // The width has set scaleX; the same scale for the height keeps the shape.
    object.setScaleY(object.scaleX());
}

QSizeF AvatarLogoProxy::resizeRect(QSizeF size, QSizeF bounds, bool allowStretching) {
    if (!allowStretching || size.isEmpty()) return size;
    // Starts at 1, so nothing is enlarged: 210 x 210 in a box of 105 x 0 gets 0.5 and becomes 105
    // x 105.
    double share = 1;
    if (bounds.width() > 0) share = std::min(share, bounds.width() / size.width());
    if (bounds.height() > 0) share = std::min(share, bounds.height() / size.height());
    return size * share;
}
