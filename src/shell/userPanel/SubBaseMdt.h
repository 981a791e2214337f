#pragma once

#include "shell/core/model/account/User.h"
#include "shell/core/view/UIBaseMdt.h"

/// A tab of a pop-up. It is shown, hidden and closed by notifications whose body is a list with
/// its name.
class SubBaseMdt : public rt::Mediator, public IUIMdt {
public:
    SubBaseMdt(UIBaseMdt& parent, const UIMdtConfig& config, const QString& name,
               shellui::SUContainer::Ptr view);

    void onRegister() override { initPanel(); }
    void onRemove() override { disposeViewsAndData(); }
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;

    const UIMdtConfig& config() const override { return _cfg; }
    void setPayload(const rt::Value& payload) override { _payload = payload; }
    void enterCallback() override {}
    void exitCallback() override {}
    void resetCallback() override {}

    const shellui::SUContainer::Ptr& viewObject() const { return _view; }
    void enableView() { _view->setTouchable(true); }
    void disableView() { _view->setTouchable(false); }

protected:
    /// Once: find the controls and listen to them.
    virtual void initPanel() {}
    /// Before each showing.
    virtual void updatePanel() {}

    /// The action follows the click sound.
    void onClick(const rt::DisplayObject::Ptr& button, const std::function<void()>& action);
    void playClickSound();
    void closeMeAndParent();
    void popUp(const MdtClass& screen, const rt::Value& payload = {});
    /// Null when there is none.
    User::Ptr currentUser() const;
    /// The large head, to the left of "vline".
    void showAvatar(int avatarType);
    const rt::Logger& logger() const { return _logger; }

    shellui::SUContainer::Ptr _view;
    ListenerManager _listenerMgr;
    /// Ends when the tab is hidden or closed.
    rt::Lifetime _shown;

private:
    void show();
    void hide();
    void onClose();
    void disposeViewsAndData();

    UIBaseMdt& _parent;
    UIMdtConfig _cfg;
    rt::Value _payload;
    rt::Logger _logger;
};
