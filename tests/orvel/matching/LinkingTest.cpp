/*
 * Plays the matching pages, where things of two or more sets are joined by lines. One group of
 * tests runs on three modules to prove that they follow the same rules for linking, submitting and
 * resetting; the others check what belongs to a single page. A test usually opens a module, takes
 * the sets on show and links them in order or with two pairs mixed up. Whether submit can be
 * touched then tells if all links are there.
 */
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"
#include "orvel/sceneBehaviors/cardMatching/cards/LineView.h"
#include "orvel/sceneBehaviors/matching/uiComponents/SpiderObjectBaseView.h"
#include "pupil/pages/Linking.h"
#include "pupil/ways/Runs.h"
#include "testing/AppTest.h"

namespace {

using orvel::cardMatching::BaseCardView;
using scripted::Thing;

// A point in the lower left of the 1024 by 768 page with nothing to link, so a drag that ends here
// makes no line.
const QPointF NOWHERE(8, 740);

class MatchingTest : public testing_support::AppTest {
protected:
    MatchingTest() { ways::signInAtOnce(tablet); }

    bool maySubmit() { return pupil.canTouch("submit_btn"); }
    void submitWrong(const ways::Reading& page) {
        pupil.tap("submit_btn");
        page.waitToHear("try_again");
        // The page is locked for a while after a wrong submit; without this wait the next touches
        // could come too early.
        page.waitUntilFree();
    }
    // Pages name their reset button differently. Tests that need a reset under a finger call the
    // page behavior directly instead.
    void reset() { pupil.tap(pupil.sees("imgReset") ? "imgReset" : "reset_btn"); }
};

/// One page of each kit.
class KitTest : public MatchingTest, public testing::WithParamInterface<const char*> {
protected:
    // The order of these members matters: the page is opened, its sets are read, and the
    // references then point into them. The sets are const, so the references stay valid.
    const ways::Reading page = ways::openModule(tablet, GetParam());
    const ways::Sets sets = ways::setsOnShow(page);
    const std::vector<rt::DisplayObject::Ptr>&first = sets[0], &second = sets[1];

