#include "shell/core/model/resources/SoundProxy.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Logger.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/resources/LoadProxy.h"

namespace {

const rt::Logger logger("SoundProxy");

}  // namespace

void SoundProxy::onRegister() {
    _sounds->assetsSource = facade().proxy<LoadProxy>()->assetManager();
}

void SoundProxy::onRemove() {
    _loading.clear();
    _sounds->destroy();
}

void SoundProxy::setAppBgSoundOn(bool isOn) {
    _isMusicOn = isOn;
    storeSwitch(&User::bgSound, isOn);
}

void SoundProxy::setAppEffectSoundOn(bool isOn) {
    _areEffectsOn = isOn;
    storeSwitch(&User::effectSound, isOn);
}

void SoundProxy::storeSwitch(bool User::*stored, bool isOn) const {
    const auto database = facade().proxy<DBProxy>();
    const User::Ptr user = database ? database->currentUser() : nullptr;
    if (!user || (*user).*stored == isOn) return;
    (*user).*stored = isOn;
    database->updateUser(user, false);
}

void SoundProxy::setSoundByUser(bool bgSound, bool effectSound) {
    _areEffectsOn = effectSound;
    if (std::exchange(_isMusicOn, bgSound) == bgSound) return;
    sendNotification(bgSound ? NotificationName::PLAY_SND_BG : NotificationName::STOP_SND_BG);
}

bool SoundProxy::playSound(const QString& refName, const QString& group, const Callback& callback,
                           double startTime, int loops) {
    const double volume = getGroupVolume(group);
    if (_sounds->playSound(refName, group, volume, callback, startTime, loops)) return true;
    logger.debug("sound:{0},group:{1},not play!!", {refName, group});
    return false;
}

void SoundProxy::loadAndPlaySound(const QString& refName, const QString& group,
                                  const Callback& callback, double startTime, int loops) {
    if (playSound(refName, group, callback, startTime, loops)) return;
    const auto asset =
        AssetFactory::buildAsset(ResUtil::getSoundUrl(refName), refName, AssetType::MP3, group);
    const auto playAgain = _loading[{group, refName}].bind([=, this] {
        if (!playSound(refName, group, callback, startTime, loops))
            logger.error("sound: {0} group: {1} not play!", {refName, group});
    });
    sendNotification(NotificationName::LOAD_RES,
                     rt::Value::list({asset, rt::Value::callback(playAgain)}));
}

void SoundProxy::stopsSound(const QString& refName, const QString& group) {
    _loading.erase({group, refName});
    _sounds->stopSound(refName, group);
}

void SoundProxy::stopSoundsByGroup(const QString& group) {
    std::erase_if(_loading, [&](const auto& item) { return item.first.first == group; });
    _sounds->stopSoundGroup(group);
}

void SoundProxy::stopAllSounds() {
    _loading.clear();
    _sounds->stopAll();
}

std::optional<SoundStateVo> SoundProxy::checkSoundState(const QString& refName,
                                                        const QString& group) const {
    return _sounds->checkSoundState(refName, group);
}

std::optional<SoundStateVo> SoundProxy::getBgState() const {
    return checkSoundState(AssetsConstant::SND_HOME, AssetsConstant::SND_GROUP_BG);
}

void SoundProxy::setSoundGroupVolume(double volume, const QString& group) {
    _volumes[group] = std::clamp(volume, SoundManager::VOLUME_MINI, SoundManager::VOLUME_MAX);
    _sounds->setGroupVolume(_volumes[group], group);
}

double SoundProxy::getGroupVolume(const QString& group) {
    return _volumes.try_emplace(group, SoundManager::DEFAULT_VOLUME).first->second;
}
