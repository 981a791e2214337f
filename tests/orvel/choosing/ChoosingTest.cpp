/*
 * Plays through pages on which answers are chosen, joined or linked, and checks the sounds, locks
 * and resets around them. The fixture signs in first and offers the recurring moves: open a list,
 * choose from it, tap a sentence, find the hidden words, lay out a puzzle half. Lists have to be
 * opened before an option is chosen, and hidden words found before they can be linked. Fixed waits
 * let a movement or a sound get under way before the state is compared.
 */
#include "orvel/sceneBehaviors/chooseAndMatch/uiComponents/ChooseItem.h"
#include "orvel/sceneBehaviors/chooseThePicture/uiComponents/SkeletonItemView.h"
#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ClickBlockContainer.h"
#include "orvel/sceneBehaviors/findAndMatch/uiComponents/FindAndMatchItemViews.h"
#include "pupil/pages/Choosing.h"
#include "pupil/pages/Linking.h"
#include "pupil/ways/Runs.h"
#include "runtime/display/HandCursor.h"
#include "testing/AppTest.h"

namespace {

using namespace orvel::completePuzzlesAndMatch;
using orvel::chooseThePicture::SkeletonItemView;
using orvel::clickAndChoose::ClickBlockContainer;
using scripted::Thing;
using ways::choiceBox;
using ways::listOption;

class ChoosingTest : public testing_support::AppTest {
protected:
    ChoosingTest() { ways::signInAtOnce(tablet); }

