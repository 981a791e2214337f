#include "praxo/readAndMath/AnswerBoard.h"
#include "praxo/reading/QuestionBoard.h"
#include "praxo/readingPic/QuestionPicBoard.h"
#include "praxo/testing/PlayerTest.h"

namespace {

using praxo::RollingArea;
using rt::Value;
using scripted::exerciseOf;
using testing::ElementsAre;

struct Cell {
    QString text;
    QStringList options{};
};

/// The first cell has a recording.
Value exerciseWith(const QString& module, const std::vector<Cell>& cells) {
    Value exercise = exerciseOf(module, Value::object({{"sound", "a.mp3"}}), {});
    Value data = Value::list();
    for (const Cell& cell : cells) {
        const Value question = Value::object({{"text", cell.text}, {"sound", "a.mp3"}});
        Value made = exerciseOf(module, question, cell.options)["data"].at(0);
        made.set("id", data.size() + 1);
        data.append(made);
    }
    exercise.set("data", data);
    return exercise;
}

class ReadingTest : public testing_support::PlayerTest {
protected:
    static Thing option(const QString& text) { return Thing("option").showing(text); }
    static Thing word(const QString& text) { return Thing("word").showing(text); }
    std::shared_ptr<RollingArea> list(const char* name = "answers") {
        return pupil.waitFor<RollingArea>(name);
    }
    QPointF blank(int number) {
        const auto text = pupil.waitFor<praxo::reading::BlankText>();
        return text->localToGlobal(text->boxesOf(number).front().center());
    }
    QStringList wordsInBlanks() {
        return pupil.waitFor<praxo::readAndMath::AnswerBoard>()->answer();
    }
    void start(const Value& exercise, const QString& style = "kids") {
        run.start({exercise}, style);
        ways::waitForExercise(pupil);
    }
    void check() {
        pupil.tap("btnSubmit");
        pupil.wait(2500);
    }
    static std::vector<Cell> manyLines(int count) {
        std::vector<Cell> cells;
        for (int i = 0; i < count; ++i)
            cells.push_back({"It is ___ now", {"+key" + QString::number(i), "b", "c", "d"}});
        return cells;
    }

    const Value pets = exerciseWith(
        "CLZ_IQ_PRC",
        {{"Pets."}, {"A ___ barks", {"+dog", "hen"}}, {"A ___ purrs", {"cow", "+cat"}}});
    const Value heard = exerciseWith("LC_IAQ_LAA", {{"", {"+One.", "Two."}}});
    const Value read = exerciseWith("CLZ_IQ_PRTF", {{"Text.", {"+One.", "", "Two."}}});
    const Value farm = exerciseWith(
        "CLZ_IQ_RAD", {{"Cows give&nbsp;[milk].|||", {"stones"}}, {"Hens lay [eggs]."}});
    const Value gaps = exerciseWith(
        "SA_IAQ_PLC", {{"A ___ barks", {"+dog", "hen"}}, {"It is a ___.", {"cow", "+cat"}}});
};

TEST_F(ReadingTest, CellsOfAPassageArePartedUnlessTheyEndWithABlankOrALine) {
    using praxo::reading::QuestionBoard;
    for (const char* text : {"word", "<b>word</b>", "a<br>b"})
        EXPECT_TRUE(QuestionBoard::checkNeedSpace(text)) << text;
    for (const char* text : {"", "word|", "word<br>", "word&nbsp;", "word\n"})
        EXPECT_FALSE(QuestionBoard::checkNeedSpace(text)) << text;
    start(exerciseWith(
        "CLZ_IPQ_PRC",
        {{"One"}, {"two[insertimage]"}, {"three[insertimage]four"}, {"A ___", {"+a", "b"}}}));
    EXPECT_EQ(pupil.read("passage"), "One two three");
}

TEST_F(ReadingTest, AWidePictureShrinksToTheNarrowPassageAndIsCentredInTheWideOne) {
    start(exerciseWith("CLZ_IPQ_PRC", {{"[insertimage]"}, {"A ___", {"+a", "b"}}}));
    const auto board = pupil.waitFor<praxo::readingPic::QuestionPicBoard>();
    const auto picture = std::make_shared<rt::Quad>(840, 200);
    board->create({}, picture);
    EXPECT_EQ(picture->parent()->getBounds().size(), QSizeF(420, 100));
    board->moveHandler();
    EXPECT_EQ(picture->parent()->getBounds().size(), QSizeF(420, 100));
    EXPECT_EQ(picture->parent()->x(), 205);
}

TEST_F(ReadingTest, AWrongTryReopensOnlyTheWrongListAndTheLastShowsItsKey) {
    start(pets);
    pupil.tap(option("dog"));
    EXPECT_FALSE(pupil.sees("btnSubmit") || pupil.sees(option("hen")));
    pupil.tap(option("cow"));
    check();
    pupil.tap(blank(0));
    EXPECT_TRUE(pupil.canTouch(option("cat")));
    EXPECT_FALSE(pupil.sees(option("dog")));
    check();
    pupil.tap(blank(1));
    EXPECT_EQ(pupil.read("answers"), "A dog barks A cow cat purrs");
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(50));
}

