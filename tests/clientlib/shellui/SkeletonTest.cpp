/*
 * Plays a small skeleton through SUSkeletonMovie and looks at bone positions, the frame clock and
 * nested armatures. The fixture loads skeleton data and atlas into a skeleton factory, registers
 * it as "icon" and builds the movie from XML. The tests then start, stop, drop or dispose of
 * movies and advance the clock to see what still moves.
 */
#include "clientlib/shellui/KitTest.h"
#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "clientlib/shellui/pictures/SkeletonUtil.h"
#include "clientlib/utils/ResUtil.h"

using namespace shellui;

namespace {

/// A body that goes 10 to the right in a second; on it a head with an eye, and an unnamed stone.
const char* const skeleton = R"(
<skeleton name="s">
  <armature name="armatures/skeleton_movie_3">
    <bone name="body"/><bone name="head"/><bone name="stone"/>
    <slot bone="body"><picture name="dot"/></slot>
    <slot bone="head"><armature name="head"/></slot>
    <slot bone="stone"><armature name="stone"/></slot>
    <movement name="go" fade="0.5"><move bone="body"><key/><key time="1" x="10"/></move></movement>
    <movement name="wait"><move bone="body"><key x="50"/></move></movement>
  </armature>
  <armature name="head"><bone name="eye"/><slot bone="eye"><armature name="eye"/></slot>
    <movement name="nod"/></armature>
  <armature name="eye"><bone name="lid"/><slot bone="lid"><picture name="dot"/></slot>
    <movement name="blink"/></armature>
  <armature name="stone"><bone name="rock"/><slot bone="rock"><picture name="dot"/></slot>
    <movement name="unnamed"/></armature>
</skeleton>)";

class SkeletonTest : public KitTest {
protected:
    SkeletonTest() {
        const auto atlas = std::make_shared<rt::TextureAtlas>(rt::Texture::fromColor(4, 4, 0));
        atlas->addRegion("dot", {0, 0, 4, 4});
        skeletons->addSkeletonData(rt::SkeletonData::parse(rt::XmlElement::parse(skeleton)));
        skeletons->addTextureAtlas(atlas, "s");
        factory.registerSkeletonFactory("icon", skeletons);
        // Has to come last: the number 3 is looked up as "armatures/skeleton_movie_3" in the
        // factory registered just before.
        movie = build<SUSkeletonMovie>("<item type='SkeletonMovie' skeleton_args='icon:3'/>");
    }
    double bodyX() const { return movie->armature()->getBone("body")->matrix().tx; }

    rt::SkeletonFactory::Ptr skeletons = std::make_shared<rt::SkeletonFactory>();
    SUSkeletonMovie::Ptr movie;
};

}  // namespace

TEST_F(SkeletonTest, AFigureStandsUntilItPlays) {
    // A movie that has just been built does not play by itself, so time leaves the body at 0.
    clock.advance(500);
    EXPECT_EQ(bodyX(), 0);
    EXPECT_FALSE(movie->isPlaying());

    movie->play(1);
    clock.advance(500);
    // Half of the one-second move over 10 units; the tolerance allows for whole frames.
    EXPECT_NEAR(bodyX(), 5, 0.5);
    // With false the figure freezes in its present pose; without an argument it goes back to the
    // start of the movement.
    movie->stop(false);
    clock.advance(500);
    EXPECT_NEAR(bodyX(), 5, 0.5);
    movie->stop();
    EXPECT_EQ(bodyX(), 0);

    movie->play();
    // An unknown movement is ignored and playing goes on. A known one stops the figure and shows
    // its first pose at once, here x = 50, without any advance of the clock.
    movie->setCurtMovement("none");
    EXPECT_TRUE(movie->isPlaying());
    movie->setCurtMovement("wait");
    EXPECT_FALSE(movie->isPlaying());
    EXPECT_EQ(bodyX(), 50);
}

TEST_F(SkeletonTest, ADroppedFigureLeavesTheFrameClock) {
    movie->play();
    const std::weak_ptr<SUSkeletonMovie> dropped = movie;
    movie.reset();
    // A playing movie must not be kept alive by the clock. The advance that follows checks that
    // the clock no longer reaches for it.
    EXPECT_TRUE(dropped.expired());
    clock.advance(40);

    const auto other = SUSkeletonMovie::createSkeletonMovie(skeletons.get(), 3);
    other->play();
    other->setTimeScale(2);
    other->dispose();
    clock.advance(40);
    // Disposing also sets the time scale back from 2 to 1.
    EXPECT_EQ(other->timeScale(), 1);
    // There is no armature for number 4, so no movie is made.
    EXPECT_EQ(SUSkeletonMovie::createSkeletonMovie(skeletons.get(), 4), nullptr);
    EXPECT_TRUE(screen.juggler().isEmpty());
}

TEST_F(SkeletonTest, PicturesForLargeScreensAreScaledBack) {
    ResUtil::setScaleFactor(2);
    const auto sharp = SUSkeletonMovie::createSkeletonMovie(skeletons.get(), 3);
    // The factor is shared by all tests, so it is put back before anything can fail. The movie
    // keeps the value from its creation: its armature is scaled by 1/2, while its own scale stays
    // 1 for callers to use.
    ResUtil::setScaleFactor(1);
    EXPECT_EQ(sharp->scaleX(), 1);
    EXPECT_EQ(sharp->armature()->display()->scaleX(), 0.5);
}

TEST_F(SkeletonTest, FindsTheFiguresInsideAFigure) {
    const auto names = [&](bool containSelf, bool ignoreUnnamed) {
        QStringList found;
        for (const auto& armature :
             SkeletonUtil::getChildArmature(movie->armature(), containSelf, ignoreUnnamed))
            found += armature->name().section('/', -1);
        return found.join(' ');
    };
    // The stone is left out because its movement is called "unnamed".
    EXPECT_EQ(names(true, true), "skeleton_movie_3 head eye");
    // The search goes depth first: the eye inside the head comes before the stone, which is the
    // head's sibling.
    EXPECT_EQ(names(false, false), "head eye stone");

    movie->clearFadeInTime();
    movie->setChildArmatureLoop(4);
    EXPECT_EQ(movie->armature()->animation().movements()[0].fadeInTime, 0);
    // The loop count applies to the nested armatures; the figure's own movements keep theirs.
    EXPECT_EQ(movie->armature()->animation().movements()[0].playTimes, 1);
    EXPECT_EQ(movie->childArmatureList()[1]->animation().movements()[0].playTimes, 4);
}
