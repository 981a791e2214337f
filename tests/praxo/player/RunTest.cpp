/*
 * Plays whole runs in the player against a scripted host and checks what the host gets: the
 * committed records, the messages and the steps. A test hands its exercises to run.start(), acts
 * as the pupil through buttons, and makes the host refuse a call by listing it in host.failing or
 * leave it open by erasing its answer. The recurring rule is that answers which are done reach the
 * host, that a failed commit can be repeated, and that an exercise still open is not recorded. Ids
 * in the records are places in the queue, counted from 1.
 */
#include "clientlib/subapp/PlatformFailure.h"
#include "learning/TemplateManager.h"
#include "praxo/testing/PlayerTest.h"

namespace {

using praxo::LearningsConst;
using rt::Value;
using scripted::exerciseOf;
using testing::ElementsAre;
using testing::IsEmpty;

// In the options a leading "+" marks a right one. These values are shared by the tests, so a test
// that needs a variant clones first.
const Value WORDS = exerciseOf("SA2_IQ_SGF", "I ___ Tom.", {"+am", "is"});
const Value TRUE_OR_FALSE = exerciseOf("TF_IQ_STF", "Fish swim.", {"+T", "F"});
const Value UNKNOWN = exerciseOf("XX_I_NONE", "", {});

// The question is a sound file, which makes the exercise depend on a resource that can be loaded,
// kept or missing.
Value heard(const QString& sound) {
    return exerciseOf("SA2_IA_VATM", Value::object({{"sound", sound}}), {"+cat", "cap"});
}

class RunTest : public testing_support::PlayerTest {
protected:
    // Waits for the commit, so it fails by timeout if none is sent. It expects a plain list of
    // records; a timed test commits a pair of records and seconds and cannot be read this way.
    QString committedIds() {
        pupil.waitUntil("a commit", [&] { return run.committed().isList(); });
        const Value records = run.committed();
        QStringList ids;
        for (const Value& record : records.items())
            ids += record["eid"].text();
        return ids.join(',');
    }
    // Counts attempts, those that failed included.
    size_t commits() const { return host.sent(Key::A2P_LEARN_FINISH_EXERCISE).size(); }
    void waitForTheEnd() {
        pupil.waitUntil("the run ends", [&] { return host.hasQuit; });
    }
};

// Exercise 1 has been done once and the others not at all, so the run resumes at the second,
// "2/4", and commits only 2, 3 and 4.
TEST_F(RunTest, AResumedRunGoesThroughItsModulesToTheReport) {
    run.startData.set(
        "exes", Value::fromJson(R"([{"id":1,"finished_times":1},{"id":2},{"id":3},{"id":4}])"));
    run.start({WORDS, WORDS, exerciseOf("LA_I_SCS", "", {"+I am.", "I is."}), TRUE_OR_FALSE});
    const auto first = ways::waitForExercise(pupil);
    EXPECT_EQ(pupil.read("txtTitle"), "Unit 3 > Listen and choose");
    EXPECT_EQ(pupil.read("txtFinish"), "2/4");
    answerAndGoOn();
    // The third exercise has another code but is played by the same module object as the second.
    // True or false needs a different one.
    EXPECT_EQ(ways::waitForExercise(pupil), first);
    answerAndGoOn(Attempt::Wrong);
    EXPECT_NE(ways::waitForExercise(pupil), first);
    answerAndGoOn();
    EXPECT_EQ(committedIds(), "2,3,4");
    EXPECT_THAT(run.scores(), ElementsAre(100, 0, 100));
    EXPECT_GT(run.committed().at(1)["statistics"]["exercise_spend_time"].toNumber(), 2500);
    pupil.tap("btnComplete");
    EXPECT_TRUE(host.hasQuit);
    EXPECT_FALSE(host.isWaiting);
    // Each exercise reports an enter. The first two are followed by two next steps, the last by
    // one and then by the commit.
    EXPECT_EQ(host.steps.join(' ').remove("_exercise"),
              "enter next next enter next next enter next commit");
}

// Places 1, 2, 4, 5 and 7 cannot be played: an unknown code, too many options, data of the wrong
// type, a single option. They get no record, but the others keep their places, hence "3,6".
TEST_F(RunTest, WhatCannotBePlayedIsSkippedWithoutARecord) {
    const Value sixOptions = exerciseOf("SA2_IQ_SGF", "?", {"+a", "b", "c", "d", "e", "f"});
    const Value oneOption = exerciseOf("TF_IQ_STF", "?", {"+T"});
    run.start(
        {UNKNOWN, UNKNOWN, WORDS, sixOptions, Value::object({{"data", 5}}), WORDS, oneOption});
    answerAndGoOn();
    answerAndGoOn();
    EXPECT_EQ(committedIds(), "3,6");
    EXPECT_THAT(messages(), IsEmpty());
    pupil.tap("btnComplete");
}

TEST_F(RunTest, WithoutExercisesSheIsToldAndTheRunEnds) {
    run.start({});
    waitForTheEnd();
    EXPECT_THAT(messages(), ElementsAre(LearningsConst::MSG_EXERCISE_DATA_ERROR));
}

// Here the queue ends in exercises of unknown code, which does bring a message, and the refused
// commit brings the second. The three commits are the one at the end of the run, the one that
// btnBack tries again, and the one from btnFinish that succeeds.
TEST_F(RunTest, AnUnknownLastModuleCostsNoAnswersEvenWhenTheCommitFails) {
    host.failing = {Key::A2P_LEARN_FINISH_EXERCISE};
    run.start({WORDS, UNKNOWN, UNKNOWN});
    answerAndGoOn();
    pupil.waitToTouch("btnFinish");
    EXPECT_THAT(messages(), ElementsAre(LearningsConst::MSG_EXERCISE_DATA_ERROR,
                                        LearningsConst::COMMIT_ERROR_MSG));
    pupil.tap("btnBack");
    pupil.waitToTouch("btnFinish");
    host.failing = {};
    pupil.tap("btnFinish");
    pupil.tap("btnComplete");
    EXPECT_EQ(commits(), 3u);
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

// The files of the following exercise are loaded ahead. Going on to exercise 2 therefore asks for
// the sound of exercise 3, and the run ends there, before exercise 2 is played, with the one
// answer it has.
TEST_F(RunTest, AMissingFileOfTheNextExerciseEndsTheRunWithItsAnswers) {
    run.start({WORDS, WORDS, heard("missing.mp3")});
    answerAndGoOn();
    pupil.tap("btnComplete");
    EXPECT_EQ(committedIds(), "1");
    EXPECT_THAT(messages(), ElementsAre(LearningsConst::ASSETS_ERROR_MSG));
    EXPECT_EQ(host.sent(Key::A2P_LEARN_PACK_ASSETS_ERROR).size(), 1u);
}

// A missing sound is only reported to the host and the exercise goes on. Without the layout
// nothing can be shown, so the second run, which has a host of its own, ends with a message.
TEST_F(RunTest, TheCommonSkinMayLackASoundButNotItsLayout) {
    files.remove("sub_app/mobile_learning/sound/snd_right.mp3");
    run.start({WORDS});
    ways::answerExercise(pupil, Attempt::Right);
    EXPECT_THAT(host.errors, ElementsAre("get_sound_asset_error"));

    files.remove("sub_app/mobile_learning/cfg/common_kids_cfg.xml");
    scripted::Rehearsal second;
    second.start({WORDS});
    pupil.waitUntil("the run ends", [&] { return second.host->hasQuit; });
    EXPECT_EQ(second.host->sent(Key::A2P_LEARN_SHOW_MSG_PANEL).at(0).data.at(0).text(),
              LearningsConst::ASSETS_ERROR_MSG);
}

// The sounds are needed in the order a, b, c, b, d. During the third exercise c is current and b
// is next, so b must survive; during the fourth b and d are kept and c is dropped; the last has no
// successor and keeps d alone.
TEST_F(RunTest, OnlyTheFilesOfThisExerciseAndTheNextAreKept) {
    run.start({heard("a.mp3"), heard("b.mp3"), heard("c.mp3"), heard("b.mp3"), heard("d.mp3")});
    for (const char* expected : {"ab", "bc", "bc", "bd", "d"}) {
        ways::answerExercise(pupil, Attempt::Right);
        QString kept;
        for (const QChar name : QString("abcd"))
            if (run.player->soundManager()->getSoundObject(name + QString(".mp3"), "group_default"))
                kept += name;
        EXPECT_EQ(kept, expected);
        ways::goOn(pupil);
    }
}

// The second request to go back comes while the panel is open and must not open another, hence the
// one btnExit. The first two steps belong to the start of the run and are cut off.
TEST_F(RunTest, LeavingBeforeAnyAnswerCommitsNothing) {
    run.start({WORDS, WORDS});
    pupil.tap("btnBack");
    run.player->message2app(Key::P2A_LEARN_BACK, {}, {});
    EXPECT_EQ(pupil.all("btnExit").size(), 1u);
    pupil.tap("btnContinue");
    leave();
    EXPECT_TRUE(host.hasQuit);
    EXPECT_EQ(commits(), 0u);
    EXPECT_THAT(host.steps.mid(2), ElementsAre("quit_exercise_cancel", "quit_exercise_confirm"));
}

// Each failed exit leaves the run open at the same exercise. The answers given so far go out again
// with the next attempt, and the third exercise is added only once it has been answered.
TEST_F(RunTest, AfterAFailedExitSheCanFinishTheRun) {
    host.failing = {Key::A2P_LEARN_FINISH_EXERCISE};
    run.start({WORDS, WORDS, WORDS}, "teens");
    answerAndGoOn();
    leave();
    answerAndGoOn();
    leave();
    pupil.tap("btnFinish");
    EXPECT_EQ(committedIds(), "1,2") << "the open exercise is not recorded as wrong";
    host.failing = {};
    answerAndGoOn();
    pupil.waitFor("btnComplete");
    EXPECT_THAT(run.scores(), ElementsAre(100, 100, 100));
}

// Two options are chosen but not yet submitted when the exit fails. The choice must survive the
// failure, so that btnSubmit still finds it.
TEST_F(RunTest, AfterAFailedExitTheLastAnswerCanStillBeChecked) {
    host.failing = {Key::A2P_LEARN_FINISH_EXERCISE};
    run.start({WORDS, exerciseOf("MSA_IAQ_PLC", "Fruit?", {"+pear", "pen", "+apple"})});
    answerAndGoOn();
    for (const char* fruit : {"pear", "apple"})
        pupil.tap(Thing("item_*").showing(fruit));
    leave();
    host.failing = {};
    pupil.tap("btnSubmit");
    ways::goOn(pupil);
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

TEST_F(RunTest, FinishAfterAFailedCommitSendsTheSameRecordsAgain) {
    // With no answer set, the commit stays under way and btnFinish cannot be touched. The test
    // then delivers the failure by hand.
    host.answers.erase(Key::A2P_LEARN_FINISH_EXERCISE);
    run.start({exerciseOf("MSA_IAQ_PLC", "Fruit?", {"+pear", "pen", "+apple"})});
    answerAndGoOn();
    const QByteArray first = run.committed().toJson();
    EXPECT_FALSE(pupil.canTouch("btnFinish"));
    const auto failure = std::make_shared<PlatformFailure>("offline");
    // Says that the host has shown its own message, so the player must not add one.
    failure->hasShowMsgPanel = true;
    host.sent(Key::A2P_LEARN_FINISH_EXERCISE).back().onFail(failure);
    pupil.tap("btnFinish");
    EXPECT_EQ(commits(), 2u);
    EXPECT_EQ(run.committed().toJson(), first);
    EXPECT_THAT(run.scores(), ElementsAre(100));
    EXPECT_THAT(messages(), IsEmpty());

    // The second commit has not been answered yet. Quitting now must not send the records a third
    // time.
    run.player->forceQuit();
    EXPECT_EQ(commits(), 2u) << "one is under way";
}

// The second call finds the run already ended. Exercise 2 is on the screen but unanswered and
// therefore not in the commit.
TEST_F(RunTest, ARunThatIsEndedFromOutsideSendsItsAnswersOnce) {
    run.start({WORDS, WORDS});
    answerAndGoOn();
    ways::waitForExercise(pupil);
    run.player->forceQuit();
    run.player->forceQuit();
    EXPECT_EQ(commits(), 1u);
    EXPECT_EQ(committedIds(), "1");
    EXPECT_TRUE(host.hasQuit);
}

// The second exercise is checked but she has not gone on from it. Once btnNext is there the answer
// counts, and the open third one does not.
TEST_F(RunTest, ACheckedAnswerIsSentWhenTheRunIsEndedBeforeNext) {
    run.start({WORDS, WORDS, WORDS});
    answerAndGoOn(Attempt::Wrong);
    ways::answerExercise(pupil, Attempt::Right);
    pupil.waitFor("btnNext");
    run.player->forceQuit();
    EXPECT_THAT(run.scores(), ElementsAre(0, 100));
}

TEST_F(RunTest, ACheckedAnswerIsSentWhenTheRunCannotGoOn) {
    run.start({WORDS, WORDS});
    ways::answerExercise(pupil, Attempt::Right);
    pupil.waitFor("btnNext");
    run.player->abandonRun(LearningsConst::ASSETS_ERROR_MSG);
    EXPECT_EQ(committedIds(), "1");
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

// An exit by the panel is stricter than a forced quit: an answer she has not gone on from is left
// out, both of the count and of the commit. The two must agree, or the panel would promise
// something else than is sent.
TEST_F(RunTest, LeavingSendsAsManyAnswersAsTheExitPanelCounts) {
    run.start({WORDS, WORDS, WORDS});
    answerAndGoOn();
    ways::answerExercise(pupil, Attempt::Right);
    pupil.tap("btnBack");
    EXPECT_EQ(pupil.read("exitConfirmPanel/txtFinish"), "1");
    pupil.tap("btnExit");
    EXPECT_EQ(committedIds(), "1");
}

// One exercise for each source: the first has its own text, the second only the server's for its
// code, the third has neither and gets the player's.
TEST_F(RunTest, TheInstructionIsTheExercisesThenTheServersThenOurs) {
    host.answers[Key::A2P_LEARN_GET_TEMPLATE_MANAGER] =
        std::make_shared<TemplateManager>(Value::fromJson(
            R"([{"id":1,"parameter":"SA2_IQ_SGF","media_types":[],"instruction_en":"Choose."}])"));
    // Setting a parameter on WORDS itself would change it for the tests that follow.
    const Value own = WORDS.clone();
    own["params"].set("instruction_en", "Am or is?");
    run.start({own, WORDS, TRUE_OR_FALSE});
    for (const char* line :
         {"Am or is?", "Choose.", "Read the statement and choose true or false."}) {
        ways::waitForExercise(pupil);
        EXPECT_EQ(pupil.read("txtName"), line);
        answerAndGoOn();
    }
}

TEST_F(RunTest, ATimedTestTakesChangesOfMindAndSendsItsSeconds) {
    run.config = LearningConfig::templateCfgForOvina();
    // 1.5 minutes are 90 seconds. The test follows the clock to 91, one second beyond.
    run.startData.set("infos", R"({"exam_length": 1.5, "level": 2})");
    const Value own = WORDS.clone();
    own["params"].set("instruction_cn", "选一选");
    run.start({own, WORDS});
    // The wrong option first, then the right one: without a check in between the later choice
    // counts, and the first score is 100.
    pupil.tap(Thing("item_*").showing("is"));
    pupil.tap(Thing("item_*").showing("am"));
    EXPECT_EQ(pupil.read("txtName"), "选一选");
    pupil.tap("btnNext");
    ways::answerExercise(pupil, Attempt::Wrong);

    const auto digit = [&](const char* name) { return pupil.waitFor<rt::MovieClip>(name); };
    // time() counts upwards. At 29 seconds 61 are left and the digits are plain; at 30 the last
    // minute begins, the digits get their filter and num4 shows the 1 of that minute.
    pupil.waitUntil("29 seconds", [&] { return run.player->time() == 29; });
    EXPECT_FALSE(digit("num6")->filter());
    pupil.wait(1000);
    EXPECT_TRUE(digit("num6")->filter());
    EXPECT_EQ(digit("num4")->currentFrame(), 1);
    // Now 90 seconds have passed and the clock stands at zero, still without a sign. One second
    // later it shows minus 1.
    pupil.wait(60'000);
    EXPECT_FALSE(pupil.sees("minusSign"));
    pupil.wait(1000);
    EXPECT_TRUE(pupil.sees("minusSign"));
    EXPECT_EQ(digit("num6")->currentFrame(), 1);

    run.player->message2app(Key::P2A_LEARN_BACK, {}, {});
    pupil.tap("btnExitForOvina");
    EXPECT_EQ(host.sent(Key::A2P_LEARN_QUIT_EXERCISE_CONFIRM_TYPE).size(), 1u);
    pupil.tap("btnFinish");
    // A timed test commits two parts: the list of records, and the seconds used, here 91 because
    // the time past the limit counts too.
    EXPECT_EQ(run.committed().at(0).at(0)["score"].toInt(), 100);
    EXPECT_EQ(run.committed().at(0).at(1)["score"].toInt(), 0);
    EXPECT_EQ(run.committed().at(1).toInt(), 91);
}

}  // namespace
