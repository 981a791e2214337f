#pragma once

#include "runtime/controls/Button.h"
#include "shell/login/ChildItem.h"
#include "shell/utils/ButtonBehaviorDelegate.h"
#include "shell/utils/SimplePageUtil.h"

#include <array>

/// The child chooser: up to three pupils a page, one of whom can be chosen. It only keeps the
/// choice and what is needed to sign in; the login popup acts.
class SelectChildrenView : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<SelectChildrenView>;

    /// Asks for the heads of the visible tiles; its data is the list of all three ChildItems.
    static inline const QString EVT_NEED_UPDATE_AVATAR_TEXTURE = "evt_need_update_avatar_texture";
    static constexpr int ITEM_NUM = 3;

    /// How the pupils were found: by phone number and password, or by a code from QQ or Weibo.
    struct LoginData {
        QString phoneNum = {};
        QString pwd = {};
        bool isZel = false;  // by a parent's account
        QString code = {};
        QString from = {};  // "qq" or "weibo"
    };

    void onCreateComplete() override;

    /// Begins at the first page, with nobody chosen.
    void refreshData(const LoginData& loginData, const std::vector<AvatarEntry>& avatars);
    const std::optional<AvatarEntry>& selectedUser() const { return _selectedUser; }
    const LoginData& loginData() const { return _loginData; }

    rt::DisplayObject::Ptr btnClose() const { return getItem("btnClose"); }
    rt::DisplayObject::Ptr btnPre() const { return getItem("btnPre"); }
    rt::DisplayObject::Ptr btnNext() const { return getItem("btnNext"); }
    rt::DisplayObject::Ptr btnLogin() const { return getItem("btnLogin"); }
    rt::DisplayObject::Ptr txtMsg() const { return getItem("txtMsg"); }

private:
    void btnPreClickHandler();
    void btnNextClickHandler();
    void select(const ChildItem& tile);
    void setPosition(size_t count);
    void refreshList();

    std::array<ChildItem::Ptr, ITEM_NUM> _tiles;
    SimplePageUtil<AvatarEntry> _pages{ITEM_NUM};
    std::optional<AvatarEntry> _selectedUser;
    LoginData _loginData;
    ButtonBehaviorDelegate _buttons;
};
