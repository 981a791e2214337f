/*
 * Plays the page where groups of letters are put into answer boxes by tap or drag. Each test calls
 * open first: it builds the word from the given texts and keeps the board and the sound that the
 * helpers and checks use. The board is then read as a string with one character for each box and a
 * dot for an empty one. A letter counts as placed as soon as its box is settled, even while it
 * still flies there, so some tests wait for the landing and others do not.
 */
#include "WordPageTest.h"
#include "orvel/sceneBehaviors/segmentTheWord/WordBoard.h"

namespace {

using orvel::segmentTheWord::WordBoard;

class SegmentTheWordTest : public WordPageTest {
protected:
    /// In order. All have one sound, but "k" has none; "c" is a key.
    ways::Reading open(const QStringList& texts) {
        const ways::Reading page = ways::openModule(tablet, "KJ_QA_SW_v2", [&](Value json) {
            Value components = Value::list();
            for (const QString& text : texts) {
                Value component = Value::object({{"text", text}, {"is_key", text == "c"}});
                if (text != "k") component.set("sound", componentOf(json)["sound"]);
                components.append(component);
            }
            questionOf(json).set("components", components);
            json.remove("explain");
        });
        // The path of the first component stands for all of them, so the first text must not be
        // "k", which has no sound.
        sound = page.exercise().questions[0]->questionComponents[0]->soundPath;
        board = pupil.waitFor<WordBoard>();
        return page;
    }

    QString boxes() const {
        QString letters(qsizetype(board->answerBar().getDesignX().size()), '.');
        // An index below 0 means that the letter lies in no box.
        for (const auto& group : board->groups())
            for (const auto& letter : group->letters)
                if (letter->answerGlobalIndex >= 0)
                    letters[letter->answerGlobalIndex] = letter->letter;
        return letters;
    }
    void tapGroup(const QString& text) {
        pupil.tap(words::letterOf(pupil, text));
        // A letter in flight takes no touch, so this waits for the landing.
        pupil.waitToTouch(words::letterOf(pupil, text));
    }

