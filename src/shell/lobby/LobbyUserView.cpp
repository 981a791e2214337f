/*
 * Shows a user's head and name inside a skin taken over from the layout, with one picture at a
 * time in a holder that is emptied before each change.
 */
#include "shell/lobby/LobbyUserView.h"

#include "clientlib/shellui/Controls.h"

namespace {

constexpr double slotWidth = 130;
constexpr double slotBottom = 115;

rt::Image::Ptr headOf(const User& user, const rt::Texture::Ptr& texture) {
    const auto head = std::make_shared<rt::Image>(texture);
    // Centred in the slot and standing on its bottom line: a head of 100 by 90 is put at 15, 25.
    head->setPosition((slotWidth - head->width()) / 2, slotBottom - head->height());
    if (!user.logged) head->setFilter(shellui::greyFilter());
    return head;
}

}  // namespace

LobbyUserView::LobbyUserView(const shellui::SUContainer::Ptr& skin)
    : _defaultPicture(skin->getItem("default")), _name(skin->getItem<rt::TextField>("txtName")) {
    setPosition(skin->x(), skin->y());
    // The view has taken over the skin's position, which would otherwise count twice.
    skin->setPosition(0, 0);
    _holder->setTouchable(false);
    skin->addChild(_holder);
    addChild(skin);
    showPicture(_defaultPicture);
}

void LobbyUserView::updateView(const User::Ptr& user, const rt::Texture::Ptr& avatarTexture) {
    // A user with neither passport id nor name gets the default picture.
    const bool hasHead = user && !(user->passportId.isEmpty() && user->ename.isEmpty());
    showPicture(hasHead ? headOf(*user, avatarTexture) : _defaultPicture);
    if (!user) _name->setText("");
    if (hasHead) _name->setText(user->ename.isEmpty() ? user->getAvatarName() : user->ename);
}

void LobbyUserView::showPicture(const rt::DisplayObject::Ptr& picture) {
    _holder->removeChildren();
    _holder->addChild(picture);
}
