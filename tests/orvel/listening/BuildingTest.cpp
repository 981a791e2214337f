/*
 * Plays the pages on which a sentence is built with wheels and a word with coconuts, through the
 * touches of a scripted pupil. The sentence tests share a fixture that opens the page and collects
 * its parts, while each coconut test opens a page cut down to one question. Both check the
 * finished answers as well as what a reset, a cancelled touch or a second opening leaves behind.
 */
#include "ListeningTest.h"
#include "orvel/sceneBehaviors/makeASentence/uiComponent/ComponentListView.h"
#include "orvel/sceneBehaviors/makeAWord/uiComponent/CoconutTree.h"
#include "orvel/sceneBehaviors/makeAWord/uiComponent/WordOptionView.h"
#include "runtime/display/HandCursor.h"

namespace {

using namespace orvel::makeASentence;
using namespace orvel::makeAWord;
using scripted::Thing;

class SentenceTest : public ListeningTest {
protected:
    static constexpr QPointF OUTSIDE{200, 720};
    // Screen y grows downwards, so adding ROW moves one row down and subtracting it one row up.
    static constexpr QPointF ROW{0, SentenceList::ROW_HEIGHT};

    ComponentListView& part(size_t index) { return static_cast<ComponentListView&>(*parts[index]); }
    /// Answers the middle of the wheel.
    QPointF open(size_t index) {
        pupil.tap(parts[index]);
        return pupil.waitToTouch(part(index).list());
    }

