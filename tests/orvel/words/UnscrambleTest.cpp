/*
 * Plays three pages: letter blocks that spell a word, cards that make a sentence, and letters
 * followed by matching sentences with pictures. What the pupil sees is read as text: rows joins
 * the question row and the answer row of the first letter board with a bar, and line reads the
 * answer cards in reading order. On the first two pages open must run before the helpers that use
 * the board; the matching fixture opens its page while it is built. Many steps start from the
 * result of the one before, so their order matters.
 */
#include "WordPageTest.h"
#include "orvel/sceneBehaviors/unscrambleAndMatch/uiComponents/AnswerItem.h"

namespace {

using orvel::unscrambleTheWord::WordsContainer;

class UnscrambleTest : public WordPageTest {
protected:
    ways::Reading open(const QString& module, const QString& text, bool keepsOptions = true) {
        const ways::Reading page = ways::openModule(tablet, module, [&](Value json) {
            componentOf(json).set("text", text);
            if (!keepsOptions) json.remove("explain");
        });
        // A page without letter boards leaves this null, so rows, above and below are only for
        // pages with letters.
        board = words::boards(pupil).empty() ? nullptr : words::boards(pupil).front();
        return page;
    }

    QString rows() const {
        return words::lettersIn(board->questionRow()) + '|' + words::lettersIn(board->answerRow());
    }
    QPointF box(const WordsContainer& row, int index) const {
        return row.charBoxes()[index]->localToGlobal({36, 36});
    }
    QPointF above(int index) const { return box(board->questionRow(), index); }
    QPointF below(int index) const { return box(board->answerRow(), index); }

    QString line() const {
        auto cards = pupil.all(Thing("SentenceCardView").in("answerCtn"));
        // Sorted by row and then from left to right, because the order of the children need not be
        // the order on the page.
        std::ranges::sort(cards, {}, [](auto& card) { return std::pair(card->y(), card->x()); });
        QStringList texts;
        for (const auto& card : cards)
            texts << pupil.read(card);
        return texts.join(' ');
    }

