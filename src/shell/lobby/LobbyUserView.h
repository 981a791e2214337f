#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"
#include "runtime/text/TextField.h"
#include "shell/core/model/account/User.h"

/// The head and the name of the current user, or a picture that stands for nobody. Grey until the
/// user is signed in.
class LobbyUserView : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<LobbyUserView>;

    /// Takes the place and the parts of the layout's container.
    explicit LobbyUserView(const shellui::SUContainer::Ptr& skin);

    /// Null: nobody.
    void updateView(const User::Ptr& user, const rt::Texture::Ptr& avatarTexture = nullptr);

    /// The whole frame is one target.
    rt::DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override {
        return DisplayObject::hitTest(point, forTouch);
    }

private:
    void showPicture(const rt::DisplayObject::Ptr& picture);

    rt::Sprite::Ptr _holder = std::make_shared<rt::Sprite>();
    rt::DisplayObject::Ptr _defaultPicture;
    rt::TextField::Ptr _name;
};
