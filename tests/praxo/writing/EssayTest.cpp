/*
 * Plays gap passages in a scripted player run and checks what the pupil sees and hears, what is
 * committed and how it is scored. The tests build exercises with passage(), with() and the two
 * helpers below, start them, act through pupil and ways, and then look at the screen, at
 * run.plays() or at run.scores(). An answer is scored only when its commit has succeeded, so a
 * test goes on or leaves before it reads the scores. The last test needs no player: it fits a
 * passage of its own and reads the letter size.
 */
#include "WritingTest.h"
#include "praxo/common/view/ScrollTextRenderer.h"
#include "praxo/essay/AdjustSubjectiveEssaySize.h"
#include "praxo/essay/PicItem.h"
#include "praxo/essay/SoundController.h"
#include "praxo/writing/SoundGroup.h"

namespace {

using namespace praxo::essay;
using praxo::SoundGroup;

class EssayTest : public testing_support::WritingTest {
protected:
    // The part before "|" is given: the pupil types "at" and "cat" is committed. The second gap
    // has two keys and takes either. The first cell has no gap but still takes id 1, so the gaps
    // belong to ids 2 and 3.
    static Value twoGaps() {
        return passage("CLZ_IQ_TLG2",
                       {{"Read."}, {"A ___", {"+c|at"}}, {"is <_>.", {"+red", "+big"}}});
    }
    static Value spoken(const QString& module) {
        return with(passage(module, {{"A ___", {"+a"}, "one.mp3"}, {"B ___", {"+b"}, "two.mp3"}}),
                    "explain", Value::object({{"text", "why"}}));
    }
};

TEST_F(EssayTest, RightGapsAreLockedAndWrongOnesGetTheirKey) {
    start({twoGaps()});
    // Enter moves from the first gap to the second, and after the last one it closes the keyboard,
    // which the first check must not open again.
    type("at\n<x\n");
    pupil.wait(1000);
    EXPECT_FALSE(ways::isKeyboardOpen());
    check();
    EXPECT_FALSE(ways::isKeyboardOpen());
    EXPECT_TRUE(ways::inputsOnScreen(pupil)[0]->isLock);
    // The second check ends the attempts: the keys appear as "red / big", and "more" typed after
    // it changes neither gap.
    check();
    pupil.type("more");
    EXPECT_TRUE(shownText().contains("red / big"));
    ways::goOn(pupil);
    // The cell without a gap commits nothing, so two texts are left. "<" typed into a gap becomes
    // "(". One of two gaps is right, hence 50.
    EXPECT_EQ(committedTexts(), (QStringList{"cat", "(x"}));
    EXPECT_EQ(run.scores(), Scores{50});
}

TEST_F(EssayTest, AGapGetsItsTickOnlyWithTheBlanksBesideGivenWords) {
    // The bracketed word is given and splits the key, but the blanks around it belong to the
    // pupil. "I " brings the blank before "am", while "happy" lacks the one after it, so the first
    // check shows no tick.
    start({passage("CLZ_IQ_TLG2", {{"<_>.", {"+I [am] happy"}}})});
    type("I \nhappy");
    check();
    EXPECT_FALSE(pupil.sees("right"));
    ways::answerExercise(pupil, Attempt::Right);
    EXPECT_TRUE(pupil.sees("right"));
    ways::goOn(pupil);
    EXPECT_EQ(run.scores(), Scores{100});
}

TEST_F(EssayTest, BackClosesTheKeyboardAndAFailedCommitGivesTheAnswerBack) {
    start({twoGaps(), twoGaps()});
    run.player->controller()->askToLeave();
    EXPECT_FALSE(ways::isKeyboardOpen());
    // The exit panel is open now, so these letters must not reach the gap below it.
    pupil.type("no");
    pupil.tap("btnContinue");
    EXPECT_EQ(ways::inputsOnScreen(pupil)[0]->realInput(), "");
    answerAndGoOn();
    ways::answerExercise(pupil, Attempt::Right);

    // The commit fails while leaving, so only the first exercise has a score. The second keeps its
    // answer, and goOn() sends it once the host accepts again.
    host.failing.insert(Key::A2P_LEARN_FINISH_EXERCISE);
    leave();
    EXPECT_EQ(run.scores(), Scores{100});
    host.failing.clear();
    ways::goOn(pupil);
    EXPECT_EQ(run.scores(), (Scores{100, 100}));
}

TEST_F(EssayTest, LeavingAfterAFailedFinishSendsTheAnswer) {
    start({twoGaps(), twoGaps()});
    answerAndGoOn();
    host.failing.insert(Key::A2P_LEARN_FINISH_EXERCISE);
    // This finish request fails, which leaves the answer of the second exercise unsent; leave()
    // has to send it for the second 100 to appear.
    answerAndGoOn();
    host.failing.clear();
    leave();
    EXPECT_EQ(run.scores(), (Scores{100, 100}));
}

TEST_F(EssayTest, WithoutQuickFeedbackNextRecordsAndUnfitDataAreSkipped) {
    run.config->quickFeedback = false;
    // The first passage has two gaps but only one key, so it does not fit and is skipped. The
    // single score, 50, comes from twoGaps().
    start({passage("CLZ_IQ_TLG2", {{"___ ___", {"+a"}}}), twoGaps()});
    answerAndGoOn(Attempt::Wrong);
    EXPECT_EQ(run.scores(), Scores{50});
}

TEST_F(EssayTest, ATestThatGoesOnAfterTheExitPanelCanStillBeTyped) {
    // With this switched off, leave() does not take the exercise away, and its gap must still
    // accept letters from the keyboard.
    run.config->submitRecordWithdraw = false;
    start({twoGaps()});
    ways::closeKeyboard(pupil);
    leave();
    ways::typeInto(pupil, ways::inputsOnScreen(pupil)[0], "at");
    EXPECT_TRUE(shownText().contains("cat"));
}

TEST_F(EssayTest, TheErrorBankAsksOnlyForWhatWasWrong) {
    // Stored answers come in two shapes, one with "correct" and one with "isCorrect", and both
    // must be understood. The first gap was right each time; the argument says whether the second
    // was.
    const auto last = [](bool second) {
        return with(twoGaps(), "last_answer",
                    Value::list({Value::object({{"id", 2}, {"choice", ""}, {"correct", true}}),
                                 Value::object({{"value", "red"}, {"isCorrect", second}})}));
    };
    run.config->needRecoverAnswer = true;
    start({last(false), last(true)});
    // The first gap is already filled from the stored answer, so the letters go straight into the
    // second one.
    type("big");
    check();
    ways::goOn(pupil);
    pupil.wait(2000);
    // Here both gaps were right last time, so there is no wrong one to single out and the whole
    // exercise is asked again with empty gaps.
    for (const auto& input : ways::inputsOnScreen(pupil))
        EXPECT_EQ(input->realInput(), "");
    answerAndGoOn();
    EXPECT_EQ(run.scores(), (Scores{100, 100}));
}

TEST_F(EssayTest, TheCursorStaysAboveTheKeyboardInEveryLayout) {
    std::vector<Value> exercises;
    // Each passage puts 30 lines before the gap, far more than fit above the keyboard, so the text
    // has to scroll by itself to show the cursor.
    for (const char* module : {"CLZ_IQ_TLG2", "TAS_IPQ_SQA2", "TAS_IAQ_SGF2", "TAS_IP_PLC"})
        exercises.push_back(passage(module, {{QString("Line|").repeated(30) + "___|End", {"+a"}}}));
    run.start(exercises);
    for (size_t i = 0; i < exercises.size(); ++i) {
        ways::waitForExercise(pupil);
        pupil.wait(1000);
        const auto text = pupil.waitFor<text::ITextRender>();
        // The frame is measured within the text, so it is moved by the text's place on the stage
        // before it is compared with screen and keyboard.
        expectInSight(text->lastFrame()->translated(text->localToGlobal({})));
        answerAndGoOn();
    }
}

TEST_F(EssayTest, TheVignetteGivesWayToTheText) {
    // "|" breaks a line: the first passage has 5 lines and leaves room for the picture once the
    // keyboard is closed, the second has 10 and does not.
    start({passage("CLZ_IQ_TLG2", {{"A|B|C|D|___", {"+a"}}}),
           passage("CLZ_IQ_TLG2", {{QString("Line|").repeated(9) + "___", {"+a"}}})});
    EXPECT_FALSE(pupil.sees("vignette"));
    ways::closeKeyboard(pupil);
    EXPECT_TRUE(pupil.sees("vignette"));
    answerAndGoOn();
    ways::waitForExercise(pupil);
    ways::closeKeyboard(pupil);
    EXPECT_FALSE(pupil.sees("vignette"));
}

TEST_F(EssayTest, ASentenceIsHeardAloneAndTheTopButtonWorksAfterAnExplanation) {
    start({spoken("TAS_IAP_PLC"), spoken("TAS_IAP_PLC")});
    pupil.wait(10'000);
    pupil.tap("two.mp3");
    EXPECT_TRUE(run.plays("two.mp3"));
    // The top button stops the sentence that is being heard alone.
    pupil.tap("sound/btnPlay");
    EXPECT_FALSE(run.plays("two.mp3"));

    ways::answerExercise(pupil, Attempt::Right);
    pupil.tap("btnExplain");
    // The explanation blocks the top button. The second exercise is of the same module and shows
    // that the block does not outlast the first.
    EXPECT_FALSE(pupil.canTouch("sound/btnPlay"));
    ways::goOn(pupil);
    pupil.wait(10'000);
    EXPECT_TRUE(pupil.canTouch("sound/btnPlay"));
    pupil.tap("two.mp3");
    EXPECT_TRUE(run.plays("two.mp3"));
}

TEST_F(EssayTest, ASoundGroupSeeksAcrossItsSoundsAndTellsItsEnd) {
    start({spoken("TAS_IAQ_SGF2")});
    // The unknown sound is left out of the group, so "two.mp3" gets index 1 and not 2.
    const auto group = std::make_shared<SoundGroup>(run.player->soundManager(),
                                                    QStringList{"one.mp3", "missing", "two.mp3"});
    QStringList told;
    rt::Lifetime life;
    for (const QString type : {"group_play", "group_stop", "stop", "group_complete"})
        group->on(type, life, [&, type] { told += type + QString::number(group->currentIndex()); });
    group->setCurrentPosition(10);
    group->play();
    // Positions are percentages of the whole group. 75 lies in the second sound, so the first is
    // stopped, told as group_stop0, and the second starts, told as group_play1.
    group->setCurrentPosition(75);
    // A quarter of the length is left to play after 75 percent; the 200 ms more let the end be
    // told.
    pupil.wait(qint64(group->length() / 4) + 200);
    EXPECT_EQ(group->currentPosition(), 100);
    group->play();
    // Playing after the end begins again at index 0. A jump to 100 then stops the group without
    // telling group_complete.
    group->setCurrentPosition(100);
    EXPECT_FALSE(group->isPlaying());
    EXPECT_EQ(told.join(' '),
              "group_play0 group_stop0 group_play1 stop1 group_complete1 group_play0 group_stop0");
}

TEST_F(EssayTest, ALargePictureMovesInItsWindowButLeavesNoGap) {
    start({spoken("TAS_IP_PLC")});
    const auto item = pupil.waitFor<PicItem>();
    const auto movie = std::make_shared<shellui::SUSkeletonMovie>(nullptr);
    movie->addChild(std::make_shared<rt::Quad>(428, 400));
    item->init(movie, false);
    pupil.tap("shiftLeft");
    pupil.wait(500);
    EXPECT_EQ(item->picture().left(), item->window().left() - 4);
    // Holding the button moves the picture until its right edge meets that of the window; then
    // there is nowhere left to go and the button disappears.
    pupil.hold("shiftRight");
    EXPECT_EQ(item->picture().right(), item->window().right());
    EXPECT_FALSE(pupil.sees("shiftRight"));
    // The finger moves 250 down, but the picture stops where its top edge meets that of the
    // window, so no gap opens above it.
    pupil.drag(QPointF(120, 150), QPointF(120, 400));
    EXPECT_EQ(item->picture().top(), item->window().top());

    ways::closeKeyboard(pupil);
    EXPECT_EQ(item->picture().center().y(), 420);
    EXPECT_FALSE(pupil.sees("shiftUp") || pupil.sees("shiftDown"));
}

TEST_F(EssayTest, ATranslationShowsTheWholePassageAndSpeaksAgainLater) {
    const Value exercise =
        with(passage("CLZ_IQ_PPP",
                     {{"A <font color=\"#FF0000\">red</font> cat", {}, "why.mp3"}, {" ___ on."}}),
             "explain", Value::object({{"text", "一只猫"}, {"sound", "why.mp3"}}));
    // The same exercise comes first and last, so its sound is asked for again after another
    // exercise has been played in between.
    run.start({exercise, twoGaps(), exercise});
    for (int round = 0; round < 2; ++round) {
        pupil.waitFor(Thing::text("A red cat ______ on."));
        pupil.tap("board");
        pupil.waitFor(Thing::text("一只猫"));
        pupil.tap("sounditem/btnPlay");
        EXPECT_TRUE(run.plays("why.mp3"));
        ways::goOn(pupil);
        // Going on must silence the explanation even in the middle of its sound.
        EXPECT_FALSE(run.plays("why.mp3"));
        if (round == 1) break;
        pupil.wait(2000);
        answerAndGoOn();
    }
    EXPECT_EQ(run.scores(), (Scores{100, 100, 100}));
}

TEST_F(EssayTest, ALongTranslationScrollsAndATapStillTurnsItBack) {
    start({with(passage("CLZ_IQ_PPP", {{"A cat."}}), "explain",
                Value::object({{"text", QString("一只猫|").repeated(40)}}))});
    pupil.tap("board");
    const auto area = pupil.waitFor<praxo::ScrollTextRenderer>()->scrollContainer();
    // The finger moves 300 up. More than 200 of that must arrive as scrolling, and the gesture
    // must not count as the tap that turns the translation back.
    pupil.drag({500, 600}, {500, 300});
    pupil.wait(3000);
    EXPECT_TRUE(pupil.sees("explainText"));
    EXPECT_GT(area->verticalPosition(), 200);
    pupil.tap(QPointF(500, 400));
    EXPECT_TRUE(pupil.sees("strBtn"));
}

TEST_F(EssayTest, OnlyAVeryLongPassageGetsSmallerLetters) {
    // Lines must be at least 1: each line brings one gap, and front() needs an input block to
    // exist.
    const auto sizeFor = [](int lines) {
        learning::ExerciseCell cell;
        cell.question.text = QString("Line <_>|").repeated(lines);
        EssayStyleFactory styles("kids");
        const AdjustSubjectiveEssaySize fitted({cell}, styles, 830);
        return fitted.blockManager()->inputBlock().front()->style.fontSize();
    };
    EXPECT_EQ(sizeFor(20), 26);
    // Between the limits the size shrinks with the length: 20 lines keep 26, 200 lines end at 16,
    // and 52 lie in between.
    EXPECT_THAT(sizeFor(52), testing::AllOf(testing::Lt(26), testing::Gt(16)));
    EXPECT_EQ(sizeFor(200), 16);
}

}  // namespace