    words::LetterBoard::Ptr board;
};

TEST_F(UnscrambleTest, BlocksAreTappedDraggedAndSwappedAlsoOnAWideScreen) {
    open("KJ_QAP_UW_v2", "cats");
    shiftPage();
    pupil.drag(above(0), below(2));
    EXPECT_EQ(rows(), " ats|  c ");
    // A drag within the question row changes nothing: the block goes back to its place.
    pupil.drag(above(1), above(0));
    EXPECT_EQ(rows(), " ats|  c ");
    // Box 2 holds the "c", so the two blocks swap, and "c" goes to the place that "a" left. The
    // next drag does the same from the answer row upwards.
    pupil.drag(above(1), below(2));
    EXPECT_EQ(rows(), " cts|  a ");
    pupil.drag(below(2), above(3));
    EXPECT_EQ(rows(), " cta|  s ");
    // Tapped blocks go to the first free box of the other row: "s" to place 0 above, then "t" to
    // box 0 below.
    pupil.tap(below(2));
    pupil.tap(above(2));
    EXPECT_EQ(rows(), "sc a|t   ");

    pupil.press(above(0));
    pupil.moveTo(below(3));
    pupil.cancelTouch();
    EXPECT_EQ(rows(), "sc a|t   ");
    pupil.press(above(3));
    trigger("reset_btn");
    pupil.lift();
    EXPECT_EQ(rows(), "cats|    ");
}

TEST_F(UnscrambleTest, RightLettersStayAndOnlyTwoTriesEarnTheCheckmark) {
    // Outer spaces go and the inner ones become one, as the panel reads "Ab a". The space gets no
    // box, so each row has three.
    const ways::Reading page = open("KJ_QAP_UW_v2", " Ab   a ");
    words::spell(pupil, *board, "abA");
    // A second finger holds a block while the submit is triggered; the answer must not be judged
    // until it is gone.
    pupil.press(below(0), 1);
    trigger("submit_btn");
    EXPECT_FALSE(page.hears("wrong"));
    pupil.cancelTouch(1);

    for (const QString next : {"aA", "Aa"}) {
        pupil.tap("submit_btn");
        page.waitUntilFree();
        // "b" is right and stays in box 1, so a block dropped on it is refused and both rows stay
        // as they are.
        pupil.drag(above(0), below(1));
        EXPECT_EQ(rows(), "A a| b ");
        words::spell(pupil, *board, next);
    }
    // This is the third submit, after "abA" was refused twice. The answer is right, but it came
    // too late for the checkmark.
    pupil.tap("submit_btn");
    pupil.waitToRead("answerTF", "Ab a");
    EXPECT_FALSE(pupil.sees("checkmark_movie"));

    pupil.tap("reset_btn");
    words::spell(pupil, *board, "Aba");
    pupil.tap("submit_btn");
    EXPECT_GT(pupil.waitFor("checkmark_movie")->localToGlobal({}).x(), below(2).x() + 10);
}

TEST_F(UnscrambleTest, ALongTextShrinksAndWithoutTheHintShowsNoBreaks) {
    open("KJ_QAP_UW_v2", "strawberry cake", false);
    EXPECT_NEAR(board->answerRow().width(), 900, 0.01);
    // The row is shrunk to 900 and centred: (1024 - 900) / 2 = 62.
    EXPECT_NEAR(board->answerRow().x(), 62, 1);
    // Box 10 is the "c" of "cake". In the question row it stands at 10 * 80 = 800, so no break is
    // shown there, while the answer row adds 42 before it. Both are places within the row, before
    // it is shrunk.
    EXPECT_DOUBLE_EQ(board->questionRow().charBoxes()[10]->x(), 800);
    EXPECT_DOUBLE_EQ(board->answerRow().charBoxes()[10]->x(), 842);
}

TEST_F(UnscrambleTest, ThePanelAndTheSpeakerTakeTurns) {
    const ways::Reading page = open("KJ_QAP_UW_v2", "a");
    const orvel::QuestionVO& question = *page.exercise().questions[0];
    const QString answer = question.questionComponents[0]->resources->soundPaths[0];
    words::spell(pupil, *board, "a");
    pupil.tap("submit_btn");
    pupil.tap("rightAnswerContainer");
    EXPECT_TRUE(page.hears(answer));
    pupil.tap("bg_btn");
    EXPECT_FALSE(page.hears(answer));
    // Cuts the speaker and starts the answer again, so that the next tap finds it playing and
    // stops it.
    pupil.tap("rightAnswerContainer");
    EXPECT_FALSE(page.hears(question.questionStem->soundPath));
    pupil.tap("rightAnswerContainer");
    EXPECT_FALSE(page.hears(answer));
}

TEST_F(UnscrambleTest, CardsGoWhereTheyAreDroppedAndAllGoBackAfterAWrongTry) {
    const ways::Reading page = open("KJ_QAP_US_v2", "we|like|cats");
    shiftPage();
    words::tapCards(pupil, {"we", "like"});
    // Dropped on the corner where "like" begins, the card goes in before it.
    pupil.drag(words::card("cats"), pupil.areaOf(words::card("like", true)).topLeft());
    EXPECT_EQ(line(), "we cats like");
    pupil.drag(words::card("cats", true), {300, 150});
    EXPECT_EQ(line(), "we like");
    EXPECT_FALSE(pupil.canTouch("submit_btn"));
    // "we" goes back and is then added at the end, so the submitted line is "like we cats", which
    // is wrong.
    pupil.tap(words::card("we", true));
    words::tapCards(pupil, {"we", "cats"});
    pupil.tap("submit_btn");
    page.waitUntilFree();
    EXPECT_EQ(line(), "");

    words::tapCards(pupil, {"we", "like", "cats"});
    pupil.tap("submit_btn");
    // A right answer shows its first card with a capital.
    EXPECT_EQ(line(), "We like cats");
    trigger("reset_btn");
    EXPECT_TRUE(pupil.canTouch(words::card("we")));
}

TEST_F(UnscrambleTest, ACardCanOpenOrCloseARowOfALongSentence) {
    const QStringList texts{"strawberries", "watermelons", "hamburgers", "sandwiches", "a", "b"};
    open("KJ_QAP_US_v2", texts.join('|'));
    words::tapCards(pupil, texts.first(4));
    const QRectF third = pupil.areaOf(words::card(texts[2], true));
    const QRectF fourth = pupil.areaOf(words::card(texts[3], true));
    // The test needs the fourth card to be on the second row, so it ends here if the cards ever
    // fit on one.
    ASSERT_GT(fourth.top(), third.top());
    // A card moved by only 50 over its own place must keep it.
    pupil.drag(words::card(texts[3], true), fourth.center() + QPointF(50, 0));
    EXPECT_EQ(line(), texts.first(4).join(' '));
    pupil.drag(words::card("a"), fourth.topLeft() + QPointF(9, 9));
    // 20 to the right of the middle of "hamburgers" means behind it, so "b" comes between that
    // card and "a".
    pupil.drag(words::card("b"), {third.center().x() + 20, third.center().y()});
    EXPECT_EQ(line(), "strawberries watermelons hamburgers b a sandwiches");
}

class UnscrambleAndMatchTest : public WordPageTest {
protected:
    /// With the stems "ab", "c" and "d".
    static void shorten(const Value& json) {
        for (int i = 0; const QString text : {"ab", "c", "d"})
            json["data"].at(i++)["question"].set("text", text);
    }
    void submitLetters(const QString& first) {
        for (int i = 0; const QString& text : QStringList{first, "c", "d"})
            words::spell(pupil, *words::boards(pupil)[i++], text);
        pupil.tap("submit_btn");
    }
    Thing sentence(int index) const { return words::linkItem(question(index), false); }
    Thing picture(int index) const { return words::linkItem(question(index), true); }
    const orvel::QuestionVO::Ptr& question(int i) const { return page.exercise().questions[i]; }

