/*
 * Plays the word list page as a pupil does: she records takes, goes on to the next word or
 * sentence, drags cards and sends her results. Each page test calls open first, because it finds
 * the card manager that the helpers and checks read. Positions and indices are compared after a
 * wait, when the cards have come to rest. One test needs no page and checks only where a card
 * stands in a given slot.
 */
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/sceneBehaviors/wordList/uiComponents/CardSlideManagerView.h"
#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "runtime/media/Recorder.h"
#include "testing/AppTest.h"

namespace orvel::wordList {
namespace {

using rt::Value;

TEST(WordCardTest, SlotsShrinkTowardsBothSides) {
    // A whole step keeps 0.8 of the scale, so slot 4 has 0.8^4 = 0.4096 and slot -3 has 0.512.
    // Between whole slots the scale runs in a straight line: -0.5 gives 0.9, not the root of 0.8,
    // which is about 0.894.
    for (const auto& [slot, x, scale] : {std::tuple{0.0, 819.0, 1.0},
                                         {1, 1023.67, 0.8},
                                         {4, 1423.18, 0.4096},
                                         {-0.5, 102.67, 0.9},
                                         {-3, -294.39, 0.512}}) {
        EXPECT_NEAR(WordCard3D::poseAt(slot).x, x, 0.01) << slot;
        EXPECT_NEAR(WordCard3D::poseAt(slot).scaleY, scale, 0.0001) << slot;
    }
}

/// The first book has six words; the first two have sentences.
class WordListTest : public testing_support::AppTest {
protected:
    WordListTest() { ways::signInAtOnce(tablet); }

    ways::Reading open(const std::function<void(Value)>& edit = {}) {
        const ways::Reading page = ways::openModule(tablet, "LB_QAP_WL_v2", edit);
        cards = pupil.waitFor<CardSlideManagerView>();
        return page;
    }

    void take(const QString& text) {
        pupil.waitToTouch("recordBtn");
        // Her words must be set before the tap that starts the take. An empty text leaves her
        // silent.
        if (!text.isEmpty()) pupil.say(text);
        pupil.tap("recordBtn");
        pupil.waitFor("feedback");
    }

    /// Answers the front card when all is at rest again.
    int dragBy(double way) {
        pupil.drag(QPointF(512, 120), QPointF(512 + way, 120));
        pupil.wait(700);
        return cards->cardDataIndex();
    }

    std::vector<int> shownQuestions() const {
        std::vector<int> shown;
        for (const rt::DisplayObject::Ptr& holder : cards->children())
            shown.push_back(static_cast<WordCard3D&>(*holder).dataIndex());
        // Children stand in drawing order with the front card last, so the indices are sorted to
        // compare only which cards are held.
        std::ranges::sort(shown);
        return shown;
    }