    // Members are initialised in this order, after the base class has signed in: the page has to
    // be open before its parts can be collected.
    const ways::Reading page = ways::openModule(tablet, "KJ_QAP_MAS_v2");
    const std::vector<rt::DisplayObject::Ptr> parts = pupil.all(Thing::of<ComponentListView>());
};

TEST_F(SentenceTest, AWheelGivesNothingUntilItIsTurnedDownOrAnEntryIsTapped) {
    const QPointF middle = open(3);
    // The entries wait above the middle at first, so dragging upwards brings none of them there
    // and the row below the middle is blank. Tapping that row neither chooses nor closes, and the
    // tap outside then closes the wheel without an answer.
    pupil.drag(middle, middle - 2 * ROW);
    pupil.tap(middle + ROW);
    EXPECT_TRUE(part(3).listIsShowing());
    pupil.tap(OUTSIDE);
    page.waitUntilFree();
    EXPECT_FALSE(part(3).isComplete());

    pupil.tap(open(3) - 2 * ROW);
    EXPECT_EQ(part(3).componentAnswer(), "jump");
    pupil.drag(open(3), middle + 4 * ROW);
    pupil.tap(OUTSIDE);
    EXPECT_EQ(part(3).componentAnswer(), "dance");
}

TEST_F(SentenceTest, AWheelThatRestsOnTheThirdOptionShowsThoseThatFollow) {
    const QPointF middle = open(3);
    // Three rows down bring the third option to the middle. Those that follow lie above it, so two
    // rows higher is the fifth, "swim".
    pupil.drag(middle, middle + 3 * ROW);
    pupil.tap(middle - 2 * ROW);
    EXPECT_EQ(part(3).componentAnswer(), "swim");
}

TEST_F(SentenceTest, AFlingSpinsOverManyRowsAndRestsOnOne) {
    const QPointF middle = open(3);
    pupil.swipe(middle, scripted::Direction::Down, 100);
    pupil.wait(4000);
    // With no selection, "nothing" is looked up as a text and the test fails there, instead of
    // reading an empty optional. A distance of at most 1 from the middle shows that the wheel
    // stopped on a row, not between two.
    const QString selection = part(3).list()->selection().value_or("nothing");
    EXPECT_NEAR(pupil.areaOf(Thing::text(selection)).center().y(), middle.y(), 1);
    EXPECT_GE(pupil.read(part(3).list()).split(' ', Qt::SkipEmptyParts).size(), 5)
        << "the blank rows have passed";
}

TEST_F(SentenceTest, SubmitTakesAnOpenWheelAndAResetClosesOne) {
    for (const size_t index : {1, 3, 4})
        pupil.tap(open(index) - ROW);
    const QPointF middle = open(1);
    // Wheel 1 is turned and left open, so the submit itself has to take the row it rests on.
    pupil.drag(middle, middle + ROW);
    pupil.tap("submit_btn");
    EXPECT_EQ(pupil.read("answer_view"), "My big dog can run in the park.");

    pupil.tap("reset_btn");
    pupil.drag(open(1), middle + ROW);
    pupil.tap("reset_btn");
    // The second reset hits an open, turned wheel. The wait lets anything still running finish
    // before the page is checked for being empty.
    pupil.wait(1000);
    EXPECT_FALSE(part(1).listIsShowing() || part(1).isComplete() || pupil.canTouch("submit_btn"));
    EXPECT_EQ(pupil.all("question_mark").size(), 3u);
}

TEST_F(SentenceTest, EveryOpeningStartsAtTheFullSize) {
    // The fixture has already opened this book, and its page and parts belong to that opening.
    // Closing it first makes the next one a true second opening, whose font size must be 25 again.
    ways::closeBook(pupil);
    ways::openModule(tablet, "KJ_QAP_MAS_v2", [](rt::Value json) { json.remove("explain"); });
    EXPECT_EQ(pupil.waitFor<rt::TextField>(Thing::text("dog can"))->fontSize(), 25);
    EXPECT_FALSE(pupil.sees("submit_btn"));
}

using CoconutTest = ListeningTest;

TEST_F(CoconutTest, OnTheTreeItOnlySpeaksAndOnTheGroundItRepeatsUntilItIsLetGo) {
    const ways::Reading page = ways::openModule(tablet, "KJ_QAP_MW_v2", [](rt::Value json) {
        json.set("data", rt::Value::list({json["data"].at(0)}));
    });
    const QString question = page.exercise().questions[0]->questionStem->soundPath;
    const auto coconut = pupil.waitFor<CoconutContainer>();
    EXPECT_EQ(pupil.all(Thing::of<CoconutContainer>()).size(), 1u);
    pupil.tap(coconut);
    EXPECT_EQ(timesHeard(page, question, 3000), 1);
    EXPECT_TRUE(coconut->isInside(*pupil.waitFor<CoconutTree>()));

    pupil.tap("trunk");
    const QPointF ground = pupil.waitToTouch(coconut);
    pupil.press(coconut);
    pupil.moveTo(Thing::of<WordOptionView>());
    EXPECT_GT(timesHeard(page, question, 4000), 1);
    // The coconut is over the card when the touch is cancelled. That must not count as a drop: the
    // sound stops, the card stays incomplete and the coconut returns to within 1 of its place on
    // the ground.
    pupil.cancelTouch();
    EXPECT_EQ(timesHeard(page, question, 2000), 0);
    EXPECT_FALSE(pupil.waitFor<WordOptionView>()->isCompleted());
    EXPECT_LT(QLineF(pupil.waitToTouch(coconut), ground).length(), 1);

    reset();
    pupil.tap("trunk");
    pupil.wait(1200);
    // This reset comes 1200 ms after the tap on the trunk. What the tap set going may neither
    // speak nor leave a second coconut behind.
    reset();
    EXPECT_EQ(timesHeard(page, question, 3000), 0);
    EXPECT_EQ(pupil.all(Thing::of<CoconutContainer>()).size(), 1u);
}

TEST_F(CoconutTest, ACardInvitesTapsOnlyWhileItIsComplete) {
    const ways::Reading page = ways::openModule(tablet, "KJ_QAP_MW_v2", [](rt::Value json) {
        json.set("data", rt::Value::list({json["data"].at(0)}));
    });
    const QString word = page.exercise().questions[0]->questionComponents[0]->soundPath;
    const auto card = pupil.waitFor<WordOptionView>();
    pupil.tap(card);
    // Sound and hand cursor go together: neither while the card is incomplete, both once the
    // coconut is dropped on it, and neither again after the reset.
    EXPECT_FALSE(page.hears(word) || rt::showsHandCursor(*card));

    pupil.tap("trunk");
    pupil.drag(Thing::of<CoconutContainer>(), card);
    pupil.tap(card);
    EXPECT_TRUE(page.hears(word) && rt::showsHandCursor(*card));
    reset();
    EXPECT_FALSE(page.hears(word) || rt::showsHandCursor(*card));
}

}  // namespace
