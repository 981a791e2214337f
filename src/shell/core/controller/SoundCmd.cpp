/*
 * Translates sound notifications into calls on SoundProxy. PLAY_SOUND, STOP_SOUND and
 * STOP_GROUP_SOUND reach the proxy directly, while those for effects and background music are sent
 * again as PLAY_SOUND or STOP_SOUND with the name and group filled in. The settings for effects
 * and music are asked only when starting, so a sound can be stopped whatever they say.
 */
#include "shell/core/controller/SoundCmd.h"

#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/resources/SoundProxy.h"

namespace {

using Names = NotificationName;
const QString& effects = AssetsConstant::SND_GROUP_EFFECT;

/// The body is [name, group, callback, startTime, loops].
void play(SoundProxy& sounds, const rt::Value& body) {
    SoundProxy::Callback callback;
    // Without a function at index 2 the callback stays empty, as for effects, whose body has just
    // two entries.
    if (body.at(2).isFunction()) callback = [tell = body.at(2)] { tell.call(); };
    sounds.loadAndPlaySound(body.at(0).text(), body.at(1).text(SoundProxy::GROUP_DEFAULT), callback,
                            body.at(3).toNumber(), body.at(4).toInt());
}

}  // namespace

void SoundCmd::execute(const rt::Notification& notification) {
    const auto sounds = facade().proxy<SoundProxy>();
    const QString& name = notification.name;
    const rt::Value& body = notification.body;
    if (name == Names::PLAY_SOUND)
        play(*sounds, body);
    else if (name == Names::STOP_SOUND)
        sounds->stopsSound(body.at(0).text(), body.at(1).text(SoundProxy::GROUP_DEFAULT));
    else if (name == Names::PLAY_SND_EFFECT && sounds->appEffectSoundOn())
        sendNotification(Names::PLAY_SOUND, rt::Value::list({body.at(0), effects}));
    else if (name == Names::STOP_SND_EFFECT)
        sendNotification(Names::STOP_SOUND, rt::Value::list({body.at(0), effects}));
    else if (name == Names::PLAY_SND_BG)
        playMusic(*sounds);
    else if (name == Names::STOP_SND_BG)
        sendNotification(Names::STOP_SOUND,
                         rt::Value::list({AssetsConstant::SND_HOME, AssetsConstant::SND_GROUP_BG}));
    else if (name == Names::STOP_GROUP_SOUND)
        sounds->stopSoundsByGroup(body.at(0).text(SoundProxy::GROUP_DEFAULT));
}

// Does nothing while the music plays, so repeated requests do not start it twice.
void SoundCmd::playMusic(const SoundProxy& sounds) const {
    const auto state = sounds.getBgState();
    const bool isPlaying = state && state->isPlaying;
    if (isPlaying || !sounds.appBgSoundOn()) return;
    // It begins again at its end.
    const auto repeat = [&app = facade()] { app.sendNotification(Names::PLAY_SND_BG); };
    // Repeating by PLAY_SND_BG rather than by a loop count brings each round through the check
    // above, so music switched off meanwhile does not begin again.
    sendNotification(Names::PLAY_SOUND,
                     rt::Value::list({AssetsConstant::SND_HOME, AssetsConstant::SND_GROUP_BG,
                                      rt::Value::callback(repeat)}));
}
