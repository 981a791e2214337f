#include "praxo/common/view/PromptPlayer.h"
#include "praxo/testing/PlayerTest.h"

namespace {

using rt::Value;
using scripted::exerciseOf;
using testing::ElementsAre;

class MultiChoiceTest : public testing_support::PlayerTest {
protected:
    static Thing option(const QString& text) { return Thing("item_*").showing(text); }
    /// Of each option: normal, right, selected or error.
    QString frames() {
        QString letters;
        for (int i = 0; pupil.sees("item_" + QString::number(i)); ++i)
            letters += "nrse"[pupil.waitFor<rt::MovieClip>("item_" + QString::number(i) + "/bg")
                                  ->currentFrame()];
        return letters;
    }
    static Value heard(const QString& text) {
        return exerciseOf("SA_IAQ_SATM", Value::object({{"sound", "a.mp3"}, {"text", text}}),
                          {"+cat", "cap", "cut"});
    }

    const Value animals = exerciseOf("SA4_IQ_SGF", "Miaow!", {"dog", "+cat", "cow", "hen"});
};

TEST_F(MultiChoiceTest, TwoWrongTriesShowTheKeyAndScoreNothing) {
    run.start({animals});
    pupil.tap(option("dog"));
    EXPECT_TRUE(run.plays("snd_tryagain"));
    pupil.wait(1600);
    EXPECT_TRUE(pupil.sees("tryAgain"));
    EXPECT_FALSE(pupil.canTouch(option("cat")));
    pupil.tap(option("cow"));
    EXPECT_FALSE(pupil.canTouch(option("dog")) || pupil.sees("tryAgain"));
    EXPECT_TRUE(run.plays("snd_error"));
    EXPECT_EQ(frames(), "enen");
    pupil.wait(1100);
    EXPECT_TRUE(run.plays("snd_right"));
    EXPECT_EQ(frames(), "eree");
    EXPECT_FALSE(pupil.sees("btnFinish") || pupil.sees("right"));
    pupil.tap(option("cat"));
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(0));
    EXPECT_EQ(run.committed().at(0)["raw"].at(0)["cid"].toInt(), 3);
}

TEST_F(MultiChoiceTest, TwoOptionsAllowOneTryAndFourASecond) {
    run.start({exerciseOf("SA4_IQ_SGF", "?", {"a", "+b"}), animals}, "teens");
    ways::waitForExercise(pupil);
    EXPECT_TRUE(pupil.sees("btnNext") && !pupil.canTouch("btnNext"));
    pupil.tap(option("a"));
    pupil.tap("btnNext");
    pupil.tap(option("dog"));
    pupil.tap(option("cat"));
    EXPECT_EQ(frames(), "ernn");
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(0, 100));
}

TEST_F(MultiChoiceTest, AHeldOptionCountsOnlyWhenTheFingerLiftsInside) {
    run.start({animals});
    pupil.press(option("dog"));
    pupil.wait(300);
    EXPECT_EQ(frames(), "snnn");
    pupil.moveTo({20, 700});
    pupil.lift();
    EXPECT_EQ(frames(), "nnnn");
    pupil.hold(option("cat"));
    EXPECT_EQ(frames(), "nrnn");
}

