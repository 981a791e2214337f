/*
 * Drives a counting page as a pupil would and checks what she sees and hears. The page is opened
 * with ways::openModule, at times after its JSON was altered by a callback, then things are tapped
 * and the remaining number, the highlight, the stars and the sounds are compared. Taps need the
 * counter to be touchable first, because a thing tapped while another is moving is not counted.
 */
#include "ActivityTest.h"
#include "clientlib/utils/ResUtil.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "orvel/sceneBehaviors/common/pictures/MainArmature.h"
#include "orvel/sceneBehaviors/letUsCount/uiComponents/ProgressView.h"

#include <QScopeGuard>

namespace {

using orvel::letUsCount::ProgressView;

const QString COUNT = "KJT_AP_COUNT_v2";
const QString REMAINING = "magniflerCtn/textField";
const QString COUNTER = "counterUI/image";

class CountTest : public ActivityTest {
protected:
    // The count is one-based, as it is spoken: 1 gives the sound of component 0, and 0 must not be
    // passed.
    static QString number(const ways::Reading& page, size_t count) {
        return page.exercise().questions[0]->questionComponents[count - 1]->soundPath;
    }
    // Builds a list of the wanted length by going round the first five components: 11 gives 0 to
    // 4, 0 to 4 and 0 again. The new list replaces the old one in the first question.
    static void keepComponents(const Value& page, int count) {
        Value kept = Value::list();
        for (int i = 0; i < count; ++i)
            kept.append(componentsOf(page).at(i % 5));
        page["data"].at(0).set("components", kept);
    }
    // Returns the one-based number of the first highlighted view, so that 0 can stand for none.
    int highlighted() const {
        for (const auto& view : pupil.all(Thing::of<ProgressView>()))
            if (const auto& number = dynamic_cast<ProgressView&>(*view); number.isNormalHighLight)
                return number.index() + 1;
        return 0;
    }
    bool wearsStar(const QString& duck) const { return pupil.sees(duck + "/star"); }
};

TEST_F(CountTest, EachThingCountsOnceAndNotWhileAnotherMoves) {
    const ways::Reading page = ways::openModule(tablet, COUNT);
    const QPointF first = pupil.waitToTouch("duck2"), second = pupil.waitToTouch("duck5");
    pupil.tap(first);
    // This tap falls into the first thing's move and is lost, hence 4 of 5 remain and not 3.
    pupil.tap(second);
    EXPECT_EQ(pupil.read(REMAINING), "4");
    EXPECT_TRUE(page.hears(number(page, 1)));
    EXPECT_FALSE(pupil.canTouch(COUNTER));

    pupil.waitToTouch(COUNTER);
    pupil.tap(first);
    EXPECT_EQ(highlighted(), 1);
    pupil.tap(second);
    EXPECT_EQ(highlighted(), 2);
    EXPECT_TRUE(page.hears(number(page, 2)));
}

TEST_F(CountTest, TheReplayFollowsHerTapsAlsoWithoutSounds) {
    ways::openModule(tablet, COUNT, [](Value page) {
        keepComponents(page, 2);
        componentsOf(page).at(0).set("sound", "");
    });
    // The taps go against the numbering of the ducks, so a replay in layout order would put the
    // star on duck1 first.
    for (const char* duck : {"duck4", "duck1"}) {
        pupil.waitToTouch(COUNTER);
        pupil.tap(duck);
    }
    EXPECT_FALSE(pupil.canTouch("duck2"));
    pupil.waitUntilGone("magniflerCtn");
    pupil.waitUntil("one is replayed", [&] { return highlighted() == 1; });
    EXPECT_TRUE(wearsStar("duck4"));
    EXPECT_FALSE(wearsStar("duck1"));
    pupil.waitFor("reward_*");
    EXPECT_EQ(highlighted(), 0);

    pupil.tap("reset_btn");
    EXPECT_EQ(pupil.read(REMAINING), "2");
    EXPECT_FALSE(wearsStar("duck4"));
    EXPECT_TRUE(pupil.canTouch("duck4"));
}

TEST_F(CountTest, TheTipComesAfterFiveSecondsWithoutProgress) {
    ways::openModule(tablet, COUNT);
    const auto tip =
        pupil.waitFor<plumo::SUContainer>("counterUI")->getItem<plumo::SUSkeletonMovie>("tip");
    pupil.wait(3000);
    // The tap starts the five seconds anew. Without that the tip would play 2000 ms later, well
    // inside the 4500 ms in which it must not.
    pupil.tap(COUNTER);
    EXPECT_FALSE(pupil.comesTrue([&] { return tip->isPlaying(); }, 4500));
    EXPECT_TRUE(pupil.comesTrue([&] { return tip->isPlaying(); }, 1000));
    pupil.tap("duck1");
    EXPECT_FALSE(tip->isPlaying());
}

TEST_F(CountTest, ElevenThingsGetTwentyNumbersThatSpeakOneAtATime) {
    const ways::Reading page =
        ways::openModule(tablet, COUNT, [](Value json) { keepComponents(json, 11); });
    const auto numbers = pupil.all(Thing::of<ProgressView>());
    ASSERT_EQ(numbers.size(), 20u);
    EXPECT_EQ(pupil.areaOf(numbers.back()).right(), 1012);
    // Views are indexed from 0, so 16 is number 17, which lies beyond the eleven components and
    // still has a sound.
    pupil.tap(numbers[16]);
    EXPECT_TRUE(page.hears("17"));
    pupil.tap(numbers[19]);
    EXPECT_TRUE(page.hears("20"));
    EXPECT_FALSE(page.hears("17"));
}

TEST_F(CountTest, APictureForASharperScreenIsShownSmaller) {
    const ways::Reading page = ways::openModule(tablet, COUNT);
    const auto scene = ways::openedBook()->getPlugin(orvel::SCENE_MANAGER_PLG)->curSceneEntity();
    // The scale factor is static and outlives the test, so it is put back on any way out.
    const auto restore = qScopeGuard([] { ResUtil::setScaleFactor(1); });
    ResUtil::setScaleFactor(2);
    const auto picture =
        orvel::MainArmature::of(*scene->getPlugin(orvel::VIEW_ASSETS_BUNDLE_PLG),
                                page.exercise().questions[0]->questionStem->imagePath);
    EXPECT_EQ(picture.armature->display()->scaleX(), 0.5);
}

}  // namespace