TEST_F(ReadingTest, ADoubleTapOnAnOptionLeavesTheNextListAsItIs) {
    for (const Value& exercise : {pets, gaps}) {
        start(exercise);
        pupil.doubleTap(option("hen"));
        pupil.wait(300);
        EXPECT_FALSE(pupil.sees(option("hen")));
        EXPECT_TRUE(pupil.sees(option("cow")) && pupil.sees(option("cat")));
    }
}

TEST_F(ReadingTest, ThePassageWidensWhileThePanelIsAsideAndEveryExerciseBeginsNarrow) {
    run.start({pets, pets, read, read});
    for (const double aside : {975, 975, 965, 965}) {
        ways::waitForExercise(pupil);
        const auto panel = pupil.waitFor("answerBoard");
        EXPECT_EQ(panel->x(), 550);
        EXPECT_EQ(pupil.find("passage")->width(), 440);
        ways::answerExercise(pupil, Attempt::Right);
        pupil.tap("btnMove");
        pupil.wait(400);
        EXPECT_EQ(panel->x(), aside);
        EXPECT_EQ(pupil.find("passage")->width(), 850);
        ways::goOn(pupil);
    }
    EXPECT_THAT(run.scores(), ElementsAre(100, 100, 100, 100));
}

TEST_F(ReadingTest, AListThatOpensBelowTheEdgeRollsIntoViewAndACheckEndsTheRoll) {
    start(exerciseWith("CLZ_IQ_PRC", manyLines(12)));
    for (int i = 0; i < 12; ++i) {
        pupil.scrollTo(option("key" + QString::number(i)), "answers");
        pupil.tap(option("key" + QString::number(i)));
    }
    pupil.tap(blank(11));
    EXPECT_TRUE(list()->isRolling());
    pupil.waitUntil("the roll ends", [&] { return list()->touchable(); });
    EXPECT_TRUE(pupil.canTouch(option("d")));

    pupil.tap(blank(11));
    list()->scrollTo(0, list()->maxVerticalPosition());
    pupil.tap(blank(11));
    ASSERT_TRUE(list()->isRolling());
    pupil.tap(pupil.areaOf("btnSubmit").center());
    EXPECT_FALSE(list()->isRolling());
}

