/*
 * Plays the true-or-false page and the page with bubbles and stones. The fixture only signs in,
 * and each test opens its own module. Checked are the delayed showing of the right answer, the
 * text size shared by the statements, and what a reset takes back.
 */
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/sceneBehaviors/phonicspop/uiComponents/BubbleView.h"
#include "orvel/sceneBehaviors/phonicspop/uiComponents/StoneView.h"
#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "testing/AppTest.h"

namespace {

using scripted::Thing;

class ChoiceTest : public testing_support::AppTest {
protected:
    ChoiceTest() { ways::signInAtOnce(tablet); }
};

TEST_F(ChoiceTest, TheRightLetterIsShownASecondAfterAWrongChoiceUnlessThePageIsReset) {
    const ways::Reading page = ways::openModule(tablet, "KJTF_Q_TF_v2");
    const Thing row = Thing("TrueOrFalseItemView").showing("An elephant has big ears.");
    const auto letter = pupil.waitFor<rt::TextField>(Thing::text("T").in(row));
    pupil.tap(Thing("option_F").in(row));
    EXPECT_EQ(letter->color(), 0u);
    page.waitToHear("show_correct");
    EXPECT_EQ(letter->color(), 0x32C8EDu);
    EXPECT_FALSE(pupil.canTouch(Thing("option_T").in(row)));

    pupil.tap("imgReset");
    pupil.tap(Thing("option_F").in(row));
    // The reset comes before the right letter is shown. Waiting 1500 ms goes past the moment when
    // it would have turned blue, so black (0) proves that the delayed step was dropped.
    ways::pageBehavior().reset();
    pupil.wait(1500);
    EXPECT_EQ(letter->color(), 0u);
}

TEST_F(ChoiceTest, LongStatementsShrinkTogetherUntilTheyFit) {
    ways::openModule(tablet, "KJTF_Q_TF_v2", [](rt::Value json) {
        // Only the first four statements get long, but the size is read from the last one. It is
        // below 35 because all statements shrink together.
        for (int i = 0; i < 4; ++i)
            json["data"].at(i)["question"].set("text",
                                               QString("The cat is on the mat. ").repeated(8));
    });
    const auto last = pupil.waitFor<rt::TextField>(Thing::textWith("Rabbits"));
    EXPECT_LT(last->fontSize(), 35);
    EXPECT_LE(pupil.areaOf(last).bottom(), pupil.areaOf("imgSheet").bottom());
}

TEST_F(ChoiceTest, OnlyAWordThatWasNotAskedForLeavesAStone) {
    const ways::Reading page = ways::openModule(tablet, "KJ_QA_PP_v2");
    const Thing bubble = Thing::of<orvel::phonicspop::BubbleView>();
    const Thing stone = Thing::of<orvel::phonicspop::StoneView>();
    // "sheep" is the word asked for and leaves nothing; "cake" is not and leaves the only stone.
    // The wait gives both bubbles time to finish.
    pupil.tap(bubble.showing("ee sheep"));
    pupil.tap(bubble.showing("a_e cake"));
    pupil.wait(3000);
    ASSERT_EQ(pupil.all(stone).size(), 1u);
    EXPECT_EQ(pupil.read(stone), "cake");

    // The question is started just before the reset, which has to silence it, remove the stone and
    // bring the bubble back.
    pupil.tap("bg_btn");
    pupil.tap("reset_btn");
    EXPECT_FALSE(page.hears(page.exercise().questions[0]->questionStem->soundPath));
    EXPECT_FALSE(pupil.sees(stone));
    EXPECT_TRUE(pupil.sees(bubble.showing("a_e cake")));
}

}  // namespace