    QString sound;
    std::shared_ptr<WordBoard> board;
};

TEST_F(SegmentTheWordTest, GroupsKeepTheirGapsAndPushOthersOutWhole) {
    open({"sh", "a_e", "k"});
    shiftPage();
    // With its gap the group spans three boxes. From box 3 it would need box 5, but the last one
    // is 4, so it goes back.
    words::putGroup(pupil, "a_e", 3);
    EXPECT_EQ(boxes(), ".....");
    words::putGroup(pupil, "a_e", 0);
    // "sh" needs two boxes side by side. Box 1 is single between "a" and "e", so the group takes 3
    // and 4, and "k" then fills the gap.
    tapGroup("sh");
    tapGroup("k");
    EXPECT_EQ(boxes(), "akesh");
    EXPECT_EQ(pupil.all("WhiteBorder").size(), 4u);
    EXPECT_TRUE(pupil.sees("Slience"));
    EXPECT_TRUE(pupil.canTouch("submit_btn"));

    // "k" lands on the "h" and pushes out the whole "sh", so box 3 is empty too, as is box 1,
    // which "k" left.
    words::putGroup(pupil, "k", 4);
    EXPECT_EQ(boxes(), "a.e.k");
    EXPECT_EQ(pupil.all("WhiteBorder").size(), 5u);
    EXPECT_FALSE(pupil.canTouch("submit_btn"));
}

TEST_F(SegmentTheWordTest, EqualGroupsMayChangePlacesAndARightSubmitEndsDragging) {
    const ways::Reading page = open({"d", "a", "d"});
    // The first "d" goes into the last box and the second into the first: the answer is judged by
    // its letters, not by which group stands where.
    words::putGroup(pupil, "d", 2, 0);
    words::putGroup(pupil, "d", 0, 1);
    words::putGroup(pupil, "a", 1);
    pupil.tap("submit_btn");
    EXPECT_TRUE(page.hears("correct"));
    pupil.press(words::boxAt(pupil, 1));
    EXPECT_EQ(boxes(), "dad");
    pupil.lift();

    const QString spoken = page.exercise().questions[0]->questionStem->resources->soundPaths[1];
    page.waitToHear(spoken);
    pupil.tap(words::letterOf(pupil, "a"));
    EXPECT_TRUE(page.hears(sound));
    EXPECT_FALSE(page.hears(spoken));
}

TEST_F(SegmentTheWordTest, ALetterNeedNotWaitForTheOnesThatStillFly) {
    const ways::Reading page = open({"h", "o", "r", "s", "e"});
    for (const QString text : {"h", "o", "r", "s"})
        pupil.tap(words::letterOf(pupil, text));
    EXPECT_EQ(boxes(), "hors.");
    // "e" takes the box that "s" was given, though "s" may still be on its way. Pushed out, "s"
    // goes to the next free box, 4, when it is tapped.
    pupil.drag(words::letterOf(pupil, "e"), words::boxAt(pupil, 3));
    EXPECT_EQ(boxes(), "hore.");
    pupil.tap(words::letterOf(pupil, "s"));
    EXPECT_EQ(boxes(), "hores");
    pupil.tap("submit_btn");
    EXPECT_TRUE(page.hears("wrong"));
}

TEST_F(SegmentTheWordTest, ALetterThatIsHeldByItsTopFallsIntoTheBoxInWhichItLies) {
    open({"c", "a", "t"});
    const auto letter = words::letterOf(pupil, "a");
    const QPointF top(50, -15);
    // The finger holds the letter 15 above its top edge and ends 15 above box 1, while the letter
    // itself covers the box. The letter's place decides, not the finger's.
    pupil.drag(letter->localToGlobal(top), words::boxAt(pupil, 1).topLeft() + top);
    EXPECT_EQ(boxes(), ".a.");
}

TEST_F(SegmentTheWordTest, OnlyWrongGroupsGoHomeAndATipRefusesOtherLetters) {
    const ways::Reading page = open({"c", "a", "t"});
    // The taps spell "act". Only "t" is in its right box, so the submit sends "a" and "c" home and
    // leaves "t".
    for (const QString text : {"a", "c", "t"})
        tapGroup(text);
    pupil.tap("submit_btn");
    page.waitToHear("try_again");
    EXPECT_EQ(boxes(), "..t");

    pupil.tap("BtnHint");
    // After the hint, box 0 refuses the "a", and a tap sends it past that free box into box 1.
    words::putGroup(pupil, "a", 0);
    EXPECT_EQ(boxes(), "..t");
    tapGroup("a");
    EXPECT_EQ(boxes(), ".at");
}

TEST_F(SegmentTheWordTest, AFlightEndsWithTheHintOrAReset) {
    open({"c", "a", "t"});
    const auto letter = words::letterOf(pupil, "t");
    const QRectF home = pupil.areaOf(letter);
    for (const QString button : {"BtnHint", "reset_btn"}) {
        pupil.tap(letter);
        pupil.wait(100);
        trigger(button);
        pupil.wait(1200);
        // The home was measured once before both rounds, so the second round also shows that the
        // first left the letter exactly in place.
        EXPECT_EQ(pupil.areaOf(letter), home);
        EXPECT_TRUE(pupil.canTouch(letter));
    }
}

TEST_F(SegmentTheWordTest, AHeldGroupSoundsUntilItIsLetGoInWhateverWay) {
    const ways::Reading page = open({"c", "a", "t"});
    const std::vector<std::function<void()>> ends{
        [&] { pupil.cancelTouch(); },
        [&] { trigger("reset_btn"), pupil.lift(); },
        [&] { trigger("BtnLetter"), pupil.lift(); },
    };
    // The switch by "BtnLetter" has to be the last way, since it puts another question on the
    // board.
    for (const auto& end : ends) {
        pupil.press(words::letterOf(pupil, "a"));
        pupil.moveTo(words::boxAt(pupil, 0));
        pupil.wait(2000);
        EXPECT_TRUE(page.hears(sound));
        end();
        EXPECT_FALSE(page.hears(sound));
        // The dots are dropped because the number of boxes changes with that switch, from three to
        // five.
        EXPECT_EQ(boxes().remove('.'), "");
    }
    EXPECT_EQ(boxes(), ".....");
    pupil.tap("bg_btn");
    const orvel::QuestionVO& letters = *page.exercise().questions[1];
    EXPECT_TRUE(page.hears(letters.questionStem->resources->soundPaths[0]));
    words::putGroup(pupil, letters.questionComponents[0]->text, 0);
    EXPECT_NE(boxes(), ".....");
}

TEST_F(SegmentTheWordTest, TenLettersStandCloserAndGapsThatMakeNoWordAreDropped) {
    open({"straw", "b_e", "", "rry"});
    const std::vector<double> places = board->answerBar().getDesignX();
    // An assertion that ends the test, because the next line reads by index.
    ASSERT_EQ(places.size(), 10u);
    EXPECT_EQ(places[1] - places[0], 95);
    // "straw" fills 0 to 4, and "b" and "e" stand together in 5 and 6, since their gap would break
    // up "rry". The empty text takes no box, so "rry" starts at 7.
    EXPECT_EQ(words::letterOf(pupil, "rry")->correctIndex, 7);
}

}  // namespace
