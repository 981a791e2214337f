#pragma once

#include "runtime/display/Image.h"
#include "runtime/facade/Facade.h"

#include <QSizeF>

/// The heads of the characters that stand for pupils. Types 1 to 5 are umo, rivi, poku, sedo and
/// wanu, any other is the guest.
class AvatarLogoProxy : public rt::Proxy {
public:
    static inline const QString NAME = "AvatarLogoProxy";
    static constexpr int N_SIZE = 105;
    static constexpr int L_SIZE = 210;

    AvatarLogoProxy() : Proxy(NAME) {}
    /// The heads are in the store by now; without them the pupil has no face, and all else works.
    void onRegister() override;

    /// Null when there is none.
    rt::Texture::Ptr fetchTexture(int avatarType, bool isLargeSize = false) const;
    rt::Image::Ptr fetchImage(int avatarType, bool isLargeSize = false, double maxWidth = 0,
                              double maxHeight = 0, bool allowStretching = false) const;

    /// Gives the object its natural size and, with allowStretching, shrinks it into the box. It
    /// keeps its shape; a side of 0 sets no limit.
    static void resize(rt::DisplayObject& object, double maxWidth, double maxHeight,
                       bool allowStretching = false);
    static QSizeF resizeRect(QSizeF size, QSizeF bounds, bool allowStretching = false);

private:
    rt::TextureAtlas::Ptr _atlas;
};
