/*
 * Drives sounds with a clock that is moved by hand, so ends, pauses and repeats fall on exact
 * milliseconds. The first tests use one SoundObject and collect the times of its end events. The
 * others go through SoundManager, which finds sounds by name and group, takes missing ones from an
 * asset store, holds callbacks until an end, and pauses, scales or stops what it manages.
 */
#include "clientlib/sound/SoundEvent.h"
#include "clientlib/sound/SoundManager.h"
#include "testing/Testing.h"

#include <QtEndian>

using namespace rt;
using testing::ElementsAre;

namespace {

/// Silence of so many milliseconds.
Sound::Ptr silence(int length) {
    QByteArray file = QByteArray::fromHex(
        "524946460000000057415645666d74201000000001000100e8030000d0070000020010006461746100000000");
    // Two bytes last one millisecond, so silence(1000) carries 2000 bytes.
    const int size = length * 2;
    // The header's last four bytes take the data size, little-endian whatever the machine; left at
    // 0 they would announce no data.
    qToLittleEndian(quint32(size), file.data() + file.size() - 4);
    return std::make_shared<Sound>(file + QByteArray(size, '\0'));
}

class SoundTest : public testing::Test {
protected:
    SoundObject::Ptr object() {
        const auto sound = std::make_shared<SoundObject>("a", "g", silence(1000));
        sound->on(SoundObject::SOUND_END, life, [this] { ends.push_back(clock.runTime()); });
        return sound;
    }
    std::function<void()> tell(const std::string& name) {
        return [=, this] { told.push_back(name); };
    }

    ManualClock clock;
    std::vector<qint64> ends;
    std::vector<std::string> told;
    std::shared_ptr<SoundManager> manager = std::make_shared<SoundManager>();
    // The last member is destroyed first, so listeners tied to it are gone before the vectors they
    // write to.
    Lifetime life;
};

}  // namespace

TEST_F(SoundTest, EndsOnceAfterItsLastPass) {
    const auto sound = object();
    sound->play();
    clock.advance(5000);
    // Three passes from 400 to 1000 take 3 * 600 ms and report one end, at 6800.
    sound->play(1, 400, 3);
    clock.advance(5000);
    EXPECT_THAT(ends, ElementsAre(1000, 5000 + 3 * 600));
    EXPECT_FALSE(sound->isPlaying());

    sound->setLoop(true);
    sound->play(1, 400);
    // The first pass takes 600 ms from 400; the loop then restarts at 0, unlike counted passes,
    // which go back to 400. A loop sends no end.
    clock.advance(600 + 250);
    EXPECT_EQ(sound->position(), 250) << "repeats begin at 0";
    clock.advance(60000);
    EXPECT_EQ(ends.size(), 2u);
}

TEST_F(SoundTest, GoesOnWhereItWasPaused) {
    const auto sound = object();
    sound->resume();
    EXPECT_FALSE(sound->isPlaying());
    sound->play(1, 0, 2);
    clock.advance(300);
    sound->pause();
    // The second pause must not overwrite the remembered 300, since position() already answers 0.
    sound->pause();
    EXPECT_EQ(sound->position(), 0);
    clock.advance(5000);
    sound->resume();
    EXPECT_EQ(sound->position(), 300);
    clock.advance(5000);
    // After resuming at 5300 come the remaining 700 and a second full pass, so the end is at 7000.
    EXPECT_THAT(ends, ElementsAre(5300 + 700 + 1000));
    sound->play();
    sound->pause();
    sound->stop();
    sound->resume();
    EXPECT_FALSE(sound->isPlaying());
}

TEST_F(SoundTest, AMutedSoundStaysMutedWhateverItsVolume) {
    const auto sound = object();
    sound->mute();
    sound->play(0.5);
    EXPECT_EQ(sound->channel()->volume(), 0);
    sound->setVolume(0.7);
    EXPECT_EQ(sound->channel()->volume(), 0);
    sound->unMute();
    EXPECT_EQ(sound->channel()->volume(), 0.7);
}