    /// The two that linkAll() has mixed up.
    void relink(bool mixesUp) {
        pupil.drag(first[0], second[mixesUp ? 1 : 0]);
        pupil.drag(first[1], second[mixesUp ? 0 : 1]);
    }
};

TEST_P(KitTest, SubmitWaitsForEveryLinkAndAThingHasOnePartner) {
    EXPECT_FALSE(maySubmit());
    ways::linkAll(page, sets);
    EXPECT_TRUE(maySubmit());
    // The first thing takes the second's partner, so first[1] and second[0] are left alone and
    // submit closes. Linking these two completes the page again, though with wrong pairs.
    pupil.drag(first[0], second[1]);
    EXPECT_FALSE(maySubmit());
    pupil.drag(first[1], second[0]);
    EXPECT_TRUE(maySubmit());

    const QPointF start = pupil.waitToTouch(first[1]);
    pupil.press(start);
    pupil.moveTo(NOWHERE);
    // Coming back to the start does not restore the old link, nor does it count as a tap that
    // would make a new one.
    pupil.moveTo(start);
    pupil.lift();
    EXPECT_FALSE(maySubmit());
}

TEST_P(KitTest, ADoubleTapLinksLikeASingleOne) {
    for (size_t i = 0; i < first.size(); ++i)
        for (const auto& set : sets)
            pupil.doubleTap(set[i]);
    EXPECT_TRUE(maySubmit());
}

TEST_P(KitTest, WhileHerThumbHoldsTheTabletSheTapsAndAtOnceDrawsFromThere) {
    pupil.press(NOWHERE, 1);
    for (size_t i = 0; i < first.size(); ++i)
        for (size_t set = 1; set < sets.size(); ++set)
            pupil.tapAndDrag(sets[set - 1][i], sets[set][i]);
    EXPECT_TRUE(maySubmit());
}

TEST_P(KitTest, ACancelledDragLinksNothing) {
    ways::linkAll(page, sets);
    pupil.press(first[0]);
    pupil.moveTo(second[0]);
    // The drag began on a linked thing, whose old link is already gone when the touch is
    // cancelled. No new one replaces it, so submit closes.
    pupil.cancelTouch();
    EXPECT_FALSE(maySubmit());
}

TEST_P(KitTest, ASubmitForgetsTheChoiceAndRightPairsStay) {
    // With true, the first two pairs are mixed up and the rest are right.
    ways::linkAll(page, sets, true);
    pupil.tap(first[2]);
    EXPECT_FALSE(pupil.canTouch("show_answer_btn"));
    submitWrong(page);
    EXPECT_TRUE(pupil.canTouch("show_answer_btn"));
    EXPECT_FALSE(pupil.canTouch(first[2]));
    EXPECT_FALSE(maySubmit());

    // If the choice of first[2] had outlived the submit, this tap could join it to second[0]. The
    // two wrong pairs are then mended and the page must be correct.
    pupil.tap(second[0]);
    relink(false);
    pupil.tap("submit_btn");
    EXPECT_TRUE(page.hears("correct"));
    EXPECT_TRUE(pupil.sees("checkmark_*"));
    EXPECT_FALSE(pupil.canTouch("show_answer_btn"));
}

TEST_P(KitTest, TheThirdSubmitEarnsNoCheckmark) {
    ways::linkAll(page, sets, true);
    submitWrong(page);
    // Mixing the pairs up again uses up the second try, so the right answer comes with the third
    // submit.
    relink(true);
    submitWrong(page);
    relink(false);
    pupil.tap("submit_btn");
    EXPECT_FALSE(pupil.sees("checkmark_*"));
    page.waitToHear("finished");
}

TEST_P(KitTest, AResetUnderHerFingerEndsTheDrag) {
    pupil.press(first[0]);
    pupil.moveTo(second[1]);
    ways::pageBehavior().reset();
    pupil.moveTo(second[0]);
    pupil.lift();
    for (size_t set = 1; set < sets.size(); ++set)
        for (size_t i = set == 1 ? 1 : 0; i < first.size(); ++i)
            pupil.drag(sets[set - 1][i], sets[set][i]);
    EXPECT_FALSE(maySubmit());
    pupil.drag(first[0], second[0]);
    EXPECT_TRUE(maySubmit());
}

INSTANTIATE_TEST_SUITE_P(Of, KitTest,
                         testing::Values("KJ_QAP_MS_v2", "KJ_QAP_MSP_v2", "KJ_AP_MSP_v2"));

TEST_F(MatchingTest, TheBlinkOfAWrongPairBreaksNoLinkMadeAfterAReset) {
    const ways::Reading page = ways::openModule(tablet, "KJ_QAP_MS_v2");
    const ways::Sets sets = ways::setsOnShow(page);
    ways::linkAll(page, sets, true);
    pupil.tap("submit_btn");
    reset();
    ways::linkAll(page, sets);
    // The blink of the wrong pairs from before the reset has time to end here. If it removed links
    // when it ended, the new ones would be gone and the submit could not be right.
    pupil.wait(3000);
    pupil.tap("submit_btn");
    EXPECT_TRUE(page.hears("correct"));
}

TEST_F(MatchingTest, AJudgedLineRunsFromTheMiddleOfOnePointToTheMiddleOfTheOther) {
    const ways::Reading page = ways::openModule(tablet, "KJ_AP_LM2_v2");
    const ways::Sets sets = ways::setsOnShow(page);
    ways::linkAll(page, sets);
    pupil.tap("submit_btn");
    pupil.wait(100);
    for (const auto& picture : sets[0]) {
        auto& item = static_cast<orvel::matching::SpiderObjectBaseView&>(*picture);
        // The mean of the two circle positions is the middle of an ideal line. The drawn line's
        // centre may be off by less than 0.5.
        const QPointF middle =
            (item.circleGlobalPosition() + item.partnerItemView()->circleGlobalPosition()) / 2;
        const QPointF drawn = pupil.areaOf(item.getItem("imgWhiteLine")).center();
        EXPECT_LT(QLineF(middle, drawn).length(), 0.5);
    }
}

TEST_F(MatchingTest, AMiddleCardWorksOnTheSideOfTheFingerUnlessThatIsClosed) {
    const ways::Reading page = ways::openModule(tablet, "KJ_AP_LM1_v2");
    const ways::Sets sets = ways::setsOnShow(page);
    const auto& sides = static_cast<BaseCardView&>(*sets[1][0]).sides;
    ways::linkAll(page, sets);
    pupil.press(sets[1][0]);
    pupil.moveTo(sets[2][1]);
    // The finger first goes right to the third set and then ends at the far left. The side where
    // it ends decides, so the line before the card is dropped and the one after it stays.
    pupil.moveTo(NOWHERE);
    pupil.lift();
    EXPECT_FALSE(sides[BaseCardView::BEFORE].line);
    EXPECT_TRUE(sides[BaseCardView::AFTER].line);

    // These two drags mix up only the lines before the middle cards. Those after them are right
    // and get closed by the submit, so the later drag to the right edge cannot remove one.
    pupil.drag(sets[0][1], sets[1][0]);
    pupil.drag(sets[0][0], sets[1][1]);
    submitWrong(page);
    pupil.drag(sets[1][0], QPointF(1000, 740));
    EXPECT_TRUE(sides[BaseCardView::AFTER].line);
}

TEST_F(MatchingTest, AChosenCardIsForgottenByItsOwnDragAndWithItsBook) {
    const Thing line = Thing::of<orvel::cardMatching::LineView>();
    ways::Sets sets = ways::setsOnShow(ways::openModule(tablet, "KJ_AP_LM1_v2"));
    pupil.tap(sets[0][0]);
    // Dragging the chosen card itself ends its choice. The next tap therefore starts a new choice
    // and draws no line.
    pupil.drag(sets[0][0], NOWHERE);
    pupil.tap(sets[1][0]);
    EXPECT_FALSE(pupil.sees(line));

    ways::closeBook(pupil);
    // The sets are read again because the old ones belong to the closed book. The card chosen
    // there must not be joined to the first tap here.
    sets = ways::setsOnShow(ways::openModule(tablet, "KJ_AP_LM1_v2"));
    pupil.tap(sets[0][0]);
    EXPECT_FALSE(pupil.sees(line));
    pupil.tap(sets[1][1]);
    EXPECT_TRUE(pupil.sees(line));
}

TEST_F(MatchingTest, HornsAndBlocksTakeNoTouchesWhileTheyFade) {
    const ways::Reading page = ways::openModule(tablet, "KJ_AP_MSP_v2");
    const ways::Sets sets = ways::setsOnShow(page);
    ways::linkAll(page, sets, true);
    submitWrong(page);
    pupil.tap("show_answer_btn");
    // Both are refused right after the tap that shows the answers. They take touches again once
    // the first answer has appeared.
    EXPECT_FALSE(pupil.canTouch(sets[0][0]) || pupil.canTouch(sets[1][0]));
    pupil.waitFor("answer_0");
    EXPECT_TRUE(pupil.canTouch(sets[0][0]) && pupil.canTouch(sets[1][2]));
}

TEST_F(MatchingTest, APageThatIsDestroyedLeavesTheBlocksToTheBook) {
    const ways::Sets sets = ways::setsOnShow(ways::openModule(tablet, "KJ_QAP_MWP_v2"));
    const auto block = std::dynamic_pointer_cast<rt::MovieClip>(
        static_cast<BaseCardView&>(*sets[0][0]).children().front());
    ASSERT_TRUE(block);
    const rt::Texture::Ptr texture = block->frameTexture(0);
    // An empty list of scenes destroys the page. The sets still hold its cards, so these can be
    // asked whether they are disposed, while the texture must live on for the book.
    ways::openedBook()->getPlugin(orvel::SCENE_MANAGER_PLG)->setSceneDatas({});
    EXPECT_TRUE(sets[0][0]->isDisposed());
    EXPECT_FALSE(texture->isDisposed());
}

using WideScreenTest = testing_support::AppTest;

TEST_F(WideScreenTest, PagesKeepToTheMiddle) {
    // The size has to be set before signing in, which is why this test uses the plain AppTest and
    // not the fixture that signs in by itself.
    screen.setPixels({1365, 768});
    ways::signInAtOnce(tablet);
    // The division is between integers: 341 / 2 gives 170, so the middle runs from 170 to 1194.
    const QRectF middle((1365 - 1024) / 2, 0, 1024, 768);
    const ways::Sets sets = ways::setsOnShow(ways::openModule(tablet, "KJ_AP_LM2_v2"));
    EXPECT_NEAR(pupil.areaOf("bg_btn").center().x(), middle.center().x(), 3);
    for (const auto& picture : sets[0])
        EXPECT_TRUE(middle.contains(pupil.areaOf(picture)));

    ways::closeBook(pupil);
    ways::openModule(tablet, "KJTF_Q_TF_v2");
    EXPECT_TRUE(middle.contains(pupil.areaOf(pupil.all("option_F").front())));
}

TEST_F(MatchingTest, ASparePictureNeedsNoLineAndIsNoAnswer) {
    const ways::Reading page = ways::openModule(tablet, "KJ_QAP_MWP_v2", [](rt::Value json) {
        json["data"].at(4)["question"].set("text", "");
    });
    ways::Sets sets = ways::setsOnShow(page);
    // The fifth question has lost its text, so its card is taken out of the first set and no line
    // is drawn for it. Its picture stays in the second set as the spare one, which is gone after
    // the submit.
    sets[0].pop_back();
    const QString word = page.exercise().questions[0]->questionStem->soundPath;
    pupil.tap(sets[0][0]);
    EXPECT_TRUE(page.hears(word));
    EXPECT_FALSE(page.hears("select"));
    pupil.tap(sets[0][0]);
    EXPECT_FALSE(page.hears(word));

    ways::linkAll(page, sets);
    pupil.tap("submit_btn");
    EXPECT_EQ(pupil.waitFor("answer_3")->x(), 726);
    EXPECT_EQ(sets[1][3]->x(), 812);
    EXPECT_FALSE(pupil.sees(sets[1][4]));
}

TEST_F(MatchingTest, AnAnswerSaysItselfOnceForATapAlsoAfterAReset) {
    for (const auto& [module, answer] : std::map<QString, Thing>{
             {"KJ_QA_MSS_v2", Thing::text("It is sunny and hot today.")},
             {"KJ_QAP_MS_v2",
              Thing("MatchSentenceAnswerItemView").showing("Birds fly in the sky.")}}) {
        const ways::Reading page = ways::openModule(tablet, module);
        const QString sound = page.exercise().questions[0]->questionStem->soundPath;
        // The reset comes before the page is played, to show that the answers still speak
        // afterwards. The first tap starts the sound and the second stops it.
        reset();
        ways::Playing::of(module).way(page);
        pupil.tap(answer);
        EXPECT_TRUE(page.hears(sound)) << module;
        pupil.tap(answer);
        EXPECT_FALSE(page.hears(sound)) << module;
        ways::closeBook(pupil);
    }
}

TEST_F(MatchingTest, TheSpeakerTellsAllQuestionsUntilASubmit) {
    const ways::Reading page = ways::openModule(tablet, "KJ_AP_LM2_v2");
    const QString second = page.exercise().questions[1]->questionStem->soundPath;
    ways::linkAll(page, ways::setsOnShow(page));
    pupil.tap("bg_btn");
    // Waiting for the second question shows that the speaker goes on by itself after the first.
    // The submit then has to silence it midway.
    page.waitToHear(second);
    pupil.tap("submit_btn");
    EXPECT_FALSE(page.hears(second));
}

TEST_F(MatchingTest, ALongSentenceMakesItsOwnPageSmallButNoLaterBook) {
    const auto sizeOfLast = [this] {
        return pupil.waitFor<rt::TextField>(Thing::textWith("snowman"))->fontSize();
    };
    ways::openModule(tablet, "KJ_QA_MSS_v2", [](rt::Value json) {
        // Only the first sentence gets long, but the size is read from the one with the snowman,
        // since the sentences of a page share it. The book opened afterwards must be back at a
        // larger size.
        json["data"].at(0)["question"].set("text", QString("It is hot today. ").repeated(12));
    });
    const double beside = sizeOfLast();
    ways::closeBook(pupil);

    ways::openModule(tablet, "KJ_QA_MSS_v2");
    EXPECT_GT(sizeOfLast(), beside);
}

}  // namespace
