/*
 * Plays the exercises in which words are put in order on a board that grows by rows. Tiles begin
 * above the board, and a tap or a drag brings them into the line, which the tests read back from
 * the places of the tiles. Later tests cover the time after the check: the sentence is read aloud,
 * the next button waits for it, and a commit that failed is sent again with the same answer.
 */
#include "praxo/boards/BoardTest.h"

namespace {

using scripted::exerciseOf;
using testing::ElementsAre;

class SentenceTest : public testing_support::BoardTest {
protected:
    /// The words on the board, as one reads them.
    QString line() {
        // The key is y before x, so the map sorts by row and then from left to right. Tiles of one
        // row must share exactly the same y. Those not below the board's top edge are still unused
        // and left out.
        std::map<std::pair<double, double>, QString> byPlace;
        for (const auto& tile : pupil.all("tile_*"))
            if (tile->y() > pupil.find("board")->y())
                byPlace[{tile->y(), tile->x()}] = pupil.read(tile);
        QStringList words;
        for (const auto& [place, word] : byPlace)
            words += word;
        return words.join(' ');
    }
    // A point at the tile's right edge, 20 above its bottom, where a dropped word goes after this
    // one.
    QPointF behind(const QString& tile) { return card(tile).area().bottomRight() - QPointF(0, 20); }

