#pragma once

#include "runtime/facade/Facade.h"

/// Stand-ins for the parts of the shell that are not built yet: they have their names and do
/// nothing that a pupil could miss before the rest of their area exists. A class that is built goes
/// from here, and whoever used it includes its own header.
namespace coming {

template <class T>
struct Screen : rt::Mediator {
    Screen() : Mediator(T::NAME) {}
};

struct UserPanelMdt : Screen<UserPanelMdt> {
    static inline const QString NAME = "UserPanelMdt";
    static inline const QString uiCfgUrl = "ui_cfg/user_panel_cfg.xml";
};
struct FeedBackMdt : Screen<FeedBackMdt> {
    static inline const QString NAME = "FeedBackMdt";
};
struct UserQRCodeMdt : Screen<UserQRCodeMdt> {
    static inline const QString NAME = "user_qr_code_mdt";
    void onActive() {}
    void onDeactive() {}
};

struct Idle : rt::Command {
    void execute(const rt::Notification&) override {}
};

struct CheckQrCodeOperateCmd : Idle {};

}  // namespace coming
