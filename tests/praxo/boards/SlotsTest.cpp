/*
 * Plays the exercises in which tiles are put into fixed slots: words, pictures, single letters and
 * sentences. Each tile has a home with the same number, to which it returns when it is taken out
 * or pushed out by another. A test fills slots by taps, which take the next free one, or by drags
 * to a point on the screen, and then reads the layout back. After the check the tiles no longer
 * move.
 */
#include "praxo/boards/BoardTest.h"

namespace {

using scripted::exerciseOf;
using testing::ElementsAre;

class SlotsTest : public testing_support::BoardTest {
protected:
    /// The number of the tile in each slot, or a dot.
    QString layout(int count) {
        QString tiles(count, '.');
        // A tile counts only when its corner is that of the slot, so one in motion or at home
        // leaves a dot. Only the last digit of the name is kept, which is enough for up to ten
        // tiles.
        for (int slot = 0; slot < count; ++slot)
            for (const auto& tile : pupil.all("tile_*"))
                if (QPointF(tile->x(), tile->y()) == card(QString("target_%1").arg(slot)).corner())
                    tiles[slot] = tile->name().back();
        return tiles;
    }
    // Gestures take points on the screen while cards are placed within their parent, hence the
    // conversion.
    QPointF middleOf(const QString& name) {
        return card(name).parent()->localToGlobal(card(name).area().center());
    }
    /// Names that begin with "+" are keys.
    static Value pictures(const QString& module, const QStringList& names) {
        const Value exercise = exerciseOf(module, "", names);
        for (int i = 0; i < names.size(); ++i)
            componentOf(exercise, i).set("image", componentOf(exercise, i)["text"]);
        return exercise;
    }

