/*
 * Drives SoundProxy by the notifications that are bound to SoundCmd, then asks it which sounds
 * play and how loud. Sounds have to load first, so LoadProxy and LoadResCmd share the facade, and
 * tests call finishLoading before they look at a state. Once the music is loaded, advancing the
 * clock moves it on.
 */
#include "clientlib/utils/ResUtil.h"
#include "shell/account/StorageTest.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/controller/LoadResCmd.h"
#include "shell/core/controller/SoundCmd.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/resources/SoundProxy.h"

namespace {

using Names = NotificationName;
const QString& effects = AssetsConstant::SND_GROUP_EFFECT;

class SoundProxyTest : public StorageTest {
protected:
    SoundProxyTest() {
        ResUtil::setSoundBaseUrlPattern(AssetsConstant::SOUND_URL_BASE_PATTERN);
        ResUtil::setScaleFactor(1);
        facade.registerProxy(std::make_shared<LoadProxy>());
        facade.registerProxy(sounds);
        facade.registerCommand<LoadResCmd>(Names::LOAD_RES);
        for (const QString& name :
             {Names::PLAY_SOUND, Names::STOP_SOUND, Names::PLAY_SND_EFFECT, Names::STOP_SND_EFFECT,
              Names::PLAY_SND_BG, Names::STOP_SND_BG, Names::STOP_GROUP_SOUND})
            facade.registerCommand<SoundCmd>(name);
    }
    void send(const QString& name, const rt::Value& body = {}) {
        facade.sendNotification(name, body);
    }
    void playEffect() {
        send(Names::PLAY_SND_EFFECT, rt::Value::list({AssetsConstant::SND_CLICK}));
    }
    bool isMusicPlaying() const {
        // There may be no state, for instance before the music was started; that counts as
        // silence.
        const auto state = sounds->getBgState();
        return state && state->isPlaying;
    }
    bool isEffectPlaying() const {
        const auto state = sounds->checkSoundState(AssetsConstant::SND_CLICK, effects);
        return state && state->isPlaying;
    }
    void finishLoading() {
        bool isDone = false;
        // The empty request takes its turn behind those already waiting, so its callback tells
        // that they are done.
        facade.proxy<LoadProxy>()->loadResList({}, [&] { isDone = true; });
        ASSERT_TRUE(testing_support::waitUntil([&] { return isDone; }));
    }

    rt::Facade facade;
    std::shared_ptr<SoundProxy> sounds = std::make_shared<SoundProxy>();
};

}  // namespace

TEST_F(SoundProxyTest, MusicBeginsAgainAtItsEndUntilItIsStopped) {
    send(Names::PLAY_SND_BG);
    finishLoading();
    ASSERT_TRUE(isMusicPlaying());
    const auto length = qint64(sounds->getBgState()->length);
    clock.advance(length / 2);
    // A second request while the music plays must not start it again: the position stays at half
    // the length.
    send(Names::PLAY_SND_BG);
    EXPECT_NEAR(sounds->getBgState()->position, length / 2, 1) << "it goes on";
    // Half a length was played already, so a full one more passes the end; music that still plays
    // has been repeated.
    clock.advance(length);
    EXPECT_TRUE(isMusicPlaying());
    send(Names::STOP_SND_BG);
    clock.advance(length);
    EXPECT_FALSE(isMusicPlaying());
}

TEST_F(SoundProxyTest, ASoundThatIsStoppedWhileItLoadsStaysSilent) {
    playEffect();
    send(Names::PLAY_SND_BG);
    // The stop comes before the music has loaded, so the finished load must not start it. The
    // effect, asked for in the same way, shows that loading itself worked.
    send(Names::STOP_SND_BG);
    finishLoading();
    EXPECT_TRUE(isEffectPlaying());
    EXPECT_FALSE(isMusicPlaying());

    // The capture has to be in place before the request, as the error is logged while the load
    // runs.
    testing_support::LogCapture log(rt::LogLevel::Error);
    send(Names::PLAY_SOUND, rt::Value::list({"nothing", "g"}));
    finishLoading();
    EXPECT_THAT(log.lines, testing::Contains("error: sound: nothing group: g not play!"));
}

TEST_F(SoundProxyTest, TheSwitchesFollowThePupil) {
    facade.registerProxy(config());
    const auto database = std::make_shared<DBProxy>(shippedMigrations());
    facade.registerProxy(database);
    const auto pupil = std::make_shared<User>();
    pupil->passportId = "1";
    pupil->effectSound = false;
    // Makes this pupil the current user, whose switched off effects then silence the click.
    database->exchangeUser(pupil);
    playEffect();
    finishLoading();
    EXPECT_FALSE(isEffectPlaying());

    sounds->setAppEffectSoundOn(true);
    sounds->setAppBgSoundOn(false);
    // The switches are also written to the pupil's record, so they are read back from the database
    // and not from the proxy.
    const auto stored = database->checkPassportIdExistence("1");
    ASSERT_TRUE(stored);
    EXPECT_TRUE(stored->effectSound);
    EXPECT_FALSE(stored->bgSound);
    playEffect();
    send(Names::PLAY_SND_BG);
    finishLoading();
    EXPECT_TRUE(isEffectPlaying());
    EXPECT_FALSE(isMusicPlaying());

    // The first switch is for the music. Turning it on starts the music that was asked for while
    // it was off, without a new request; turning it off stops it at once.
    sounds->setSoundByUser(true, true);
    finishLoading();
    EXPECT_TRUE(isMusicPlaying());
    sounds->setSoundByUser(false, true);
    EXPECT_FALSE(isMusicPlaying());
}

TEST_F(SoundProxyTest, GroupsHaveVolumesFrom0To1) {
    // A group whose volume was never set has 0.8. Values outside the range are cut to its ends:
    // 1.5 gives 1 and -0.2 gives 0.
    EXPECT_EQ(sounds->getGroupVolume("g"), 0.8);
    sounds->setSoundGroupVolume(1.5, "g");
    sounds->setSoundGroupVolume(-0.2, effects);
    EXPECT_EQ(sounds->getGroupVolume("g"), 1);
    // The volume was set before the sound was loaded and has to hold for it all the same.
    playEffect();
    finishLoading();
    EXPECT_EQ(sounds->checkSoundState(AssetsConstant::SND_CLICK, effects)->volume, 0);
}
