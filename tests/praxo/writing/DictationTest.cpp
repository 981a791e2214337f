/*
 * Checks how a typed dictation is compared with its transcript, from the pairing of words through
 * the marked text to the exercise on screen. The first tests call the comparison directly on
 * strings; the container test checks that both text views count alike. The DictationTest cases
 * type into the running player, and the last checked text gives the score and the commit.
 */
#include "WritingTest.h"
#include "praxo/intensiveListening/TextContainers.h"
#include "praxo/writing/WritingColors.h"
#include "runtime/controls/Slider.h"

namespace {

using namespace praxo::intensiveListening;
using praxo::WritingColors;

// A pair holds the word's index in the transcript first and in the typed text second: "cat the"
// against "the cat" gives {0, 1}. Case matters, a closing full stop doesn't. A line break
// separates typed words, but in the transcript it needs a space beside it: "world.\nHow" counts as
// one word there, so "are" has index 2 against 3.
TEST(AlignmentTest, PairsTheWordsThatWereTypedInOrder) {
    const struct {
        QString typed, transcript;
        std::vector<TestStringSimilar::Pair> pairs;
    } cases[] = {
        {"I like apples", "I like apples.", {{0, 0}, {1, 1}, {2, 2}}},
        {"i like apple", "I like apples.", {{1, 1}}},
        {"Hello,world", "Hello, world!", {}},
        {"Hello world. How are you", "Hello world.\nHow are you?", {{0, 0}, {2, 3}, {3, 4}}},
        {"A cat.\nIt runs.", "A cat. It runs.", {{0, 0}, {1, 1}, {2, 2}, {3, 3}}},
        {"A cat.\nIt runs.", "A cat. \nIt runs.", {{0, 0}, {1, 1}, {2, 2}, {3, 3}}},
        {"cat the", "the cat", {{0, 1}}},
        {"like I apples", "I like apples", {{1, 0}, {2, 2}}},
        {"the the cat", "the cat", {{0, 0}, {1, 2}}},
        {"the dog", "the cat and the dog", {{0, 0}, {4, 1}}},
        {"is very very good", "is very very good", {{0, 0}, {1, 1}, {2, 2}, {3, 3}}},
        {"", "the cat", {}},
        {"the cat", " .", {}},
    };
    for (const auto& [typed, transcript, pairs] : cases)
        EXPECT_EQ(TestStringSimilar::instance().doCompare(typed, transcript).lastContent, pairs)
            << typed.toStdString();
}

/// Under each character: "+" missed, "-" wrong, "=" typed.
QString marksOf(const MarkedComparison& marked) {
    // Starts with every character as typed, then overwrites the runs by colour. A run's end is
    // exclusive.
    QString marks(marked.text().size(), '=');
    for (const auto& [format, begin, end] : marked.runs())
        for (int i = begin; i < end; ++i)
            marks[i] = format.color == WritingColors::ANSWER  ? '+'
                       : format.color == WritingColors::WRONG ? '-'
                                                              : '=';
    return marks;
}

TEST(MarkedComparisonTest, PutsInWhatWasMissedAndStrikesWhatIsWrong) {
    // Each row holds the typed text, the transcript, the merged text and its marks. In the first,
    // "i" is wrong and "I" is put in after it, while the wrong "apple" follows the missed
    // "apples.". Punctuation alone is filled in without a mark, as "Hello, world!" shows.
    const QStringList cases[] = {
        {"i like apple", "I like apples.", "i I like apples.apple", "-=++=====+++++++-----"},
        {"I like oranges", "I like apples", "I like apples oranges", "=======+++++++-------"},
        {"Hello world", "Hello, world!", "Hello, world!", "============="},
        {"The dog on mat", "The cat on the mat.", "The dog cat on the mat.",
         "====---=++++===++++===="},
        {"no", "Yes.", "no Yes.", "--=++++"},
        {"", "", "", ""},
    };
    for (const QStringList& row : cases) {
        const MarkedComparison marked(row[0], row[1]);
        EXPECT_EQ(marked.text(), row[2]);
        EXPECT_EQ(marksOf(marked), row[3]);
    }
    // With AsAnswer the missing closing full stop is marked as missed instead of being filled in
    // silently.
    EXPECT_EQ(marksOf({"Hi", "Hi.", MarkedComparison::Closing::AsAnswer}), "==+");
}

class DictationTest : public testing_support::WritingTest {
protected:
    // Two cells with one and three words, so four words make up the full score.
    static Value dictation() {
        return with(passage("CLZ_IA_PTD", {{"", {"+Hi."}, "talk.mp3"}, {"", {"+go on now"}}}),
                    "explain", Value::object({{"text", "why"}}));
    }
};

TEST_F(DictationTest, BothContainersCountLikeTheBoard) {
    const auto ground = [] { return std::make_shared<rt::Quad>(300, 80); };
    const auto input = std::make_shared<AnswerTextContainer>("a b |c", ground());
    // The "|" in the transcript stands for a line break, as the merged text below shows.
    input->answerText()->setText("a c");
    const auto result = std::make_shared<ReplaceTextContainer>("a x c", "a b |c", ground());
    // "a" and "c" are right and "b" is missing, so both containers must report 2 of 3; the extra
    // "x" doesn't change the total.
    for (const WordCount words : {input->doCheck(), result->doCheck()})
        EXPECT_EQ(std::pair(words.rightNum, words.total), std::pair(2, 3));
    EXPECT_EQ(result->replaceText()->text(), "a x b \nc");
}

TEST_F(DictationTest, CellsStayApartAndTheLastCheckCounts) {
    start({dictation()});
    pupil.tap(QPointF(500, 300));
    type(" Hi  go");
    check();
    pupil.tap(QPointF(700, 400));
    type(" now no");
    check();
    EXPECT_TRUE(pupil.sees(Thing::text("Hi. go on now no")));
    ways::goOn(pupil);
    // "Hi", "go" and "now" are right out of four words, which gives 75; the extra "no" costs
    // nothing. Counting the first check would give 2 of 4, or 50.
    EXPECT_EQ(run.scores(), Scores{75});
    // The commit holds the text as typed, without the added "on", and with the surplus spaces
    // reduced to single ones.
    EXPECT_EQ(committedTexts(), QStringList{"Hi go now no"});
}

TEST_F(DictationTest, TheCaretStaysAboveTheKeyboard) {
    start({passage("CLZ_IA_PTD", {{"", {"+a"}, "talk.mp3", "Amy"}, {"", {"+b"}, "", "Ben"}})});
    pupil.tap(QPointF(500, 340));
    pupil.wait(1000);
    // Twelve line breaks push the caret far down, so the page has to scroll to keep it in view.
    pupil.type(QString("line\n").repeated(12));
    pupil.wait(1000);
    expectInSight(pupil.areaOf("caret"));
}

TEST_F(DictationTest, TheSliderRestsInTheBackgroundAndTheNextRecordingCanBeReplayed) {
    start({dictation(), dictation()});
    const auto slider = pupil.waitFor<rt::Slider>();
    pupil.waitFor("btnPlay");
    EXPECT_EQ(slider->value(), 100);
    pupil.tap("btnPlay");
    pupil.goToBackground();
    // A minute away would use up the recording if it ran on; btnPause on return shows that it is
    // still in progress.
    pupil.wait(60'000);
    pupil.comeBack();
    EXPECT_TRUE(pupil.sees("btnPause"));

    ways::answerExercise(pupil, Attempt::Right);
    pupil.tap("btnExplain");
    // An open explanation locks playback, and the next exercise has to unlock it again.
    EXPECT_FALSE(pupil.canTouch("btnPlay"));
    ways::goOn(pupil);
    pupil.wait(2000);
    pupil.tap("btnPlay");
    pupil.waitFor("btnPause");
}

TEST_F(DictationTest, AScrollingFingerOpensNoKeyboard) {
    std::vector<Cell> cells;
    for (const char* name : {"Amy", "Ben", "Cat", "Dan", "Eve", "Fay", "Guy", "Hal"})
        cells.push_back({"", {"+a"}, "talk.mp3", name});
    start({passage("CLZ_IA_PTD", cells)});
    // Moves 180 up across the area where a tap would open the keyboard, so the player must tell a
    // drag from a tap.
    pupil.drag(QPointF(500, 480), QPointF(500, 300));
    pupil.wait(3000);
    EXPECT_FALSE(ways::isKeyboardOpen());
}

}  // namespace