    const Value sentence = exerciseOf("REA_I_S", "", {"we|like|big|cats"});
};

TEST_F(SentenceTest, WordsGoWhereTheArrowPointsAndLeaveByATap) {
    open({sentence});
    tapTiles({0, 2, 3});
    pupil.press("tile_1");
    pupil.moveTo(behind("tile_0"));
    // The gap after tile 0 is where tile 2 begins, as tile 1 is not in the line yet.
    EXPECT_NEAR(pupil.areaOf("arrow").center().x(), card("tile_2").x(), 1);
    pupil.lift();
    EXPECT_EQ(line(), "we like big cats");
    EXPECT_TRUE(pupil.sees("btnSubmit") && !pupil.sees("arrow"));
    pupil.drag("tile_0", behind("tile_2"));
    EXPECT_EQ(line(), "like big we cats");
    // Dropping a word up here does not take it out: "cats" is still in the line below. Only the
    // tapped "big" leaves, and with a word unused the check button goes.
    pupil.drag("tile_3", {500, 150});
    pupil.tap("tile_2");
    pupil.wait(200);
    EXPECT_EQ(line(), "like we cats");
    EXPECT_FALSE(pupil.sees("btnSubmit"));
}

TEST_F(SentenceTest, TheBoardGrowsWithASecondRow) {
    const QString word(16, 'm');
    open({exerciseOf("REA_I_S", "", {word + "|" + word + "|" + word})});
    EXPECT_EQ(card("tile_0").area().width(), 400);
    tapTiles({0, 1, 2});
    // Two tiles of 400 fill a row, so the third starts a new one at the left.
    EXPECT_EQ(card("tile_2").corner(), QPointF(89, 508));
    EXPECT_EQ(pupil.areaOf("board").height(), 140);
}

TEST_F(SentenceTest, AWordFallsIntoTheRowThatIsNearestAlsoBackIntoItsOwn) {
    const QString wide(16, 'm');  // two of them fill a row
    open({exerciseOf("REA_I_S", "", {wide + "1|" + wide + "2|" + wide + "3|" + wide + "4"})});
    tapTiles({0, 1, 2});
    // Taken once, before anything moves, so that each drop below goes to a fixed place on the
    // screen. It lies in the right half of tile 2, whose own drop there changes nothing.
    const QPointF right = card("tile_2").area().center() + QPointF(150, 0);
    pupil.drag("tile_2", right);
    EXPECT_EQ(line().remove('m'), "1 2 3");
    for (const double below : {0, 85}) {
        // 300 to the left is the left half of tile 2, so the new word goes before it; 400 to the
        // right is behind it. 85 lower is beneath the last row, which still takes the word.
        pupil.drag("tile_3", right + QPointF(-300, below));
        EXPECT_EQ(line().remove('m'), "1 2 4 3") << below;
        pupil.drag("tile_3", right + QPointF(400, below));
        EXPECT_EQ(line().remove('m'), "1 2 3 4") << below;
    }
}

TEST_F(SentenceTest, NextWaitsUntilTheSentenceHasBeenRead) {
    open({withSound(sentence, componentOf(sentence), "a.mp3")});
    tapTiles({0, 1, 2, 3});
    pupil.tap("btnSubmit");
    EXPECT_EQ(line(), "We like big cats");
    EXPECT_EQ(pupil.read("rightText"), "We like big cats");
    pupil.wait(900);
    EXPECT_TRUE(run.plays("a.mp3") && !pupil.sees("btnFinish"));
    pupil.tap("btnFinish");
    // The board shows "We" with a capital after the check, but the words are sent as they were
    // given.
    EXPECT_EQ(run.committed().at(0)["raw"].at(0)["value"].toJson(),
              R"(["we","like","big","cats"])");
}

TEST_F(SentenceTest, TheSpeakerMovesForTheQuestionAndNotForTheReadSentence) {
    const Value heard = exerciseOf("REA_IA_SAT", "", {"we|like"});
    // Question and sentence share one file, so the sound alone cannot tell which is playing; the
    // frame of the speaker does.
    open({withSound(withSound(heard, questionOf(heard), "a.mp3"), componentOf(heard), "a.mp3")});
    const auto frameSoon = [&] {
        pupil.wait(400);
        EXPECT_TRUE(run.plays("a.mp3"));
        return pupil.waitFor<rt::MovieClip>("mcMic")->currentFrame();
    };
    tapTiles({0, 1});
    pupil.tap("btnSubmit");
    EXPECT_EQ(frameSoon(), 0);
    pupil.waitToTouch("btnFinish");
    pupil.tap("btnPlay");
    EXPECT_NE(frameSoon(), 0);
}

TEST_F(SentenceTest, ADoubleTapOnCheckOnlyChecksAndNextAtOnceLeavesTheNextExercisePlayable) {
    open({sentence, sentence});
    tapTiles({0, 1, 2, 3});
    pupil.doubleTap("btnSubmit");
    // The second tap must not count as a tap on the next button.
    EXPECT_EQ(pupil.read("txtFinish"), "1/2");
    pupil.tap("btnNext");
    pupil.waitToRead("txtFinish", "2/2");
    // Leaves time for anything the first exercise still had under way to disturb the second.
    pupil.wait(2000);
    answerAndGoOn();
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

TEST_F(SentenceTest, WhoeverKeepsTappingEmptiesTheBoardAndGetsFromCheckToTheNextExercise) {
    // Four intervals use up four exercises; the fifth keeps the last step from ending the series.
    open(std::vector(5, sentence));
    for (const int interval : {130, 180, 230, 280}) {
        const QString progress = pupil.read("txtFinish");
        // Tile 3 is tapped first and so stands first in the line. The taps on it go on until the
        // words behind it have left as well.
        tapTiles({3, 2, 1, 0});
        pupil.keepTapping("tile_3", interval, [&] { return line().isEmpty(); });
        pupil.wait(500);
        tapTiles({0, 1, 2, 3});
        // The same spot is tapped through check and next until the progress text changes.
        pupil.keepTapping("btnSubmit", interval,
                          [&] { return pupil.read("txtFinish") != progress; });
        ways::waitForExercise(pupil);
    }
}

TEST_F(SentenceTest, AFailedCommitLeavesTheBoardAndIsRepeatedWithTheSameAnswer) {
    host.failing.insert(Key::A2P_LEARN_FINISH_EXERCISE);
    open({exerciseOf("REA_IQ_SCR", "What do you like?", {"we|like|big|cats"})});
    answerAndGoOn();
    pupil.waitToTouch("btnFinish");
    // After the failure the answer and the solution stay in view; they go once the repeat has
    // succeeded.
    EXPECT_TRUE(pupil.sees("board") && pupil.sees("right"));
    EXPECT_TRUE(pupil.sees(Thing::text("What do you like?")));
    EXPECT_EQ(pupil.read("rightText"), "We like big cats");
    host.failing.clear();
    pupil.tap("btnFinish");
    EXPECT_EQ(host.sent(Key::A2P_LEARN_FINISH_EXERCISE).size(), 2u);
    EXPECT_THAT(run.scores(), ElementsAre(100));
    pupil.waitFor("btnComplete");
    EXPECT_FALSE(pupil.sees("board") || pupil.sees("right"));
}

TEST_F(SentenceTest, FinishAfterAFailedExitSendsAlsoWhatIsStillBeingRead) {
    run.config->maxTries = 1;
    // Without a copy of its own the sound would also be added to the first exercise, as both would
    // share their content.
    const Value spoken = sentence.clone();
    open({sentence, withSound(spoken, componentOf(spoken), "a.mp3")});
    answerAndGoOn();
    ways::waitForExercise(pupil);
    tapTiles({0, 1, 2, 3});
    pupil.tap("btnSubmit");
    host.failing.insert(Key::A2P_LEARN_FINISH_EXERCISE);
    // Leaves while the second sentence is being read, and sending fails. The tap on finish must
    // then deliver both answers.
    leave();
    host.failing.clear();
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

TEST_F(SentenceTest, ALineThatWasNeverCheckedIsNotRight) {
    openSkippable(sentence);
    tapTiles({0, 1, 2, 3});
    // All words are in the right order, but without a check the answer earns nothing.
    EXPECT_EQ(skipAndScore(), 0);
}

class LongSentenceTest : public SentenceTest, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Styles, LongSentenceTest, testing::Values("kids", "teens"));

TEST_P(LongSentenceTest, FitsBetweenItsQuestionAndTheButtons) {
    const QString words = QStringList(24, "grandmother").join('|');
    const Value asked = exerciseOf("REA_IQ_SCR", "", {words});
    questionOf(asked).set("text", QStringList(30, "question").join(' '));
    open({exerciseOf("REA_IP_SIC", "", {words}), asked}, GetParam());
    // The exercise without question text may use the screen from 125 down, the one with a long
    // question from 230. The last exercise ends with the finish button instead of next.
    const std::pair<double, QString> cases[] = {{125, "btnNext"}, {230, "btnFinish"}};
    for (const auto& [top, button] : cases) {
        ways::waitForExercise(pupil);
        for (const auto& tile : pupil.all("tile_*")) {
            EXPECT_GT(pupil.areaOf(tile).top(), top);
            EXPECT_LT(pupil.areaOf(tile).bottom(), pupil.areaOf("board").top());
        }
        ways::answerExercise(pupil, Attempt::Right);
        // Looked at again after the answer, when the words have moved down and the board has
        // grown.
        EXPECT_LE(pupil.areaOf("board").bottom(), pupil.areaOf(button).top());
        ways::goOn(pupil);
    }
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

}  // namespace
