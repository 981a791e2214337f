/*
 * Plays the exercises in which two columns are joined by lines, through taps and drags on the real
 * player. Most tests open one or more exercises, join cards, and compare the number of lines, the
 * buttons and the scores. Unlike a slot exercise, a partly right answer earns a share for each
 * right pair. The two columns are found by their text or, for pictures and sounds, by numbered
 * item names.
 */
#include "praxo/boards/BoardTest.h"

namespace {

using testing::ElementsAre;

class PairsTest : public testing_support::BoardTest {
protected:
    static Thing word(const QString& text) {
        return Thing("bg").in(Thing::of<Card>().showing(text));
    }
    void join(const Thing& one, const Thing& other) {
        pupil.tap(one);
        pupil.tap(other);
    }
    size_t lines() const { return pupil.all("line").size(); }

    // Must stay above the exercise, which is built from it during construction.
    const QStringList opposites{"big=small", "hot=cold", "up=down"};
    const Value matching = cellsOf("SA8_I_VMO", opposites);
};

TEST_F(PairsTest, ANewLineReplacesTheOldOnesAndAnAimlessDragChangesNothing) {
    open({matching});
    // The second tap takes the pick back, so the tap on "small" only begins a new pair and draws
    // nothing.
    join(word("big"), word("big"));
    pupil.tap(word("small"));
    EXPECT_EQ(lines(), 0u);
    pupil.drag(word("hot"), word("cold"));
    pupil.drag(word("down"), word("up"));
    join(word("small"), word("big"));
    EXPECT_TRUE(pupil.sees("btnSubmit"));

    pupil.press(word("big"));
    pupil.moveTo({30, 600});
    EXPECT_FALSE(pupil.sees("dashline"));
    pupil.moveTo({700, 600});
    EXPECT_LT(QLineF(pupil.areaOf("moviepointblue").center(), {700, 600}).length(), 1);
    pupil.moveTo(word("cold"));
    // A cancelled touch counts as no drop, even over a card that could be joined: the three lines
    // stay.
    pupil.cancelTouch();
    EXPECT_FALSE(pupil.sees("dashline"));
    EXPECT_EQ(lines(), 3u);

    pupil.drag(word("big"), word("cold"));
    // "big" leaves "small" and "cold" leaves "hot", so 3 - 2 + 1 lines remain and the check button
    // goes.
    EXPECT_EQ(lines(), 2u);
    EXPECT_FALSE(pupil.sees("btnSubmit"));
}

// Two separate taps on a card would cancel its pick; the second half of a double tap must not.
TEST_F(PairsTest, ADoubleTapJoinsLikeASingleOne) {
    open({matching});
    for (const QString& pair : opposites) {
        pupil.doubleTap(word(pair.section('=', 0, 0)));
        pupil.doubleTap(word(pair.section('=', 1)));
    }
    EXPECT_EQ(lines(), 3u);
}

TEST_F(PairsTest, HerOwnPairsCountFromTheVerdictOnAlsoWhenSheLeaves) {
    open({matching, matching});
    ways::answerExercise(pupil, Attempt::Wrong);
    leave();
    // One pair of three is right. The second exercise was not reached and gives no score.
    EXPECT_THAT(run.scores(), ElementsAre(33.33));
}

TEST_F(PairsTest, TheTeensCheckButtonGoesWithTheSolutionAndNotOnlyWhenNextComes) {
    const Value pictures = cellsOf("MAT_IQP_VP", opposites);
    run.config->maxTries = 1;
    open({pictures, pictures}, "teens");
    for (const int shift : {0, 1}) {
        ways::waitForExercise(pupil);
        // Shift 0 joins equal numbers and is right; shift 1 joins 0-1, 1-2 and 2-0, so every pair
        // is wrong.
        for (int i = 0; i < 3; ++i)
            join(QString("item_%1/bg").arg(i), QString("worditem_%1/bg").arg((i + shift) % 3));
        pupil.tap("btnSubmit");
        // After a right answer the button goes at once. After a wrong one it stays until the
        // solution, which is there within 1400 ms, and no other button has come by then.
        EXPECT_EQ(pupil.sees("btnSubmit"), shift == 1);
        if (shift == 1) pupil.wait(1400);
        EXPECT_FALSE(pupil.sees("btnSubmit") || pupil.sees("btnNext") || pupil.sees("btnFinish"));
        ways::goOn(pupil);
        EXPECT_FALSE(pupil.sees("btnSubmit") || pupil.sees("btnNext"));
    }
}

TEST_F(PairsTest, EqualTextsOrPicturesStandForEachOther) {
    const Value pictures = cellsOf("MAT_IQP_VP", {"one cat=", "a cat=", "a dog="});
    // Cells 0 and 1 differ in their texts but share a picture, so crossing them below must count
    // as right.
    for (int cell = 0; cell < 3; ++cell)
        pictures["data"].at(cell)["components"].at(0).set("image", cell < 2 ? "cat" : "dog");
    open({cellsOf("LA8_I_SQA", {"Is it big?=Yes.", "Is it red?=Yes.", "What is it?=A bus."}),
          pictures});
    // Equal texts cannot be told apart by a search, so the two answers are taken by position and
    // joined crosswise.
    const auto answers = pupil.all(word("Yes."));
    join(word("Is it big?"), answers[1]);
    join(word("Is it red?"), answers[0]);
    join(word("What is it?"), word("A bus."));
    checkAndGoOn();
    ways::waitForExercise(pupil);
    for (const auto& [picture, text] : {std::pair{0, 1}, {1, 0}, {2, 2}})
        join(QString("item_%1/bg").arg(picture), QString("worditem_%1/bg").arg(text));
    checkAndGoOn();
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

TEST_F(PairsTest, AFailedCommitIsRepeatedWithTheSamePairs) {
    host.failing.insert(Key::A2P_LEARN_FINISH_EXERCISE);
    open({matching});
    answerAndGoOn();
    pupil.tap("btnFinish");
    // Sent twice but scored once: the repeat carries the same answer instead of adding one.
    EXPECT_EQ(host.sent(Key::A2P_LEARN_FINISH_EXERCISE).size(), 2u);
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(PairsTest, TheFirstCellsNameGivesQuestionAndFirstTextOfItsExerciseOnly) {
    const Value named = cellsOf("LA4_IQ_SVM", opposites);
    // The part in brackets becomes the question, with the bar read as a space; the rest replaces
    // "big" on the first card.
    named["data"].at(0).set("name", "[Find the|opposites]large");
    open({named, cellsOf("LA4_IQ_SVM", opposites)});
    EXPECT_EQ(pupil.read("question_txt"), "Find the opposites");
    EXPECT_TRUE(pupil.sees(word("large")) && !pupil.sees(word("big")));
    answerAndGoOn();
    ways::waitForExercise(pupil);
    EXPECT_EQ(pupil.read("question_txt"), "");
    EXPECT_TRUE(pupil.sees(word("big")));
}

TEST_F(PairsTest, PicturesOfAnyCountBeginWithoutLinesAndEachPairScores) {
    const Value three = cellsOf("MAT_IQP_VP", opposites);
    // The loop answers three of the four exercises, so the last one only follows and is not
    // scored. One right pair gives 33.33 of three and 50 of two.
    open({three, cellsOf("MAT_IQP_VP", {"a=", "b="}),
          cellsOf("MAT_IQP_VP", opposites + QStringList{"in=out"}), three});
    for (const Attempt attempt : {Attempt::Wrong, Attempt::Wrong, Attempt::Right}) {
        ways::waitForExercise(pupil);
        EXPECT_EQ(lines(), 0u);
        EXPECT_FALSE(pupil.sees("wrong") || pupil.sees("pointblue"));
        answerAndGoOn(attempt);
    }
    EXPECT_THAT(run.scores(), ElementsAre(33.33, 50, 100));
}

TEST_F(PairsTest, AButtonSoundsWhenItIsPickedOrReachedByALine) {
    const Value sounds = cellsOf("MAT_IAP_VSP", opposites);
    // The result can be dropped because the sound is set in the shared content.
    withSound(sounds, questionOf(sounds, 1), "b.mp3");
    open({withSound(sounds, questionOf(sounds, 0), "a.mp3")});
    EXPECT_FALSE(run.plays("a.mp3"));
    pupil.tap("sounditem_0/bg");
    EXPECT_TRUE(run.plays("a.mp3"));
    pupil.press("item_1/bg");
    pupil.moveTo({512, 20});
    // The finger is at y 20, but the point stops at 201.
    EXPECT_NEAR(pupil.areaOf("moviepointblue").center().y(), 449 - 248, 1);
    pupil.moveTo("sounditem_1/bg");
    pupil.lift();
    EXPECT_TRUE(run.plays("b.mp3") && !run.plays("a.mp3"));
    pupil.tap("btnBack");
    EXPECT_FALSE(run.plays("b.mp3"));
    pupil.tap("btnContinue");

    ways::answerExercise(pupil, Attempt::Right);
    pupil.tap("sounditem_0/bg");
    EXPECT_TRUE(run.plays("a.mp3"));
    // After the verdict a sound can still be played, but a drag must not alter the answer, hence
    // the full score.
    pupil.drag("sounditem_0/bg", "item_1/bg");
    ways::goOn(pupil);
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

}  // namespace
