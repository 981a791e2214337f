#pragma once

#include "runtime/controls/List.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/view/UIBaseMdt.h"

/// The page of the pupils who have used this tablet. With one tap another of them takes it over.
class UserListMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::USER_LIST;
    static inline const QString uiCfgUrl = "ui_cfg/user_list_cfg.xml";

    UserListMdt();
    void enterCallback() override;
    rt::Texture::Ptr getItemBG() const { return getTexture("userList", "itemBG"); }

protected:
    void initViewComponent() override;

private:
    std::shared_ptr<rt::List> makeList() const;
    void choose(const rt::List& list);
    void addUser();
};