TEST_F(ReadingTest, ARollEndsWhereTheContentDoes) {
    start(exerciseWith("SA_IAQ_PLC", manyLines(4)));
    list()->rollTo(100'000);
    pupil.waitUntil(
        "the roll ends", [&] { return list()->touchable(); }, 2000);
    EXPECT_EQ(list()->verticalPosition(), list()->maxVerticalPosition());
}

TEST_F(ReadingTest, ExercisesThatDoNotFitTheirTypeAreSkipped) {
    run.start({exerciseWith("CLZ_IQ_PRC", {{"Only a passage."}}),
               exerciseWith("CLZ_IQ_PRC", {{"___ and ___", {"+a", "b"}}}),
               exerciseWith("CLZ_IQ_PRC", {{"___", QStringList(11, "+a")}}),
               exerciseWith("LC_IAQ_LAA", {{""}}), exerciseWith("CLZ_IQ_PRTF", {{"Text", {""}}}),
               exerciseWith("CLZ_IQ_RAD", {{"No blank.", {"a"}}}),
               exerciseWith("CLZ_IQ_RAD", {{"[a]", QStringList(26, "b")}}),
               exerciseWith("SA_IAQ_PLC", {{"No gap.", {"+a"}}}),
               exerciseWith("SA_IAQ_PLC", {{"No key ___", {"a"}}}), pets});
    answerAndGoOn();
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(ReadingTest, WithoutQuickFeedbackEveryTypeRecordsWhatSheChose) {
    run.config->quickFeedback = false;
    run.start({pets, heard, read, farm, gaps});
    for (int i = 0; i < 5; ++i)
        answerAndGoOn(Attempt::Wrong);
    EXPECT_THAT(run.scores(), ElementsAre(50, 50, 50, 50, 50));
}

TEST_F(ReadingTest, AWithdrawnJudgementWithdrawsTheCheckAndAWrongTryKeepsAllChoices) {
    run.start({heard, heard}, "teens");
    for (int exercise = 0; exercise < 2; ++exercise) {
        ways::waitForExercise(pupil);
        const auto icons = pupil.all("true");
        pupil.tap(icons[0]);
        pupil.tap(icons[1]);
        pupil.tap(icons[1]);
        EXPECT_FALSE(pupil.canTouch("btnSubmit"));
        pupil.tap(icons[1]);
        pupil.tap("btnSubmit");
        EXPECT_FALSE(run.plays("a.mp3"));
        pupil.waitFor("tryAgain", 1500);
        EXPECT_FALSE(pupil.sees("right"));
        check();
        EXPECT_EQ(pupil.all("right").size(), 1);
        EXPECT_FALSE(pupil.canTouch(icons[1]));
        ways::goOn(pupil);
    }
    EXPECT_THAT(run.scores(), ElementsAre(50, 50));
}

TEST_F(ReadingTest, AFinishAfterAFailedCommitSendsTheSameJudgements) {
    host.failing.insert(Key::A2P_LEARN_FINISH_EXERCISE);
    start(heard);
    answerAndGoOn();
    host.failing.clear();
    pupil.tap("btnFinish");
    EXPECT_EQ(host.sent(Key::A2P_LEARN_FINISH_EXERCISE).size(), 2);
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

class FailedExitTest : public ReadingTest, public testing::WithParamInterface<size_t> {
protected:
    FailedExitTest() { host.failing = {Key::A2P_LEARN_FINISH_EXERCISE}; }

    void answerOneAndFailToLeave() {
        answerAndGoOn();
        ways::waitForExercise(pupil);
        leave();
    }

    const Value exercise = std::array{pets, heard, read, gaps}[GetParam()];
};

TEST_P(FailedExitTest, FinishRecordsNothingOfAnUnansweredExercise) {
    run.start({exercise, exercise});
    answerOneAndFailToLeave();
    host.failing.clear();
    pupil.tap("btnFinish");
    EXPECT_EQ(host.sent(Key::A2P_LEARN_FINISH_EXERCISE).size(), 2);
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_P(FailedExitTest, FinishWorksAtTheEndOfTheQueue) {
    run.start({exercise, exercise, exercise});
    answerOneAndFailToLeave();
    host.failing.clear();
    answerAndGoOn();
    answerAndGoOn();
    EXPECT_THAT(run.scores(), ElementsAre(100, 100, 100));
}

INSTANTIATE_TEST_SUITE_P(Of, FailedExitTest, testing::Range<size_t>(0, 4));

TEST_F(ReadingTest, ALongListOfStatementsRollsToItsTopBeforeTheRecording) {
    start(exerciseWith("LC_IAQ_LAA", {{"", QStringList(9, "+True.")}}));
    pupil.wait(300);
    EXPECT_EQ(list()->verticalPosition(), list()->maxVerticalPosition());
    EXPECT_FALSE(run.plays("a.mp3") || pupil.canTouch("btnBack"));
    pupil.waitUntil(
        "the recording", [&] { return run.plays("a.mp3"); }, 1500);
    EXPECT_EQ(list()->verticalPosition(), 0);
    EXPECT_TRUE(pupil.canTouch("btnBack"));
}

TEST_F(ReadingTest, AListThatIsDraggedByItsIconsKeepsItsJudgements) {
    start(exerciseWith("CLZ_IQ_PRTF", {{"Text.", QStringList(9, "+True.")}}));
    const auto icons = pupil.all("true");
    pupil.tap(icons[2]);
    for (const auto& icon : {icons[2], icons[3]})
        pupil.drag(icon, pupil.areaOf(icon).center() - QPointF(0, 80));
    EXPECT_GT(list()->verticalPosition(), 100);
    EXPECT_EQ(dynamic_cast<rt::MovieClip&>(*icons[2]).currentFrame(), 1);
    EXPECT_EQ(dynamic_cast<rt::MovieClip&>(*icons[3]).currentFrame(), 0);
}

TEST_F(ReadingTest, WordsAreDraggedTappedReplacedAndGivenBack) {
    start(farm);
    pupil.drag(word("stones"), blank(1));
    pupil.drag(word("eggs"), QPointF(700, 640));
    EXPECT_THAT(wordsInBlanks(), ElementsAre("", "stones"));
    pupil.tap(word("milk"));
    pupil.tap(word("eggs"));
    EXPECT_THAT(wordsInBlanks(), ElementsAre("milk", "stones"));
    pupil.drag(word("eggs"), blank(1));
    EXPECT_TRUE(pupil.canTouch(word("stones")) && pupil.canTouch("btnSubmit"));
    pupil.tap(blank(0));
    EXPECT_THAT(wordsInBlanks(), ElementsAre("", "eggs"));
    EXPECT_FALSE(pupil.sees("btnSubmit"));

    pupil.tap(word("stones"));
    check();
    pupil.tap(blank(1));
    pupil.drag(word("stones"), blank(1));
    EXPECT_THAT(wordsInBlanks(), ElementsAre("", "eggs"));
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    pupil.tap(word("milk"));
    check();
    EXPECT_EQ(pupil.all("right").size(), 2);
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(ReadingTest, AWordFallsIntoTheGapUnderItsMiddleHoweverWideItsCardIs) {
    start(exerciseWith("CLZ_IQ_RAD", {{"A [cat], a [dog] or a [hen]."}}));
    const QStringList animals{"cat", "dog", "hen"};
    for (const int gap : {0, 1, 2})
        pupil.drag(word(animals[gap]), blank(gap));
    EXPECT_EQ(wordsInBlanks(), animals);
}

TEST_F(ReadingTest, AWordFallsIntoNoGapThatSheCannotSee) {
    QStringList sentences;
    for (int i = 0; i < 20; ++i)
        sentences += QString("Word [%1].").arg(i);
    start(exerciseWith("CLZ_IQ_RAD", {{sentences.join("<br/>")}}));
    const QRectF view = pupil.areaOf("passage");
    int hidden = 0;
    while (blank(hidden).y() < view.bottom())
        ++hidden;
    pupil.drag(Thing("word"), QPointF(blank(hidden).x(), blank(hidden).y()));
    EXPECT_EQ(wordsInBlanks()[hidden], "");
}

TEST_F(ReadingTest, WordsForAPassageAreReadFromItsMarkup) {
    start(
        exerciseWith("CLZ_IQ_RAD", {{"I [don&#39;t] like [<b>R&amp;B</b>].", {"1 < 2 &amp; 3"}}}));
    EXPECT_TRUE(pupil.sees(word("1 < 2 & 3")));
    pupil.tap(word("don't"));
    pupil.tap(word("R&B"));
    EXPECT_EQ(pupil.read("passage"), "I don't like R&B.");
    pupil.tap("btnSubmit");
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(ReadingTest, ALongPassageIsDraggedByItsWordsAndRollsToATappedBlank) {
    start(exerciseWith("CLZ_IQ_RAD", {{"||||||A [top] b" + QString(20, '|')}, {"The [end]."}}));
    pupil.tap(word("top"));
    pupil.press(blank(0));
    pupil.wait(100);
    pupil.moveTo(blank(0) - QPointF(0, 100));
    pupil.wait(300);
    pupil.lift();
    EXPECT_GT(list("passage")->verticalPosition(), 50);
    pupil.tap(word("end"));
    pupil.wait(1500);
    EXPECT_THAT(wordsInBlanks(), ElementsAre("top", "end"));
    EXPECT_TRUE(pupil.areaOf("passage").contains(blank(1)));
}

TEST_F(ReadingTest, AHeldButtonPagesToTheEndOfTheWords) {
    QStringList others(14, "other");
    others += "last";
    start(exerciseWith("CLZ_IQ_RAD", {{"[first]", others}}));
    pupil.tap("down");
    pupil.wait(500);
    EXPECT_FALSE(pupil.canTouch(word("first")) || pupil.canTouch(word("last")));
    pupil.hold("down", 1500);
    EXPECT_NEAR(pupil.areaOf(word("last")).bottom(), 660, 3);
    pupil.hold("up", 1500);
    EXPECT_EQ(pupil.areaOf(word("first")).top(), 130);
}

TEST_F(ReadingTest, TheChosenCardEmptiesItsGapAndOnlyWrongGapsOpenAgain) {
    start(gaps);
    EXPECT_TRUE(run.plays("a.mp3"));
    pupil.tap(option("dog"));
    pupil.tap(option("cow"));
    pupil.tap(pupil.all("gap")[1]);
    pupil.tap(option("cow"));
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    pupil.tap(option("cow"));
    check();
    EXPECT_TRUE(pupil.canTouch(option("cat")));
    EXPECT_FALSE(pupil.canTouch(pupil.all("gap")[0]));
    check();
    EXPECT_EQ(pupil.read("answers"), "A dog barks It is a cow cat .");
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(50));
}

TEST_F(ReadingTest, SignsInASentenceOrAnOptionAreNoMarkup) {
    start(exerciseWith("SA_IAQ_PLC", {{"Tom & Ann ran; they ___ on", {"+<b>went", "b"}},
                                      {"Tom &amp; Ann ran; they ___ on", {"+a", "b"}}}));
    const auto bars = pupil.all("gap");
    EXPECT_EQ(pupil.areaOf(bars[0]).left(), pupil.areaOf(bars[1]).left());
    pupil.tap(option("<b>went"));
    EXPECT_TRUE(pupil.sees(Thing::text("Tom & Ann ran; they <b>went on")));
}

}  // namespace
