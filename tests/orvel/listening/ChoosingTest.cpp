/*
 * Plays the pages on which a pupil listens and picks a picture, a word, or tick and cross. Each
 * test opens its own module, some with changed data, then taps options and checks sounds, sizes
 * and positions. Most of them aim at moments when two things overlap, such as a tap during a sound
 * or two fingers at once.
 */
#include "ListeningTest.h"
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/LACQuestionView.h"
#include "orvel/sceneBehaviors/listenAndChooseTheCorrectAnswer/uiComponents/QuestionView.h"

namespace {

using scripted::Thing;
using ways::openOption;
using ChoosingTest = ListeningTest;

TEST_F(ChoosingTest, ARightPictureDuringTheWrongSoundEndsTheStepOnceAndOnlyThenTheWordsShow) {
    const ways::Reading page = ways::openModule(tablet, "KJ_AP_LC_v2");
    const Thing words = Thing::of<orvel::listenAndChoose::WordsContainerView>();
    const auto key = pupil.waitFor(openOption(true));
    // The place is noted before the wrong choice, so that the second tap can go to a bare point
    // while the wrong sound still plays.
    const QPointF keyPlace = pupil.waitToTouch(key);
    pupil.tap(openOption(false));
    ASSERT_TRUE(page.hears("wrong"));
    pupil.tap(keyPlace);
    EXPECT_FALSE(pupil.sees(words));
    // This listens for the full 3000 ms, so a late "try_again" would be caught too.
    EXPECT_EQ(timesHeard(page, "try_again", 3000), 0);
    EXPECT_EQ(QPointF(key->x(), key->y()), QPointF(0, -15));
    EXPECT_EQ(pupil.waitFor(words)->x(), 548);
}

TEST_F(ChoosingTest, ALongWordMakesBothQuestionsSmallButNoLaterBook) {
    const auto sizeOfFirstKey = [this] {
        pupil.tap(openOption(true));
        return pupil.waitFor<rt::TextField>(Thing::text("banana"))->fontSize();
    };
    ways::openModule(tablet, "KJ_AP_LC_v2", [](rt::Value json) {
        // The long text goes into the second question, but the size is read in the first. A
        // smaller size there shows that both questions share one.
        json["data"].at(1)["components"].at(1).set("text", "a very big bowl of strawberries");
    });
    const double beside = sizeOfFirstKey();
    reset();
    EXPECT_EQ(sizeOfFirstKey(), beside);
    ways::closeBook(pupil);

    ways::openModule(tablet, "KJ_AP_LC_v2");
    EXPECT_GT(sizeOfFirstKey(), beside);
}

TEST_F(ChoosingTest, OfTwoFingersOnTickAndCrossOnlyTheFirstToLiftCounts) {
    const ways::Reading page = ways::openModule(tablet, "KJ_AP_LC2_v2");
    rt::Screen::current().stage()->multitouch = true;
    pupil.press("tick_item", 0);
    pupil.press("cross_item", 1);
    // The finger on the cross lifts first and gives the right answer. The tick's finger lifts
    // afterwards and must not be judged as a wrong one.
    pupil.lift(1);
    pupil.lift(0);
    EXPECT_TRUE(page.hears("correct"));
    EXPECT_FALSE(page.hears("wrong"));
}

TEST_F(ChoosingTest, AChoiceSilencesOtherCardsButNotItsOwn) {
    const ways::Reading page = ways::openModule(tablet, "KJTF_Q_LTF_v2");
    const QString sentence = page.exercise().questions[0]->questionStem->soundPath;
    const auto keys = pupil.all(openOption(true));
    pupil.tap(pupil.all("bg_btn").front());
    pupil.tap(keys[0]);
    EXPECT_TRUE(page.hears(sentence));
    // The first key belongs to the card whose sentence is playing and leaves it on; the second
    // belongs to another card and ends it.
    pupil.tap(keys[1]);
    EXPECT_FALSE(page.hears(sentence));
}

TEST_F(ChoosingTest, TheListScrollsWithoutChoosingAndGetsShorterWithEveryQuestionOfTwoRows) {
    const ways::Reading page = ways::openModule(tablet, "KJ_QA_LCA_v2");
    const auto list = pupil.waitFor<rt::Scroller>("scrollContainer");
    const auto questions = list->children();
    const double length = list->maxVerticalPosition();
    const QPointF word = pupil.waitToTouch(openOption(true).in(questions[2]));
    // The drag starts on an option, so it must scroll the list without counting as a tap: the
    // option can still be touched afterwards.
    pupil.drag(word, word - QPointF(0, 300));
    pupil.waitUntil("the list rests", [&] { return !list->isScrolling(); });
    EXPECT_GT(list->verticalPosition(), 100);
    EXPECT_TRUE(pupil.canTouch(openOption(true).in(questions[2])));

    for (const size_t index : {4, 3}) {
        pupil.tap(openOption(true).in(questions[index]));
        EXPECT_FALSE(pupil.canTouch("reset_btn"));
        page.waitUntilFree();
        pupil.wait(600);
    }
    // Each of the two answered questions takes 64 off the scrolling length, 128 in all. The wait
    // of 600 ms above lets the list settle before it is measured.
    EXPECT_EQ(list->maxVerticalPosition(), length - 2 * 64);
    EXPECT_EQ(questions[4]->y() - questions[3]->y(), 51 + 50);
}

}  // namespace