    // Waits for the box, so it may be called right after the page was opened.
    std::shared_ptr<ClickBlockContainer> box(int question) {
        return pupil.waitFor<ClickBlockContainer>(choiceBox(question));
    }
    /// Whether a tap on the first letter of the box's question leaves its sound playing.
    bool speaksAtATap(const ways::Reading& page, const ClickBlockContainer& box) {
        // The point is taken in the box's parent, which holds the whole sentence, so it meets the
        // first letter wherever the gap lies. A tap on a sentence that already speaks stops it,
        // and the result is then false.
        pupil.tap(box.parent()->localToGlobal({7, 20}));
        pupil.wait(100);
        return page.hears(stemSound(page, box.questionIndex));
    }
    static QString stemSound(const ways::Reading& page, int question) {
        return page.exercise().questions[size_t(question)]->questionStem->soundPath;
    }
    void open(int question) {
        pupil.tap(choiceBox(question));
        // Gives the list time to unfold before an option is tapped.
        pupil.wait(600);
    }
    // Needs an open list, and returns only when the page takes taps again.
    void choose(const ways::Reading& page, bool isKey) {
        pupil.tap(listOption(isKey));
        page.waitUntilFree();
    }
    ways::Sets findAllWords(const ways::Reading& page) {
        // The button is waited for after the fourth word, so the sets are read when both sides are
        // on show.
        for (size_t k = 0; k < 4; ++k)
            ways::findWord(page, k);
        pupil.waitFor("submit_btn");
        return ways::setsOnShow(page);
    }
    /// On top of the others, at that place of the pool.
    PuzzleItemView::Ptr layOut(int question, Side side, QPointF place) {
        for (const auto& each : pupil.all(Thing::of<PuzzleItemView>())) {
            const auto half = std::static_pointer_cast<PuzzleItemView>(each);
            if (half->data()->index != question || half->side() != side) continue;
            // Adding a child again moves it above its siblings, so a press at this place meets
            // this half and not one lying over it.
            half->parent()->addChild(half);
            // Set first, because the next call sends the half back to this position.
            half->positionInPool = place;
            half->backToPuzzleItemPool();
            return half;
        }
        // Ends the test at once, so no caller has to deal with a null half.
        throw rt::Error("no such half");
    }
};

TEST_F(ChoosingTest, ASentenceSpeaksOnlyWhileItIsComplete) {
    const auto page = ways::openModule(tablet, "KJ_QA_CC_v2");
    const auto first = box(0);
    EXPECT_FALSE(speaksAtATap(page, *first));
    open(0);
    choose(page, false);
    EXPECT_FALSE(first->isComplete());
    // The list is still open after the first wrong choice. The second wrong one completes the
    // sentence, with the right word in the gap.
    choose(page, false);
    const auto render = pupil.waitFor<text::ITextRender>(
        Thing::of<text::ITextRender>().in(rt::shared(first->parent())));
    EXPECT_EQ(render->nativeText().text(), "I am seven years old.");
    EXPECT_TRUE(speaksAtATap(page, *first));
    // The same call as before now gives false, since this tap stops the sound that the last one
    // started.
    EXPECT_FALSE(speaksAtATap(page, *first));
    pupil.tap("reset_btn");
    EXPECT_FALSE(speaksAtATap(page, *first));
    EXPECT_TRUE(pupil.canTouch(choiceBox(0)));
}

TEST_F(ChoosingTest, ASilentSentenceLetsAnotherSpeakOn) {
    const auto page = ways::openModule(tablet, "KJ_QA_CC_v2", [](rt::Value json) {
        json["data"].at(1)["question"].remove("sound");
    });
    const std::array boxes{box(0), box(1)};
    ASSERT_TRUE(stemSound(page, 1).isEmpty());
    for (const int question : {0, 1}) {
        open(question);
        choose(page, true);
    }
    ASSERT_TRUE(speaksAtATap(page, *boxes[0]));
    // The result is of no use for a sentence without a sound. What counts is that the first one is
    // still heard afterwards.
    speaksAtATap(page, *boxes[1]);
    EXPECT_TRUE(page.hears(stemSound(page, 0)));
}

TEST_F(ChoosingTest, OneListIsOpenAndComesIntoView) {
    ways::openModule(tablet, "KJ_QA_CC_v2");
    open(0);
    pupil.press(listOption(true));
    // A touch that is cancelled chooses nothing, so the option is still there to be touched.
    pupil.cancelTouch();
    EXPECT_TRUE(pupil.canTouch(listOption(true)));
    open(4);
    EXPECT_FALSE(box(0)->isOpen());
    EXPECT_EQ(box(0)->getItem("SUSImage_2")->rotation(), 0);
    // The finger starts on the box but lifts elsewhere, which must not open the list.
    pupil.drag(choiceBox(3), QPointF(500, 650));
    EXPECT_FALSE(box(3)->isOpen());
    open(5);
    const QRectF column = pupil.areaOf("questionContainer");
    // The last list would reach below the column if it were not scrolled; 1 is allowed for
    // rounding.
    for (const auto& option : box(5)->chooseContainer()->options())
        EXPECT_LE(pupil.areaOf(option).bottom(), column.bottom() + 1);
}

TEST_F(ChoosingTest, AQuestionWithoutAGapLeavesTheOthersTheirOptions) {
    ways::openModule(tablet, "KJ_QA_CC_v2", [](rt::Value json) {
        // The text is JSON inside the JSON. 7.7 is cut to 7, so the six questions run from 7 to
        // 12, those without a box included.
        json.set("explain", rt::Value::object({{"text", R"({"start_num": 7.7})"}}));
        json["data"].at(0)["question"].set("text", "No ___ here.");
        json["data"].at(1)["components"].at(0).set("text", "");
    });
    open(2);
    EXPECT_EQ(pupil.read(listOption(true)), "go");
    EXPECT_FALSE(pupil.sees(choiceBox(0)) || pupil.sees(choiceBox(1)));
    EXPECT_TRUE(pupil.sees(Thing::text("7")) && pupil.sees(Thing::text("12")));
    EXPECT_TRUE(pupil.sees(Thing::text("No ___ here.")));
}

TEST_F(ChoosingTest, AQuestionSpeaksFromTheStartAndOnWhileItsOwnListOpens) {
    const auto page = ways::openModule(tablet, "KJMC_Q_CCA_v2", [](rt::Value json) {
        // On this page the gap is in the answer, so these underscores are plain text and have to
        // remain after the choice.
        json["data"].at(0)["question"].set("text", "What ___ your name?");
    });
    const auto second = box(1);
    // The question speaks before anything was chosen, unlike the sentences on the page with gaps
    // of its own.
    ASSERT_TRUE(speaksAtATap(page, *second));
    pupil.tap(choiceBox(1));
    pupil.wait(150);
    EXPECT_TRUE(page.hears(stemSound(page, 1)));
    // Opening another question's list stops the sound, which opening its own did not. This list is
    // then used for the choice below.
    pupil.tap(choiceBox(0));
    pupil.wait(150);
    EXPECT_FALSE(page.hears(stemSound(page, 1)));

    choose(page, true);
    EXPECT_TRUE(pupil.sees(Thing::text("What ___ your name?")));
    EXPECT_EQ(pupil.read("answerTextfield"), "My name is Lily.");
    pupil.tap("reset_btn");
    EXPECT_FALSE(pupil.sees("answerTextfield"));
    EXPECT_TRUE(speaksAtATap(page, *second));
}

TEST_F(ChoosingTest, APictureIsChosenOnlyWhereTheFingerLiftsOnIt) {
    const auto page = ways::openModule(tablet, "KJ_ATP_CP_v2");
    // The key is recognised by its flag and not by its place; for views of another type the cast
    // gives null and they are passed over.
    const auto key = pupil.waitFor<SkeletonItemView>(Thing("the key", [](const auto& view) {
        const auto* option = dynamic_cast<const SkeletonItemView*>(&view);
        return option && option->isKey;
    }));
    pupil.drag(key, QPointF(500, 740));
    EXPECT_FALSE(page.hears("correct"));
    pupil.tap(key);
    pupil.wait(600);
    EXPECT_DOUBLE_EQ(key->scaleX(), 1.2);
    pupil.tap("reset_btn");
    EXPECT_EQ(key->scaleX(), 1);
    EXPECT_EQ(key->y(), 60);
}

TEST_F(ChoosingTest, ARowThatWasResetWhileItRevealedDoesNotCount) {
    ways::openModule(tablet, "KJ_QAP_CM_v2");
    const Thing word = Thing::of<orvel::chooseAndMatch::ChooseItem>();
    pupil.tap(word.showing("fly"));
    // No wait before it, so the reset falls into the reveal of fly.
    pupil.tap("reset_btn");
    for (const char* each : {"fish", "Cows", "jump"})
        pupil.tap(word.showing(each));
    // Three of four rows are answered. If the row that was reset still counted, the button would
    // come within these five seconds.
    EXPECT_FALSE(pupil.comesTrue([&] { return pupil.sees("submit_btn"); }, 5000));
    // The other word answers the last row as well, and the sentence shown still has fly in it.
    pupil.tap(word.showing("swim"));
    pupil.waitFor("submit_btn");
    EXPECT_TRUE(pupil.sees(Thing::text("A bird can fly in the sky.")));
}

TEST_F(ChoosingTest, ASlotTakesOnlyHalvesOfOnePicture) {
    const auto page = ways::openModule(tablet, "KJ_QAP_CPM_v2");
    const auto pictureSlots = ways::puzzleSlots(pupil);
    const QPointF place(600, 300);
    pupil.drag(layOut(0, LEFT, place), ways::sideOf(*pictureSlots[0], LEFT));
    const auto stranger = layOut(1, RIGHT, place);
    // The slot already holds a half of picture 0, so the right half of picture 1 is refused and
    // goes back to its place.
    pupil.drag(stranger, ways::sideOf(*pictureSlots[0], RIGHT));
    EXPECT_TRUE(page.hears("wrong"));
    EXPECT_EQ(stranger->middle(), place);

    pupil.press(stranger);
    pupil.moveTo(ways::sideOf(*pictureSlots[1], RIGHT));
    // While the half is held over a slot that would take it, the slot shows a preview, which a
    // cancelled touch has to clear.
    EXPECT_TRUE(pictureSlots[1]->getItem("imgRightDown")->visible());
    pupil.cancelTouch();
    EXPECT_EQ(stranger->middle(), place);
    EXPECT_FALSE(pupil.sees("imgRightDown"));

    // Joined in the pool, they go to the first slot that is quite empty.
    const auto partner = layOut(1, LEFT, {450, 120});
    EXPECT_TRUE(rt::showsHandCursor(*partner));
    // The left half is dropped with its middle 41 to the left of the right one's, where the two
    // join. Slot 0 already holds a half, so the pair goes to slot 1.
    pupil.drag(partner, stranger->parent()->localToGlobal(place - QPointF(41, 0)));
    EXPECT_TRUE(pictureSlots[1]->isFull());
    EXPECT_FALSE(rt::showsHandCursor(*partner) || rt::showsHandCursor(*pictureSlots[1]));
    EXPECT_FALSE(pictureSlots[0]->isFull());
}

TEST_F(ChoosingTest, ARightHalfMayComeFirstAlsoWhereTheLeftOnesKnobWillLie) {
    ways::openModule(tablet, "KJ_QAP_CPM_v2");
    const auto pictureSlots = ways::puzzleSlots(pupil);
    pupil.drag(layOut(0, RIGHT, {600, 300}), pictureSlots[0]->localToGlobal({68, 55}));
    EXPECT_FALSE(pictureSlots[0]->isEmpty());
    // Dropped on the same point as the right half, so the side is decided by the half and not by
    // where it lands.
    pupil.drag(layOut(0, LEFT, {600, 300}), pictureSlots[0]->localToGlobal({68, 55}));
    EXPECT_TRUE(pictureSlots[0]->isFull());
}

TEST_F(ChoosingTest, TwinWordsTakeEitherPictureAndASilentAnswerOffersNoTap) {
    const auto page = ways::openModule(tablet, "KJ_QAP_FM_v2", [](rt::Value json) {
        json["data"].at(1)["question"].set("text", "train");
        json["data"].at(2)["question"].remove("sound");
    });
    // The same call leads to try_again in the next test. Here two pictures share the word train,
    // so either link is right.
    ways::linkAll(page, findAllWords(page), true);
    pupil.tap("submit_btn");
    page.waitToHear("finished");
    page.waitUntilFree();
    EXPECT_FALSE(rt::showsHandCursor(*pupil.waitFor(Thing::text("plane"))));
    EXPECT_TRUE(rt::showsHandCursor(*pupil.waitFor(Thing::text("bike"))));
}

TEST_F(ChoosingTest, ACheckForgetsThePickAndAResetRestsThePictures) {
    const auto page = ways::openModule(tablet, "KJ_QAP_FM_v2");
    const ways::Sets sets = findAllWords(page);
    ways::linkAll(page, sets, true);
    // Picks a picture just before the check. If the pick survived, the tap on another word after
    // the check would link the two, and the partner would no longer be the third word.
    pupil.tap(sets[0][2]);
    pupil.tap("submit_btn");
    page.waitToHear("try_again");
    pupil.tap(sets[1][0]);
    EXPECT_EQ(dynamic_cast<orvel::matching::SpiderObjectBaseView&>(*sets[0][2]).partnerItemView(),
              sets[1][2].get());

    pupil.tap("reset_btn");
    pupil.wait(100);
    EXPECT_TRUE(pupil.sees(sets[0][2]));
    EXPECT_FALSE(pupil.canTouch(Thing::of<orvel::findAndMatch::FindAndMatchImgItemView>()));
    EXPECT_FALSE(pupil.sees(Thing::text("train")));
}

}  // namespace
