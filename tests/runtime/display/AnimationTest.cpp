/*
 * Checks movie clips, the juggler and particle systems by moving time on by exact amounts and
 * comparing frames, counts, bounds and colours. Clips and the last particle test are advanced
 * directly; the long particle test hangs its system on the screen's juggler, so that the manual
 * clock drives it.
 */
#include "runtime/base/Error.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/ParticleSystem.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::DrawingTest;
using testing_support::ScreenTest;

namespace {

std::vector<Texture::Ptr> frames(int count) {
    std::vector<Texture::Ptr> textures;
    for (int i = 0; i < count; ++i)
        textures.push_back(Texture::fromColor(10, 10, 0));
    return textures;
}

XmlElement::Ptr particles(const QByteArray& rest) {
    return XmlElement::parse(R"(<particles perSecond="50" max="30"><life value="1"/>)" + rest +
                             "</particles>");
}

}  // namespace

TEST_F(ScreenTest, AMovieClipPlaysItsFramesAndActionsInOrder) {
    auto clip = std::make_shared<MovieClip>(frames(4), 10);
    QStringList steps;
    Lifetime life;
    for (int i = 0; i < 4; ++i)
        clip->setFrameAction(i, [&, i] { steps += QString::number(i); });
    clip->on(events::COMPLETE, life, [&] { steps += "complete"; });
    clip->advanceTime(0.05);
    EXPECT_EQ(clip->currentFrame(), 0);
    // From 0.05 to 0.45 s at 0.1 s a frame it crosses four borders: into frames 1, 2, 3 and,
    // looping, 0. Frame 0 ran no action at the start because playing began in it.
    clip->advanceTime(0.4);  // a slow frame skips no action
    EXPECT_EQ(steps.join(' '), "1 2 3 0 complete");
    EXPECT_EQ(clip->texture(), clip->frameTexture(0));

    steps.clear();
    clip->loop = false;
    clip->advanceTime(10);
    EXPECT_EQ(steps.join(' '), "1 2 3 complete");
    EXPECT_EQ(clip->currentFrame(), 3);
    EXPECT_TRUE(clip->isComplete());
    clip->setCurrentFrame(1);
    EXPECT_TRUE(clip->isPlaying());
    clip->stop();
    clip->advanceTime(1);
    EXPECT_EQ(clip->currentFrame(), 0);
}

TEST_F(ScreenTest, ARemovedAnimationStopsWithinTheSameFrame) {
    struct Step : Animatable {
        explicit Step(std::function<void()> run) : run(std::move(run)) {}
        void advanceTime(double) override { run(); }
        std::function<void()> run;
    };
    Juggler juggler;
    int late = 0;
    auto last = std::make_shared<Step>([&] { ++late; });
    auto added = std::make_shared<Step>([&] { ++late; });
    // Runs before last in the same pass, so last must be skipped although its turn was still to
    // come, and added must wait for the next pass. There first adds it a second time, yet it runs
    // only once.
    auto first = std::make_shared<Step>([&] {
        juggler.remove(last);
        juggler.add(added);
    });
    juggler.add(first);
    juggler.add(last);
    juggler.advanceTime(0.1);
    EXPECT_EQ(late, 0);
    juggler.advanceTime(0.1);
    EXPECT_EQ(late, 1);
}

TEST_F(ScreenTest, ParticlesLiveAsLongAsDescribedAndEndWithAnEvent) {
    auto system = std::make_shared<ParticleSystem>(
        particles(R"(<direction value="0"/><speed value="100"/>)"), Texture::fromColor(4, 4, 0));
    int completed = 0;
    Lifetime life;
    system->on(events::COMPLETE, life, [&] { ++completed; });
    screen.juggler().add(system);
    clock.advance(1000);
    EXPECT_EQ(completed, 0);

    system->setEmitter(200, 100);
    system->start(0.5);
    clock.advance(500);
    // Half a second at 50 per second gives 25; the oldest have flown 0.5 s at speed 100, from x
    // 200 to 250.
    EXPECT_NEAR(system->numParticles(), 25, 1);
    EXPECT_NEAR(system->getBounds().right(), 250, 5);
    EXPECT_NEAR(system->getBounds().center().y(), 100, 1);
    clock.advance(600);
    // At 1.1 s those born in the first 0.1 s are past their life of 1 s, about 5 of the 25.
    EXPECT_LT(system->numParticles(), 24);
    clock.advance(1000);
    EXPECT_EQ(system->numParticles(), 0);
    EXPECT_EQ(completed, 1);

    system->start();
    clock.advance(5000);
    // Fifty per second living 1 s would make 50, but max holds them at 30.
    EXPECT_EQ(system->numParticles(), 30);
    system->stop(true);
    EXPECT_EQ(system->numParticles(), 0);
}

TEST_F(ScreenTest, ParticlesNeedALifeARateAndReadableColours) {
    for (const char* description :
         {"<particles perSecond='5'/>", "<particles><life value='1'/></particles>",
          "<particles perSecond='5'><life value='1'/><color from='rd'/></particles>"})
        EXPECT_THROW(ParticleSystem(XmlElement::parse(description), Texture::fromColor(4, 4, 0)),
                     Error)
            << description;
}

TEST_F(DrawingTest, AParticleChangesItsColourAndSizeOnItsWay) {
    auto system = std::make_shared<ParticleSystem>(
        XmlElement::parse(R"(<particles perSecond="1" max="1"><life value="2"/>
            <size from="20" to="60"/><color from="#FF0000" to="#0000FF"/></particles>)"),
        Texture::fromColor(4, 4, 0xFFFFFF));
    addToStage(system);
    system->setEmitter(100, 100);
    system->start(1);
    system->advanceTime(1);
    // At one per second the particle is born as this second ends, so it is still red and 20 wide,
    // from x 90 to 110.
    EXPECT_EQ(colorAt(100, 100), 0xFF0000U);
    EXPECT_EQ(colorAt(115, 100), 0xFFFFFFU);
    system->advanceTime(1);
    // Half of its 2 s are over: it is 40 wide, from x 80 to 120, and halfway from red to blue.
    EXPECT_EQ(colorAt(115, 100), 0x800080U);
}