TEST_F(SoundTest, TheManagerTakesEachSoundFromItsStoreOnce) {
    std::vector<QString> errors;
    manager->on(SoundEvent::EVENT_GET_SOUND_ASSET_ERROR, life,
                [&](Event& event) { errors.push_back(event.data.text()); });
    EXPECT_FALSE(manager->playSound("a", "g"));
    EXPECT_TRUE(errors.empty());

    manager->assetsSource = std::make_shared<VantuAssetManager>(1);
    manager->assetsSource->addAsset("a", silence(1000), {}, "g");
    EXPECT_FALSE(manager->checkSoundState("a", "g"));
    const auto sound = manager->playSound("a", "g");
    EXPECT_EQ(sound->volume(), 0.8);
    EXPECT_EQ(manager->checkSoundState("a", "g")->length, 1000);
    manager->assetsSource->removeGroup("g");
    // The store has let the group go, but the manager kept the object it made and returns the same
    // one.
    EXPECT_EQ(manager->playSound("a", "g", 0.5), sound);
    EXPECT_TRUE(sound->isPlaying());
    EXPECT_FALSE(manager->playSound("b", "g"));
    EXPECT_THAT(errors, ElementsAre(QString("Sound {b, group:g} was not found.")));
}

TEST_F(SoundTest, CallbacksWaitForTheNextEndUnlessTheManagerStops) {
    manager->addSound(silence(1000), "a", "g");
    manager->playSound("a", "g", 1, tell("first"));
    clock.advance(500);
    const auto sound = manager->playSound("a", "g", 1, tell("second"));
    // The second play restarted the sound at 500, so it is still running at 1400; without the
    // restart it would have told "first" at 1000.
    clock.advance(900);
    sound->stop();
    clock.advance(5000);
    EXPECT_THAT(told, ElementsAre());
    // The stop called nobody but kept both callbacks; they have been called, in order, by the next
    // two ends.
    sound->play();
    clock.advance(1000);
    sound->play();
    clock.advance(1000);
    EXPECT_THAT(told, ElementsAre("first", "second"));

    manager->playSound("a", "g", 1, tell("dropped"));
    manager->stopSoundGroup("g");
    manager->playSound("a", "g");
    clock.advance(1000);
    EXPECT_EQ(told.size(), 2u);
}

TEST_F(SoundTest, AReplacedSoundPlaysOnUntilAllAreStopped) {
    const auto first = manager->addSound(silence(1000), "a", "g");
    first->setLoop(true);
    first->play();
    // The name now leads to the second sound, but the manager must still reach the first to stop
    // it in destroy().
    const auto second = manager->addSound(silence(1000), "a", "g");
    EXPECT_EQ(manager->getSoundObject("a", "g"), second);
    clock.advance(5500);
    EXPECT_TRUE(first->isPlaying());
    manager->destroy();
    EXPECT_FALSE(first->isPlaying());
    second->play();
    EXPECT_FALSE(second->isPlaying());
}

TEST_F(SoundTest, OnlyWhatPlayedGoesOnAfterTheBackground) {
    const auto playing = manager->addSound(silence(1000), "playing", "g");
    const auto paused = manager->addSound(silence(1000), "paused", "g");
    playing->play();
    paused->play();
    paused->pause();
    manager->pausePlaying();
    EXPECT_FALSE(playing->isPlaying());
    manager->resumePlaying();
    EXPECT_TRUE(playing->isPlaying());
    EXPECT_FALSE(paused->isPlaying());
}

TEST_F(SoundTest, WhatIsStartedInTheBackgroundIsHeardOnReturn) {
    manager->addSound(silence(1000), "right", "g");
    int ends = 0;
    manager->pausePlaying();
    const auto sound = manager->playSound("right", "g", 1, [&] { ++ends; });
    // Time in the background does not count: the sound starts on return and ends a full second
    // later.
    clock.advance(5000);
    EXPECT_FALSE(sound->isPlaying());
    manager->resumePlaying();
    EXPECT_TRUE(sound->isPlaying());
    clock.advance(1000);
    EXPECT_EQ(ends, 1);
}

TEST_F(SoundTest, TheBaseVolumeScalesEverySound) {
    const auto sound = manager->addSound(silence(1000), "a", "g");
    manager->playSound("a", "g", 0.5);
    manager->setVolumeBase(0.4);
    EXPECT_DOUBLE_EQ(sound->channel()->volume(), 0.2);
    manager->setVolumeBase(-0.2);
    EXPECT_EQ(sound->channel()->volume(), 0);
    // The base is capped at 1. After a base of 0 the channel comes back at 1, not at the 0.5 it
    // was started with.
    manager->setVolumeBase(1.5);
    EXPECT_EQ(sound->channel()->volume(), 1);
    EXPECT_EQ(manager->volumeBase(), 1);
}