    const Value words = exerciseOf("VR_I_VAO", "", {"ant|bee|cat"});
};

TEST_F(SlotsTest, TilesNeverSwapAndReturnFromWhereNothingIs) {
    open({words});
    tapTiles({0, 1, 2});
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    pupil.waitToTouch("btnSubmit");
    pupil.press("tile_0");
    pupil.moveTo(middleOf("target_2"));
    EXPECT_EQ(card("tile_2").look(), Look::Conflict);
    pupil.lift();
    // Tile 0 took slot 2 and tile 2 went home. It did not move to the slot that tile 0 had left.
    EXPECT_EQ(layout(3), ".10");
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    pupil.drag("tile_1", {800, 640});
    // A drop where there is neither slot nor home puts the tile back where it was.
    EXPECT_EQ(layout(3), ".10");
    pupil.drag("tile_1", middleOf("home_0"));
    pupil.tap("tile_0");
    EXPECT_EQ(layout(3), "...");
    // Dropped on the home of tile 0, tile 1 still goes to its own.
    EXPECT_EQ(card("tile_1").corner(), card("home_1").corner());
}

TEST_F(SlotsTest, APictureFallsIntoTheSlotThatItMostlyCovers) {
    open({pictures("REA_IAP_VI", {"a", "b", "c", "d", "e", "f"})});
    for (int i = 0; i < 6; ++i) {
        const QString number = QString::number(i);
        // Shifted by 0.3 of the width to the left, the picture still covers 0.7 of its own slot.
        const QPointF aside(card("target_" + number).area().width() * 0.3, 0);
        pupil.drag("tile_" + number, middleOf("target_" + number) - aside);
    }
    EXPECT_EQ(layout(6), "012345");
}

TEST_F(SlotsTest, ASecondFingerOrACancelledTouchLosesNoTile) {
    rt::Screen::current().stage()->multitouch = true;
    open({words});
    // Noted before the first finger moves anything.
    const QPointF second = middleOf("tile_1");
    pupil.press("tile_0");
    pupil.moveTo(middleOf("target_1"));
    pupil.press(second, 1);
    pupil.moveTo(middleOf("target_2"), 300, 1);
    pupil.lift(1);
    pupil.cancelTouch();
    // The second finger could not carry tile 1 away, and the cancelled touch sent tile 0 home.
    for (const QString tile : {"0", "1"})
        EXPECT_EQ(card("tile_" + tile).corner(), card("home_" + tile).corner());

    tapTiles({0, 1, 2});
    pupil.press("tile_2");
    pupil.moveTo(middleOf("home_2"));
    // Checked while tile 2 hangs on the first finger, far from its slot; it must still count
    // there, or the answer would be incomplete.
    pupil.press("btnSubmit", 1);
    pupil.lift(1);
    pupil.lift();
    EXPECT_EQ(layout(3), "012");
    ways::goOn(pupil);
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(SlotsTest, ATileHangsOnTheFingerWhereverTheBoardLies) {
    open({exerciseOf("LR_I_VS", "", {"cat"})});
    // Shift and scale make points on the board differ from points on the screen, so a forgotten
    // conversion would show.
    run.player->baseLayer()->setX(170);
    run.player->setScale(0.8);
    pupil.press("tile_1");
    pupil.moveTo({300, 250});
    const Card& tile = card("tile_1");
    // The finger holds the tile at the middle of its lower edge.
    const QPointF grip(tile.area().center().x(), tile.area().bottom());
    EXPECT_LT(QLineF(tile.parent()->localToGlobal(grip), {300, 250}).length(), 1);
    pupil.moveTo({300, 10});
    // The finger is higher, but the tile does not go above 125.
    EXPECT_EQ(tile.y(), 125);
    pupil.lift();
}

TEST_F(SlotsTest, AWrongTryBlinksAndResetsAndTheLastShowsTheSolution) {
    open({words});
    tapTiles({0, 2, 1});
    pupil.tap("btnSubmit");
    pupil.wait(250);
    // Only tile 0 is in its right slot, so it stays readable while the others blink.
    EXPECT_TRUE(pupil.sees("tile_0/txt") && !pupil.sees("tile_1/txt"));
    pupil.wait(2000);
    EXPECT_TRUE(pupil.sees("tile_1/txt") && pupil.sees("tryAgain"));
    // The wrong layout is still there with the hint to try again; the slots are emptied shortly
    // after.
    EXPECT_EQ(layout(3), "021");
    pupil.wait(400);
    EXPECT_EQ(layout(3), "...");
    tapTiles({1, 0, 2});
    pupil.tap("btnSubmit");
    EXPECT_TRUE(run.plays("snd_error"));
    pupil.waitToTouch("btnFinish");
    EXPECT_EQ(pupil.read("answer"), "ant bee cat");
    pupil.tap("tile_0");
    // The second wrong try was the last. The solution is shown beside the tiles, which keep their
    // wrong places and ignore the tap.
    EXPECT_EQ(layout(3), "102");
}

TEST_F(SlotsTest, EachSentenceOfTheSolutionStandsBesideItsSlotHoweverLongItIs) {
    run.config->maxTries = 1;
    const QString sentence = QStringList(12, "and then").join(' ');
    open({cellsOf("REA_I_P", {"=" + sentence, "=Then " + sentence, "=The end."})});
    ways::answerExercise(pupil, Attempt::Wrong);
    pupil.waitToTouch("btnFinish");
    const auto solution = pupil.all(Thing::of<rt::TextField>().in("answer"));
    ASSERT_EQ(solution.size(), 3u);
    for (int row = 0; row < 3; ++row) {
        // A sentence that wraps into several lines is centred on its slot, so the middles are
        // compared and not the top edges.
        const double slot = card(QString("target_%1").arg(row)).area().center().y();
        EXPECT_NEAR(pupil.areaOf(solution[row]).center().y(), slot, 1);
    }
}

TEST_F(SlotsTest, AFailedCommitLeavesTheAnswerAsItWas) {
    host.failing.insert(Key::A2P_LEARN_FINISH_EXERCISE);
    open({words});
    answerAndGoOn();
    pupil.waitToTouch("btnFinish");
    pupil.tap(middleOf("tile_0"));
    // The tap on a filled slot must not take the tile out, as the answer is still to be sent
    // again.
    EXPECT_EQ(layout(3), "012");
    pupil.tap("btnFinish");
    EXPECT_EQ(host.sent(Key::A2P_LEARN_FINISH_EXERCISE).size(), 2u);
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(SlotsTest, EqualTilesStandForEachOther) {
    open({pictures("REA_IAP_VI", {"a", "b", "a"}), pictures("IM4_IAP_IRO", {"+a", "+b", "+a"}),
          cellsOf("REA_I_P", {"=Run!", "=Jump!", "=Run!"})});
    for (int exercise = 0; exercise < 3; ++exercise) {
        // Tiles 0 and 2 are equal, so placing them in reverse order is right in all three kinds of
        // exercise.
        tapTiles({2, 1, 0});
        pupil.tap("btnSubmit");
        EXPECT_TRUE(pupil.sees("right"));
        ways::goOn(pupil);
    }
    EXPECT_THAT(run.scores(), ElementsAre(100, 100, 100));
}

TEST_F(SlotsTest, ThereIsASlotForEachPictureOfTheRightOrder) {
    open({pictures("IM4_IAP_IRO", {"x", "+a", "+b"}),
          pictures("REA_IAP_KVI", {"a", "b", "c", "d", "e", "f", "g"})},
         "teens");
    EXPECT_EQ(card("target_0").x(), 309);
    // Only the two names with a plus get slots. The third tap finds none free, and tile 0 stays at
    // home.
    tapTiles({1, 2, 0});
    EXPECT_EQ(card("tile_0").corner(), card("home_0").corner());
    checkAndGoOn();
    ways::waitForExercise(pupil);
    // Seven pictures need two rows: number 3 lies at y 135, number 6 at 290.
    EXPECT_EQ(card("home_3").corner(), QPointF(798, 135));
    EXPECT_EQ(card("home_6").corner(), QPointF(592, 290));
    EXPECT_NEAR(card("target_6").area().center().x(), 848 + 75.5, 0.01);
    answerAndGoOn();
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

TEST_F(SlotsTest, ManyTilesGetSmallerAndStayApartOnTheScreen) {
    const QStringList letters = QString("a b c d e f g h i j k l").split(' ');
    open({pictures("REA_IAP_VI", letters), exerciseOf("VR_I_VAO", "", {letters.join('|')})});
    for (int exercise = 0; exercise < 2; ++exercise) {
        ways::waitForExercise(pupil);
        // Collects homes and slots of one exercise together, so a tile may not overlap a slot
        // either. Edges that merely touch do not count as an overlap.
        QList<QRectF> taken;
        for (const QString row : {"tile_", "target_"})
            for (int i = 0; i < letters.size(); ++i) {
                const QRectF area = card(row + QString::number(i)).area();
                EXPECT_TRUE(QRectF(0, 125, 1024, 545).contains(area));
                for (const QRectF& other : taken)
                    EXPECT_FALSE(other.intersects(area));
                taken += area;
            }
        answerAndGoOn();
    }
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

TEST_F(SlotsTest, HalfARowOfPicturesScoresNothing) {
    openSkippable(pictures("REA_IAP_VI", {"a", "b", "c"}));
    tapTiles({0, 1});
    // Two of three tiles are right, but they do not earn two thirds.
    EXPECT_EQ(skipAndScore(), 0);
}

TEST_F(SlotsTest, HalfAColumnOfStripsScoresNothing) {
    openSkippable(words);
    tapTiles({0, 1});
    EXPECT_EQ(skipAndScore(), 0);
}

TEST_F(SlotsTest, APhraseWithACommaIsSpelledOnNarrowerTilesAndThenSpoken) {
    const Value phrase = exerciseOf("LR_I_VS", "", {"Yes, I do too"});
    open({withSound(phrase, componentOf(phrase), "a.mp3")});
    EXPECT_EQ(card("tile_0").x(), 16);
    EXPECT_NEAR(card("tile_0").area().width(), 76.6, 0.1);
    ways::answerExercise(pupil, Attempt::Right);
    // The spoken phrase takes the place of the usual sound for a right answer.
    EXPECT_TRUE(run.plays("a.mp3") && !run.plays("snd_right"));
    EXPECT_LE(pupil.areaOf("right").right(), 1024);
    ways::goOn(pupil);
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(SlotsTest, WithoutQuickFeedbackNextFollowsTheBoardAndBackLetsThePromptPlay) {
    run.config->quickFeedback = false;
    const Value heard = exerciseOf("VR_IA_VRA", "", {"ant|bee"});
    open({withSound(heard, questionOf(heard), "a.mp3")}, "teens");
    pupil.tap("btnBack");
    // The sound of the question goes on behind the back button, unlike that of a sound card in the
    // pairs exercises.
    EXPECT_TRUE(run.plays("a.mp3"));
    pupil.tap("btnContinue");
    tapTiles({0, 1});
    // No check is tapped here: filling the slots is enough to bring the finish button.
    pupil.waitToTouch("btnFinish");
    pupil.tap("tile_1");
    // Taking a tile out leaves the button in view but locks it until the slot is filled again.
    EXPECT_TRUE(pupil.sees("btnFinish") && !pupil.canTouch("btnFinish"));
    pupil.tap("tile_1");
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

}  // namespace
