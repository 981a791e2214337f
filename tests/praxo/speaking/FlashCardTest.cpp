/*
 * Drives runs of flash cards by dragging, button and voice, and checks when a card may move on and
 * which cards count. Cards of FC_APQT_VFC have to be heard first, those of FC_APQT_VFC2 have to be
 * spoken and assessed. cardAfterDrag() tries to turn the page and returns the card that is then
 * current, so an unchanged index means the card was held. Several tests make the finishing request
 * fail through host.failing and clear it again before the next attempt, to see that no score is
 * lost or invented.
 */
#include "SpeakingTest.h"

using testing::ElementsAre;

namespace {

class FlashCardTest : public SpeakingTest {
protected:
    void start(const QString& module, const QString& style) {
        run.start({spoken(module, "cat//猫"), spoken(module, "dog//狗"), spoken(module, "hen//鸡")},
                  style);
        ways::waitForExercise(pupil);
    }
    // A negative distance drags to the left, towards the next card. The wait lets the card slide
    // away or spring back before the index is read.
    int cardAfterDrag(double distance) {
        pupil.drag({500, 630}, {500 + distance, 630});
        pupil.wait(1200);
        return run.player->status().curtExeIndex();
    }
};

TEST_F(FlashCardTest, ACardTurnsAndGoesOnlyOnceItHasBeenHeard) {
    start("FC_APQT_VFC", "kids");
    EXPECT_EQ(cardAfterDrag(-300), 0);
    ways::hearCard(pupil);
    EXPECT_EQ(pupil.read("txtEn2"), "cat 猫");
    // There is no card before the first, and 90 to the left is too short; both leave index 0,
    // although the card has been heard.
    EXPECT_EQ(cardAfterDrag(300), 0);
    EXPECT_EQ(cardAfterDrag(-90), 0);
    EXPECT_EQ(cardAfterDrag(-450), 1);
    ways::hearCard(pupil);
    EXPECT_EQ(cardAfterDrag(300), 0);
    EXPECT_EQ(cardAfterDrag(-300), 1) << "heard before";
    EXPECT_EQ(cardAfterDrag(-300), 2);
    ways::hearCard(pupil);
    // A drag past the last card ends the run, so its returned index has no use.
    cardAfterDrag(-300);
    EXPECT_THAT(run.scores(), ElementsAre(100, 100, 100));
}

TEST_F(FlashCardTest, ACardThatComesUpInTheBackgroundIsHeardOnReturn) {
    // The app goes to the background before the run starts, so the card comes up unseen; the
    // sample has to play after onActivate(), even ten seconds later.
    pupil.goToBackground();
    run.start({spoken("FC_APQT_VFC", "cat//猫")}, "kids");
    pupil.wait(10'000);
    pupil.comeBack();
    run.player->onActivate();
    EXPECT_TRUE(run.plays("sample.mp3"));
}

TEST_F(FlashCardTest, ACancelledDragSpringsBackAndLeavingCommitsTheCardsBefore) {
    start("FC_APQT_VFC", "tots");
    ways::hearCard(pupil);
    pupil.tap({400, 400});
    EXPECT_TRUE(pupil.sees("effect"));
    EXPECT_TRUE(run.plays("sample.mp3"));
    pupil.waitUntilGone("effect");

    pupil.press({800, 630});
    pupil.moveTo({300, 630});
    // The finger has moved 500 to the left, more than the 300 that turns the card just below, so
    // it is the cancelled touch that keeps index 0.
    pupil.cancelTouch();
    pupil.wait(1200);
    EXPECT_EQ(run.player->status().curtExeIndex(), 0);
    EXPECT_EQ(cardAfterDrag(-300), 1);
    leave();
    // The second card came up but was not heard, so just the first one counts.
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(FlashCardTest, ACardHeardOnceMayGoWhileItsButtonRepeatsIt) {
    start("FC_APQT_VFC", "kids");
    // The button is pressed before the sample has been heard and let go after it, which starts the
    // sample again; the card may move on during this repeat.
    pupil.press("btnPlay");
    ways::hearCard(pupil);
    pupil.lift();
    EXPECT_TRUE(run.plays("sample.mp3"));
    EXPECT_EQ(cardAfterDrag(-300), 1);
}

TEST_F(FlashCardTest, PagingBackBeforeTheStartOfAResumedRunKeepsEachCardsRecord) {
    // The first card is already finished, so the run resumes at index 1 and the first drag, 300 to
    // the right, pages back to index 0.
    run.startData.set("exes",
                      rt::Value::fromJson(R"([{"id":1,"finished_times":1},{"id":2},{"id":3}])"));
    start("FC_APQT_VFC", "kids");
    for (const auto& [distance, card] : {std::pair(300, 0), {-300, 1}, {-300, 2}}) {
        ways::hearCard(pupil);
        ASSERT_EQ(cardAfterDrag(distance), card);
    }
    ways::hearCard(pupil);
    cardAfterDrag(-300);
    const rt::Value records = run.committed();
    QStringList ids;
    for (const rt::Value& record : records.items())
        ids += record["eid"].text();
    // The second card comes up twice on this way but has a single record, and the order is that of
    // the cards, not of the visits.
    EXPECT_EQ(ids.join(','), "1,2,3");
}

TEST_F(FlashCardTest, ASpokenCardStaysUntilItsFeedbackAndDuringEveryTake) {
    start("FC_APQT_VFC2", "teens");
    assessAs(R"({"score": 70})");
    waitUntilIdle();
    EXPECT_EQ(cardAfterDrag(-300), 0);
    take();
    pupil.waitToTouch("btnNext");
    assessAs(R"({"score": 90})");
    ways::speakInto(pupil, "");
    // The first take has been assessed, but the second is still under way and holds the card
    // again.
    EXPECT_EQ(cardAfterDrag(-300), 0);
    pupil.waitToTouch("btnNext");

    pupil.press({800, 630});
    pupil.moveTo({750, 630});
    // A drag of 50 is too short to turn the card, yet the speaker cannot be touched while it
    // lasts; lifting the finger brings the buttons back.
    EXPECT_FALSE(pupil.canTouch("speaker"));
    pupil.lift();
    pupil.waitToTouch("btnNext");
    EXPECT_EQ(cardAfterDrag(-300), 1);
    // The new card has not been spoken yet, so it cannot be dragged back either.
    EXPECT_EQ(cardAfterDrag(300), 1);
    assessAs(R"({"score": 20})");
    take();
    pupil.tap("btnNext");
    waitUntilIdle();
    leave();
    // The first card keeps the better of 70 and 90, the second has its 20, and the third was left
    // unread.
    EXPECT_THAT(run.scores(), ElementsAre(90, 20));
}

TEST_F(FlashCardTest, WhoLeavesWhileACardSlidesAwayKeepsItsTake) {
    start("FC_APQT_VFC2", "teens");
    assessAs(R"({"score": 70})");
    take();
    pupil.tap("btnNext");
    // Leaves without waiting for the slide to end; the take of the departing card must be
    // committed all the same.
    leave();
    EXPECT_THAT(run.scores(), ElementsAre(70));
}

TEST_F(FlashCardTest, ASpokenCardWithoutASampleCanStillBeRead) {
    assessAs(R"({"score": 90})");
    Value card = spoken("FC_APQT_VFC2", "cat<1:5>");
    card["data"].at(0)["question"].set("sound", "");
    run.start({card});
    take();
    EXPECT_EQ(pupil.read("txtEn"), "cat") << "the rest is for the recorder";
    ways::goOn(pupil);
    // The mark "<1:5>" is neither shown nor sent to the service as part of the sentence.
    EXPECT_EQ(server.requests(ASSESS).at(0).fields["sentence"].text(), "cat");
    EXPECT_THAT(run.scores(), ElementsAre(90));
}

TEST_F(FlashCardTest, FinishAfterAFailedCommitDoesNotCountACardThatSheHasNotRead) {
    assessAs(R"({"score": 90})");
    run.start({spoken("FC_APQT_VFC2", "cat"), spoken("FC_APQT_VFC2", "dog")});
    take();
    pupil.tap("btnNext");
    waitUntilIdle();
    host.failing = {Key::A2P_LEARN_FINISH_EXERCISE};
    leave();
    host.failing.clear();
    // Sends the run again while the second card is on screen unread, which must not add a score
    // for it.
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(90));
}

TEST_F(FlashCardTest, FinishSendsARunAgainWhoseLastCardWasPassedOver) {
    assessAs(R"({"score": 90})");
    // The second card holds no English word and is passed over, so btnNext on the first already
    // ends the run.
    run.start({spoken("FC_APQT_VFC2", "cat"), spoken("FC_APQT_VFC2", "猫")});
    take();
    host.failing = {Key::A2P_LEARN_FINISH_EXERCISE};
    pupil.tap("btnNext");
    pupil.waitToTouch("btnFinish");
    host.failing.clear();
    pupil.tap("btnFinish");
    EXPECT_EQ(host.sent(Key::A2P_LEARN_FINISH_EXERCISE).size(), 2u);
    EXPECT_THAT(run.scores(), ElementsAre(90));
}

TEST_F(FlashCardTest, ASampleThatAFailedExitCutsShortLeavesTheCardReadable) {
    assessAs(R"({"score": 90})");
    run.start({spoken("FC_APQT_VFC2", "cat"), spoken("FC_APQT_VFC2", "dog")});
    take();
    pupil.tap("btnNext");
    // Waits until the second sample is really playing, because the failed exit has to interrupt
    // it; the card must then still take a recording.
    pupil.waitUntil("the next sample", [&] {
        return run.player->status().curtExeIndex() == 1 && run.plays("sample.mp3");
    });
    host.failing = {Key::A2P_LEARN_FINISH_EXERCISE};
    leave();
    host.failing.clear();
    take();
    ways::goOn(pupil);
    EXPECT_THAT(run.scores(), ElementsAre(90, 90));
}

TEST_F(FlashCardTest, LeavingAfterAFailedFinishSendsTheLastCardToo) {
    start("FC_APQT_VFC", "kids");
    for (const int next : {1, 2}) {
        ways::hearCard(pupil);
        ASSERT_EQ(cardAfterDrag(-300), next);
    }
    host.failing = {Key::A2P_LEARN_FINISH_EXERCISE};
    pupil.tap("btnFinish");
    host.failing.clear();
    // The failed finish already included the third card; leaving has to send it again with the two
    // before it.
    leave();
    EXPECT_THAT(run.scores(), ElementsAre(100, 100, 100));
}

}  // namespace