    std::shared_ptr<CardSlideManagerView> cards;
};

TEST_F(WordListTest, TheBestTakeOfEachWordCountsAndAFailedCommitCanBeSentAgain) {
    const ways::Reading page = open([](Value page) {
        const Value all = page["data"];
        // Without components these two words have no sentence, so one right take is enough before
        // "next".
        for (const int i : {0, 1})
            all.at(i).set("components", Value::list());
        page.set("data", Value::list({all.at(1), all.at(0), all.at(2)}));
    });
    take("windy");
    take("");
    // The silent second take colours the word as wrong, yet the score below still counts the first
    // take.
    EXPECT_EQ(cards->cardVOs()[0].wordColor, WRONG_COLOR);
    pupil.tap("next_btn");
    take("banana");
    pupil.tap("next_btn");
    server.setFault("/process_audio", school::Fault::httpStatus(500));
    take("");

    server.setFault("/commit_library_result", school::Fault::cut());
    pupil.tap("finishBtn");
    pupil.waitFor("confirmBtn");
    server.clearFaults();
    // One confirmation may bring up another; the loop ends when none is seen for a second.
    while (pupil.comesTrue([&] { return pupil.sees("confirmBtn"); }, 1000))
        pupil.tap("confirmBtn");
    pupil.tap("finishBtn");
    ways::waitForPage(pupil, "LB_REPORT_PAGE");
    // Two words were said right and the third take failed on the server: (100 + 100 + 0) / 3 =
    // 66.67.
    EXPECT_NEAR(page.scene.answer->score, 66.67, 0.01);
    ways::closeBook(pupil);
    // Read from a page opened anew, so the second commit must have outlived the closed book.
    EXPECT_TRUE(open().scene.answer->isFinished);
}

TEST_F(WordListTest, AHoldStartsTheTakeAndOnlyALaterTapStopsIt) {
    open();
    pupil.press("recordBtn");
    // The take starts while the finger is still down. The lift that follows belongs to the same
    // touch and must leave the microphone open.
    pupil.waitUntil("she is recorded", rt::Recorder::isMicrophoneOpen);
    pupil.wait(300);
    pupil.lift();
    pupil.wait(300);
    EXPECT_TRUE(rt::Recorder::isMicrophoneOpen());
    pupil.tap("CommonRecordUI");
    pupil.waitFor("feedback", 1000);
}

TEST_F(WordListTest, ADoubleTapOnNextGoesOnToTheSentenceAndNotPastIt) {
    open();
    take("");
    pupil.doubleTap("next_btn");
    pupil.wait(1000);
    // The sentence belongs to the same card, so the index stays 0; a second step would have made
    // it 1.
    EXPECT_EQ(cards->cardDataIndex(), 0);
    EXPECT_TRUE(pupil.sees("recordText"));
}

TEST_F(WordListTest, AnExampleThatWasCutByLeavingStartsNoTake) {
    const ways::Reading page = open();
    const SoundObject::Ptr word =
        ways::pageSound(page.exercise().questions[0]->questionStem->soundPath);
    pupil.tap("recordBtn");
    ways::pageBehavior().exit();
    EXPECT_FALSE(word->isPlaying());
    ways::pageBehavior().enterTransitionDidFinish();
    // The same sound plays once more, now to its end. Had leaving the page kept the example's end
    // handler, the take would start here.
    word->play();
    EXPECT_FALSE(pupil.comesTrue(rt::Recorder::isMicrophoneOpen, 3000));
}

TEST_F(WordListTest, ASentenceShrinksAgainWhenAWordWithoutASoundCutsIt) {
    open([](Value page) { page["data"].at(0)["question"].set("sound", ""); });
    const auto sentence = pupil.waitFor<rt::TextField>("sentenceTextField");
    pupil.tap("sentenceTextField");
    pupil.waitUntil("it is large", [&] { return sentence->scaleX() == 1.2; });
    // This word has no sound that could start, but the tap must still end the sentence and give it
    // back its scale.
    pupil.tap(QPointF(512, 250));
    pupil.waitUntil("it has shrunk", [&] { return sentence->scaleX() == 1; });
}

TEST_F(WordListTest, ADoubleTapSaysAWordOnce) {
    const ways::Reading page = open();
    const SoundObject::Ptr word =
        ways::pageSound(page.exercise().questions[0]->questionStem->soundPath);
    pupil.doubleTap("wordTextField", 280);
    // Still playing after both taps: the second one must not count as a tap that stops the word.
    EXPECT_TRUE(word->isPlaying());
}

TEST_F(WordListTest, ACardTurnsOverAboutItsMiddleWhileThePageIsLocked) {
    open();
    auto& holder = static_cast<WordCard3D&>(*cards->children().back());
    holder.realCard().playReversal();
    pupil.wait(480);
    EXPECT_FALSE(pupil.canTouch("recordBtn"));
    EXPECT_LT(holder.width(), 400);
    // At rest the card covers 205 to 819 across and 85 to 535 down, so its middle is 512, 310.
    // Half turned it is narrower, and it must still lie over that point instead of folding towards
    // an edge.
    EXPECT_TRUE(holder.getBounds().contains(512, 310));
    pupil.waitToTouch("recordBtn");
    EXPECT_EQ(holder.getBounds(), QRectF(205, 85, 614, 450));
}

TEST_F(WordListTest, SheDragsOnlyPastCompletedCardsAndFiveHoldersServeSixWords) {
    open();
    EXPECT_EQ(dragBy(-300), 0);
    for (const int card : {0, 1, 2})
        cards->setCardCompleted(card);
    // All three cards are completed now, but before the first there is nothing to go back to.
    EXPECT_EQ(dragBy(300), 0);
    // The way that turns a card lies between 100 and 110.
    EXPECT_EQ(dragBy(-100), 0);
    EXPECT_EQ(dragBy(-110), 1);
    EXPECT_EQ(dragBy(-300), 2);
    EXPECT_EQ(dragBy(-300), 3);
    // The holders reach two cards to each side of the front: 3 gives 1 to 5, and back at 2 they
    // give 0 to 4.
    EXPECT_EQ(shownQuestions(), (std::vector{1, 2, 3, 4, 5}));

    // The finger goes back, and is lifted far on the other side.
    screen.touch(0, rt::TouchPhase::Began, {512, 120});
    screen.touch(0, rt::TouchPhase::Moved, {600, 120});
    // No move is sent for this place, 312 left of the start. The lift alone must not carry her
    // past card 3, which is not completed, and the card has to return to 819.
    screen.touch(0, rt::TouchPhase::Ended, {200, 120});
    pupil.wait(700);
    EXPECT_EQ(cards->cardDataIndex(), 3);
    EXPECT_EQ(cards->children().back()->x(), 819);

    // A tap at the right goes on only from a completed card: 3 refuses it, the tap at the left
    // leads to 2, and 2 lets her on again.
    for (const auto& [x, front] : {std::pair{960, 3}, {60, 2}, {960, 3}}) {
        pupil.tap(QPointF(x, 300));
        pupil.wait(700);
        EXPECT_EQ(cards->cardDataIndex(), front);
    }
    dragBy(300);
    EXPECT_EQ(shownQuestions(), (std::vector{0, 1, 2, 3, 4}));
}

}  // namespace
}  // namespace orvel::wordList
