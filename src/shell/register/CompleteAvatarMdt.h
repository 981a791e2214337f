#pragma once

#include "shell/constant/ScreenName.h"
#include "shell/core/view/UIBaseMdt.h"
#include "shell/lists/Waiting.h"
#include "shell/register/AvatarRow.h"
#include "shell/register/NicknameField.h"

/// The popup in which a pupil whose account has no character chooses and names one. Her login waits
/// for that, so the popup has no way out; it goes when the login has expired or somebody else signs
/// in instead.
class CompleteAvatarMdt : public UIBaseMdt {
public:
    static inline const QString NAME = ScreenName::COMPLETE_AVATAR;
    static inline const QString uiCfgUrl = "ui_cfg/complete_avatar_cfg.xml";

    CompleteAvatarMdt();
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override;

protected:
    void initViewComponent() override;
    void disposeViewsAndData() override;

private:
    void listenToFocus();
    void moveTo(double y);
    void checkButtonEnable();
    void confirm();
    void initAvatar(const QString& name);
    void avatarSet(const rt::Value& answer);
    void failed(const KidoraErrorEvent::Ptr& failure);

    std::unique_ptr<AvatarRow> _avatars;
    std::unique_ptr<NicknameField> _nickname;
    Waiting _waiting;
    bool _isTouched = false;
    std::optional<double> _nextY;  // once the finger has gone
};