    // Opened while the fixture is built, so the questions are there from the first line of each
    // test.
    const ways::Reading page = ways::openModule(tablet, "KJ_QAP_UM_v2", shorten);
};

TEST_F(UnscrambleAndMatchTest, AfterWrongLettersTheAnswerCanBeShownAndHeard) {
    submitLetters("ba");
    pupil.tap("show_answer_btn");
    pupil.tap(Thing("tfText").showing("ab"));
    EXPECT_TRUE(page.hears(question(0)->questionStem->soundPath));
    pupil.tap(Thing("tfText").showing("c"));
    EXPECT_FALSE(page.hears(question(0)->questionStem->soundPath));
    // The first tap on "c" cut the sound of "ab" and started its own; this second one stops it.
    pupil.tap(Thing("tfText").showing("c"));
    EXPECT_FALSE(page.hears(question(1)->questionStem->soundPath));
    EXPECT_TRUE(words::boards(pupil).empty());
}

TEST_F(UnscrambleAndMatchTest, TheCheckForgetsAPickSoThatARightPairStays) {
    submitLetters("ab");
    pupil.drag(sentence(0), picture(0));
    pupil.drag(sentence(1), picture(2));
    pupil.drag(sentence(2), picture(1));
    // Leaves sentence 0 picked when the check comes. If the pick outlived it, the tap on picture 1
    // would link that picture with sentence 0 and break a right pair. Instead picture 1 becomes a
    // new pick, and sentence 1 joins it.
    pupil.tap(sentence(0));
    pupil.tap("submit_btn");
    pupil.tap(picture(1));
    pupil.tap(sentence(1));
    pupil.drag(sentence(2), picture(2));
    pupil.tap("submit_btn");
    EXPECT_TRUE(pupil.sees("checkmark_big_movie"));
}

TEST_F(UnscrambleAndMatchTest, AResetInTheSwitchOrInAFadePutsTheStripsBack) {
    // Measured before anything moves, and compared after each of the three resets.
    const QRectF strip = pupil.areaOf("imgAnswerBG");
    const auto resetAndLook = [&] {
        trigger("reset_btn");
        // Long enough for a switch or fade that went on in spite of the reset to show itself.
        pupil.wait(2500);
        EXPECT_EQ(pupil.areaOf("imgAnswerBG"), strip);
        EXPECT_FALSE(pupil.sees("tfText") || pupil.sees("checkmark_big_movie"));
        EXPECT_EQ(words::boards(pupil).at(0)->parent()->alpha(), 1);
    };
    submitLetters("ab");
    pupil.waitFor("MatchImgItemView");
    // The pictures are there, but the switch to the matching part is still under way when the
    // reset comes.
    pupil.wait(1000);
    resetAndLook();

    submitLetters("ba");
    pupil.tap("show_answer_btn");
    pupil.wait(500);
    resetAndLook();

    submitLetters("ab");
    for (const int i : {0, 1, 2})
        pupil.drag(sentence(i), picture(i));
    pupil.tap("submit_btn");
    // Here the reset comes after a fully right match, when the big checkmark has to go as well.
    pupil.wait(2500);
    resetAndLook();
}

}  // namespace