TEST_F(MultiChoiceTest, SeveralAnswersAreClearedAfterAWrongTry) {
    run.start({exerciseOf("MSA_IAQ_PLC", "Fruit?", {"+pear", "pen", "+apple"})});
    pupil.tap(option("pen"));
    pupil.tap(option("pen"));
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    pupil.tap(option("pear"));
    pupil.press(option("pear"));
    pupil.wait(300);
    pupil.cancelTouch();
    EXPECT_EQ(frames(), "snn");
    pupil.tap("btnSubmit");
    EXPECT_EQ(frames(), "nnn");
    pupil.waitToTouch(option("pear"));
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    answerAndGoOn();
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(MultiChoiceTest, ALongListScrollsAlsoWhenTheFingerRestsOnAnOptionFirst) {
    run.start({exerciseOf("MSA_IAQ_PLC", "Fruit?",
                          {"+pear", "pen", "+apple", "bag", "cat", "hen", "dog", "cup"})});
    ways::waitForExercise(pupil);
    EXPECT_FALSE(pupil.canTouch("item_7"));
    pupil.dragSlowly("item_2", {512, 100});
    EXPECT_TRUE(pupil.canTouch("item_7"));
    EXPECT_FALSE(frames().contains('s'));
}

TEST_F(MultiChoiceTest, ThePromptRepeatsWhileHeldAndEndsWithAChoice) {
    run.start({heard("")});
    ways::waitForExercise(pupil);
    EXPECT_TRUE(run.plays("a.mp3"));
    pupil.waitUntil("its end", [&] { return !run.plays("a.mp3"); });
    pupil.press("btnPlay");
    pupil.wait(20'000);
    EXPECT_TRUE(run.plays("a.mp3"));
    pupil.lift();
    pupil.waitUntil("its end", [&] { return !run.plays("a.mp3"); });
    pupil.tap("btnPlay");
    pupil.waitUntil("the speaker moves",
                    [&] { return pupil.waitFor<rt::MovieClip>("mcMic")->currentFrame() == 2; });
    pupil.tap(option("cat"));
    EXPECT_FALSE(run.plays("a.mp3"));
    EXPECT_EQ(pupil.waitFor<rt::MovieClip>("mcMic")->currentFrame(), 0);
}

TEST_F(MultiChoiceTest, APromptOfSeveralSoundsKeepsItsGapAndPassesOverWhatIsMissing) {
    run.start({heard("")});
    ways::answerExercise(pupil, Attempt::Right);
    praxo::PromptPlayer prompt(run.player->soundManager(), shellui::SUContainer());
    std::vector<int> begun;
    prompt.onSound = [&](int position) { begun.push_back(position); };
    prompt.setSounds({"a.mp3", "gone.mp3", "snd_fill"}, 2);
    prompt.play();
    pupil.waitUntil("the gap", [&] { return !run.plays("a.mp3"); });
    pupil.wait(1900);
    EXPECT_THAT(begun, ElementsAre(0));
    pupil.waitUntil("its end", [&] { return !prompt.isPlaying(); });
    EXPECT_THAT(begun, ElementsAre(0, 2));
}

TEST_F(MultiChoiceTest, EachQuestionIsLaidOutAfresh) {
    run.start({heard("Which?"), heard(""), heard("Which?")});
    std::vector<QRectF> buttons, texts;
    for (int i = 0; i < 3; ++i) {
        ways::waitForExercise(pupil);
        buttons.push_back(pupil.areaOf("btnPlay"));
        if (i != 1) texts.push_back(pupil.areaOf("question_txt"));
        answerAndGoOn();
    }
    EXPECT_EQ(buttons[1].center().x(), 512);
    EXPECT_EQ(buttons[2], buttons[0]);
    EXPECT_EQ(texts[1], texts[0]);
    EXPECT_GT(texts[1].left(), buttons[2].right());
}

TEST_F(MultiChoiceTest, APictureAndItsShortTextStandInTheMiddle) {
    run.start({exerciseOf("TF_IPQ_VTF", "egg", {"+T", "F"})}, "tots");
    ways::waitForExercise(pupil);
    const double left = pupil.areaOf("question_img").left();
    const auto text = pupil.waitFor<rt::TextField>("question_txt");
    const double right = pupil.areaOf(text).left() + text->textBounds().width();
    EXPECT_NEAR((left + right) / 2, 512, 1);
}

TEST_F(MultiChoiceTest, OptionsShareTheSizeOfTheLongestForOneExercise) {
    run.start(
        {exerciseOf("SA4_IQ_SGF", "?", {"+a", QString("a long line ").repeated(7)}), animals});
    const auto size = [&] {
        ways::waitForExercise(pupil);
        return pupil.waitFor<rt::TextField>("item_0/txt")->fontSize();
    };
    EXPECT_LT(size(), 25);
    answerAndGoOn();
    EXPECT_EQ(size(), 34);
}

TEST_F(MultiChoiceTest, PicturesAndSoundsThatWereNeverLoadedLeaveTheExercisePlayable) {
    Value exercise = exerciseOf("IM_IAP_VAIM",
                                Value::object({{"sound", "a.mp3"}, {"image", "b.zip"}}), {"+", ""});
    exercise.set("preload", Value::list());
    run.start({exercise});
    pupil.tap("btnPlay");
    answerAndGoOn();
    EXPECT_THAT(run.scores(), ElementsAre(100));
    EXPECT_THAT(host.errors, testing::IsSupersetOf({"get_asset_error", "get_sound_asset_error"}));
}

}  // namespace
