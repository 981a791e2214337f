/*
 * Types answers in several modules, and chooses them from lists in cloze passages, to check how
 * keys are compared, how the layout makes room for line and keyboard, and when the keyboard opens
 * or stays away. The typing tests use the shared fixture as it is. The cloze tests add access to
 * the gaps of the running controller, so that lists can be opened and options chosen by index.
 */
#include "WritingTest.h"
#include "praxo/cloze2/ClozeBaseController2.h"

namespace {

using TypingTest = testing_support::WritingTest;

TEST_F(TypingTest, AWrongTryEmptiesTheLineAndKeysCountOnceInEveryModule) {
    start({passage("TAS_IA_LAID", {{"", {"+a"}}}),
           passage("TAS_IQ_STT", {{"Say ____", {"+un|happy", "+not [very] happy"}}})});
    answerAndGoOn();
    pupil.wait(2000);
    expectInSight(pupil.areaOf("inputbg"));
    // The wrong try must empty the line: if it did not, the second try would read "hapyyhappy".
    // Being right then still gives 100.
    type("hapyy");
    check();
    EXPECT_FALSE(ways::isKeyboardOpen() || pupil.sees("btnSubmit"));
    pupil.tap(QPointF(90, 410));
    type("happy");
    check();
    // Both keys are shown in full, with the given parts "un" and "very" put in.
    EXPECT_EQ(pupil.read("rightBoard"), "unhappy / not very happy");
    ways::goOn(pupil);
    EXPECT_EQ(run.scores(), (Scores{100, 100}));
}

TEST_F(TypingTest, BlanksThatNobodySeesMakeNoAnswerWrong) {
    start({passage("TAS_IQ_STT", {{"Say it.", {"+a dog "}}}),
           passage("CLZ_IQ_TLG2", {{"It is <_>.", {"+a  dog"}}})});
    for (int exercise = 0; exercise < 2; ++exercise) {
        ways::waitForExercise(pupil);
        type("a x dog");
        // Four steps left from the end of "a x dog" put the cursor right after "x", so the
        // backspace leaves "a  dog" with two blanks. It must match a key with one blank and a
        // trailing one as well as a key with two.
        for (int letter = 0; letter < 4; ++letter)
            pupil.pressKey(Qt::Key_Left);
        type("\b");
        EXPECT_EQ(ways::inputsOnScreen(pupil)[0]->realInput(), "a  dog");
        check();
        ways::goOn(pupil);
    }
    EXPECT_EQ(run.scores(), (Scores{100, 100}));
}

TEST_F(TypingTest, CharactersThatNoKeyHasAreTypedAsPlainOnes) {
    // Holds an ellipsis, a curly apostrophe, two kinds of hard blank, a long dash and full-width
    // punctuation. Each must equal the plain characters typed below, such as "..." for the
    // ellipsis.
    const QString key = u"+Well… I’m\u00A0fine—thanks,&nbsp;Tom。And you，Ben？"_qs;
    start({passage("TAS_IQ_STT", {{"Say ____", {key}}}), passage("CLZ_IQ_TLG2", {{"<_>.", {key}}}),
           passage("CLZ_IA_PTD", {{"", {key}}})});
    for (const char* module : {"TAS_IQ_STT", "CLZ_IQ_TLG2", "CLZ_IA_PTD"}) {
        ways::waitForExercise(pupil);
        // This module opens its keyboard only after a tap on the text.
        if (module == QString("CLZ_IA_PTD")) pupil.tap(QPointF(500, 300));
        type("Well... I'm fine-thanks, Tom. And you, Ben?");
        check();
        ways::goOn(pupil);
    }
    EXPECT_EQ(run.scores(), (Scores{100, 100, 100}));
}

TEST_F(TypingTest, LetterSlotsKeepTheirWidthAndFitTheLine) {
    start({passage("TAS_IA_LAID", {{"", {"+William will swim with Emily tomorrow"}}})});
    const auto line = pupil.waitFor<text::ITextRender>();
    const double empty = line->textWidth();
    EXPECT_LE(empty, 790);
    type("William will");
    // The empty slots already take the width of the letters, so the line does not jump while it is
    // being filled.
    EXPECT_NEAR(line->textWidth(), empty, 1);
    type(" swim with Emily tomorrow");
    check();
    // The line is centred on its background, so it ends half its width to the right of the centre;
    // the tick must stand beyond that.
    const double lineEnd = pupil.areaOf("inputbg").center().x() + line->textWidth() / 2;
    EXPECT_GT(pupil.areaOf("right").left(), lineEnd);
}

TEST_F(TypingTest, ALongQuestionStaysBetweenItsInstructionAndTheLine) {
    const QString story = QString("The quick fox jumps over the lazy dog. ").repeated(4);
    start({passage("TAS_IPQ_SQA", {{story, {"+a"}}}), passage("TAS_IPQ_SQA", {{"Who?", {"+a"}}})});
    ways::closeKeyboard(pupil);
    const QRectF question = pupil.areaOf("question_txt");
    EXPECT_GT(question.top(), pupil.areaOf("txtName").center().y());
    EXPECT_GT(question.top(), pupil.areaOf("board").top());
    EXPECT_LT(question.bottom(), pupil.areaOf("inputbg").top());
    answerAndGoOn();
    ways::waitForExercise(pupil);
    // A short question gets its full size even right after a long one.
    EXPECT_EQ(pupil.waitFor<rt::NativeTextRenderer>("question_txt")->format().size, 33);
}

TEST_F(TypingTest, ThePlayerComesDownWhenTheRunEndsDuringTyping) {
    start({passage("TAS_IQ_VTT", {{"猫", {"+cat"}}})});
    pupil.wait(1000);
    // The player is moved up by 70 while the keyboard is open. Destroying it in that state must
    // undo the shift and close the keyboard.
    EXPECT_NEAR(run.player->y(), -70, 0.01);
    run.player->destroy();
    EXPECT_EQ(run.player->y(), 0);
    EXPECT_FALSE(ways::isKeyboardOpen());
}

TEST_F(TypingTest, TheKeyboardStaysAwayFromAnExitPanelThatOutlivesItsModule) {
    start({passage("TAS_IA_LAID", {{"", {"+a"}}}), passage("TAS_IQ_STT", {{"Say it.", {"+a"}}})});
    ways::answerExercise(pupil, Attempt::Right);
    pupil.tap("btnNext");
    // Asks to leave while the next module is still on its way. That module must not open its
    // keyboard under the panel, but has to accept typing once the panel is gone.
    run.player->controller()->askToLeave();
    pupil.wait(3000);
    EXPECT_TRUE(pupil.sees("btnContinue"));
    EXPECT_FALSE(ways::isKeyboardOpen());
    pupil.tap("btnContinue");
    ways::typeInto(pupil, ways::inputsOnScreen(pupil)[0], "a");
}

class ClozeTest : public testing_support::WritingTest {
protected:
    // Gap 0 has the wrong option "go", which carries a sound, and gap 1 is the third cell, pushed
    // down by eight lines so that its list opens low on the screen.
    static Value cloze() {
        const Value exercise = passage("CLZ_IQ_PCLZ", {{"I ___", {"go", "+went"}, "go.mp3"},
                                                       {QString("|Line").repeated(8)},
                                                       {"a ___", {"+cat", "an", "to"}}});
        exercise["data"].at(0)["components"].at(0).set("sound", "go.mp3");
        return exercise;
    }
    praxo::cloze2::ClozeAnswerContainer::Ptr gap(int index) {
        using Cloze = praxo::cloze2::ClozeBaseController2;
        // Throws if the running exercise is no cloze or has no gap with this index.
        return dynamic_cast<Cloze&>(*run.player->controller()).gaps().at(index);
    }
    void choose(int index, const QString& option) {
        pupil.tap(gap(index));
        // The dot belongs to the label of an option, so the same word in the passage is not taken
        // for it.
        pupil.tap(Thing::textWith("." + option));
    }
};

TEST_F(ClozeTest, OneListIsOpenAtATimeAndEveryGapNeedsAChoice) {
    start({cloze(), cloze()});
    choose(0, "went");
    choose(0, "go");
    EXPECT_TRUE(run.plays("go.mp3"));
    // Gap 0 was chosen twice, gap 1 not yet, and sending needs a choice in both.
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    pupil.tap(gap(0));
    pupil.tap(gap(1));
    pupil.wait(1000);
    EXPECT_FALSE(gap(0)->isOpen());
    EXPECT_LE(pupil.areaOf(gap(1)->optionContainer()).bottom(), 618);
    pupil.tap(Thing::textWith(".cat"));
    check();
    // The right gap is locked after the first check; the second check shows the key "went" for the
    // wrong one.
    EXPECT_FALSE(pupil.canTouch(gap(1)));
    check();
    EXPECT_TRUE(shownText().contains("went"));

    ways::goOn(pupil);
    pupil.wait(2000);
    choose(0, "go");
    EXPECT_TRUE(run.plays("go.mp3"));
    leave();
    // One of two gaps was right. The second exercise was left with a gap still open and adds no
    // score.
    EXPECT_EQ(run.scores(), Scores{50});
}

TEST_F(ClozeTest, AScrollingFingerOpensAndChoosesNothing) {
    start({passage("CLZ_IQ_PCLZ", {{QString("Line|").repeated(6) + "___", {"go", "+went"}},
                                   {QString("|Line").repeated(20)}})});
    pupil.drag(gap(0), QPointF(500, 200));
    pupil.wait(3000);
    EXPECT_FALSE(gap(0)->isOpen());
    pupil.tap(gap(0));
    pupil.wait(1000);
    pupil.drag(gap(0)->optionContainer()->options()[0], QPointF(300, 200));
    pupil.wait(3000);
    // -1 means that nothing has been chosen; the drag across an option only scrolls, and the list
    // stays open.
    EXPECT_EQ(gap(0)->selectedIndex(), -1);
    EXPECT_TRUE(gap(0)->isOpen());
}

}  // namespace
