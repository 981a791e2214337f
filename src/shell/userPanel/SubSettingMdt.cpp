/*
 * Builds three switches from containers of the layout and ties each to a setter. Every showing
 * reads the states anew, music and effects from SoundProxy and the warning from the current user,
 * and a change goes back to the same place.
 */
#include "shell/userPanel/SubSettingMdt.h"

#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/resources/SoundProxy.h"

void SubSettingMdt::initPanel() {
    _music = addSwitch("bgToggle", &SubSettingMdt::setMusic);
    _effects = addSwitch("effectToggle", &SubSettingMdt::setEffects);
    _wifiWarning = addSwitch("wifiWarnToggle", &SubSettingMdt::setWifiWarning);
}

SubSettingMdt::Switch SubSettingMdt::addSwitch(const QString& skins,
                                               void (SubSettingMdt::*onChange)(bool)) {
    const auto view =
        std::make_shared<ToggleSwitchView>(*_view->getItem<shellui::SUContainer>(skins));
    _view->addChild(view);
    // The listener holds a plain pointer, because a shared one would let the toggle's own listener
    // keep it alive.
    _listenerMgr.on(view->toggle, rt::events::CHANGE, [=, this, toggle = view->toggle.get()] {
        (this->*onChange)(toggle->isSelected());
    });
    return view->toggle;
}

void SubSettingMdt::updatePanel() {
    const auto sounds = facade().proxy<SoundProxy>();
    const User::Ptr user = currentUser();
    _effects->setSelected(sounds->appEffectSoundOn());
    _music->setSelected(sounds->appBgSoundOn());
    // The stored flag is the opposite of the switch: ignoreWifiWarn true shows it off. Without a
    // user it shows on.
    _wifiWarning->setSelected(!user || !user->ignoreWifiWarn);
}

void SubSettingMdt::setMusic(bool isOn) {
    facade().proxy<SoundProxy>()->setAppBgSoundOn(isOn);
    sendNotification(isOn ? NotificationName::PLAY_SND_BG : NotificationName::STOP_SND_BG);
}

void SubSettingMdt::setEffects(bool isOn) {
    facade().proxy<SoundProxy>()->setAppEffectSoundOn(isOn);
}

void SubSettingMdt::setWifiWarning(bool isOn) {
    const User::Ptr user = currentUser();
    // An unchanged value is not written to the database again, and without a user there is nowhere
    // to store it.
    if (!user || user->ignoreWifiWarn == !isOn) return;
    user->ignoreWifiWarn = !isOn;
    facade().proxy<DBProxy>()->updateUser(user, false);
}
