/*
 * Checks pages that present sentences, pictures and questions: what is read aloud, what is locked
 * meanwhile, and what a reset or leaving the page breaks off. Most tests open a module, act
 * through the pupil and compare colours, places, touchability and sounds; the font size test calls
 * the layout code directly. Several alter the page's JSON before it opens to reach long, silent or
 * oversized content. Places and views are often fetched before the action, so that the same
 * objects can be compared afterwards.
 */
#include "ActivityTest.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/sceneBehaviors/aboutYou/uiComponents/OptionContainer.h"
#include "orvel/sceneBehaviors/aboutYou/uiComponents/QuestionContainer.h"
#include "orvel/sceneBehaviors/languageStructure/BubbleVO.h"

namespace {

using PresentationTest = ActivityTest;

const QString DIALOGUE = "KJ_QA_LSD_v2";
const QString EXAMPLES = "KJ_QAP_LSE_v2";
const QString ABOUT_YOU = "KJ_QAP_AY_v2";

// Finds the white board by the sentence shown in its container, which keeps the tests independent
// of the order of the bubbles.
Thing board(const QString& sentence) {
    return Thing("whiteScale9Img").in(Thing("textAndboardCtn").showing(sentence));
}

TEST_F(PresentationTest, OneBubbleIsReadAtATimeAndItsTailTakesNoTaps) {
    ways::openModule(tablet, DIALOGUE);
    const QString first = "My name is Wanu.", second = "Nice to meet you.";
    const auto colorOf = [&](const QString& text) {
        return pupil.waitFor<rt::TextField>(Thing::text(text))->color();
    };
    pupil.tap(board(first));
    const QRectF area = pupil.areaOf(board(second));
    // A point 10 above the lower edge is still within the bubble's area but on its tail. The first
    // sentence staying red shows that the tap did not reach the second.
    pupil.tap({area.center().x(), area.bottom() - 10});
    EXPECT_EQ(colorOf(first), 0xFF0000u);
    pupil.tap(board(second));
    // The first turns black at once when the second is tapped, while the second turns black by
    // itself later, which is why that one is waited for.
    EXPECT_EQ(colorOf(first), 0u);
    EXPECT_EQ(colorOf(second), 0xFF0000u);
    pupil.waitUntil("it is black again", [&] { return colorOf(second) == 0; });
}

TEST_F(PresentationTest, TheMoreSentencesTheSmallerTheirOneSize) {
    const auto sizeFor = [](size_t count, double height) {
        orvel::QuestionComponentVO component;
        component.text = "Hello!\r\n\n";
        // The sentences are equal copies, and fitFont writes the size into the vector, so it is
        // enough to read the last one.
        std::vector sentences(count, orvel::languageStructure::BubbleVO::of(component));
        fitFont(sentences, "PrimerPrint", height);
        return sentences.back().fontSize;
    };
    EXPECT_EQ(sizeFor(1, 80), 42);
    EXPECT_LT(sizeFor(2, 80), 42);
    // The size stops at 4 here, although ten sentences share a height of only 10.
    EXPECT_EQ(sizeFor(10, 10), 4);
}

TEST_F(PresentationTest, ALongDialogueStaysBelowTheTitle) {
    ways::openModule(tablet, DIALOGUE, [](Value page) {
        // This is a handle on the page's own list, so appending to it lengthens the page from four
        // sentences to eight.
        Value sentences = componentsOf(page);
        for (const int i : {0, 1, 2, 3})
            sentences.append(sentences.at(i));
    });
    // The boards are measured only once they can be touched, when they have come to their places.
    pupil.waitToTouch("whiteScale9Img");
    const auto boards = pupil.all("whiteScale9Img");
    ASSERT_EQ(boards.size(), 8u);
    EXPECT_GT(pupil.areaOf(boards.front()).top(), 84);
    EXPECT_LT(pupil.areaOf(boards.back()).bottom(), 768);
}

TEST_F(PresentationTest, ShownSentencesHoldAcrossExamplesUntilAReset) {
    ways::openModule(tablet, EXAMPLES, [](Value page) {
        // The third question keeps just its second component, so the examples differ in length.
        page["data"].at(2).set("components", Value::list({componentsOf(page, 2).at(1)}));
    });
    // Fetched once, before anything moves, so the indices below go on meaning the same tiles.
    const auto tiles = pupil.all("SkeletonContainer");
    pupil.tap("lockBtn");
    pupil.drag(tiles[3], {500, 100});
    pupil.waitToTouch(board("They are socks."));
    EXPECT_EQ(pupil.all("textAndboardCtn").size(), 1u);
    EXPECT_FALSE(pupil.canTouch(tiles[3]));

    pupil.tap(tiles[2]);
    pupil.wait(900);  // into the flight
    // The reset comes while the tile is still on its way. No sentence may appear afterwards, and
    // the next reveal has to work from the start.
    resetPage();
    EXPECT_EQ(pupil.all("blueScale9Img").size(), 2u);
    EXPECT_FALSE(pupil.sees("textAndboardCtn"));
    pupil.tap("lockBtn");
    pupil.waitToTouch(board("It's a robot."));
}

TEST_F(PresentationTest, TheEndOfTheBookDuringARevealLeavesNothingLocked) {
    ways::openModule(tablet, EXAMPLES);
    pupil.tap("blueScale9Img");
    EXPECT_FALSE(pupil.canTouch("exit_bookmodule_btn"));
    // The host ends the book here, since the exit button cannot be touched during the reveal.
    ways::openedBook()->getPlugin(orvel::INSIDE_MESSAGE_PIPELINE_PLG)->call(orvel::QUIT_APP);
    pupil.waitUntil("the book has gone", [] { return !ways::isInRun(); });
    ways::openModule(tablet, EXAMPLES);
    // The tap is the check itself: a lock left over from the first run would keep it from the
    // tile.
    pupil.tap(pupil.all("SkeletonContainer").back());
}

TEST_F(PresentationTest, AnswersComeWithoutMovingALineAndGoAtAReset) {
    ways::openModule(tablet, "KJGF_Q_CTS_v2");
    const Thing line = Thing::text("Are you hungry? Yes, I am.");
    const QRectF place = pupil.areaOf(line);
    EXPECT_EQ(pupil.all(Thing("block").in(Thing("sentenceBox").showing("5"))).size(), 2u);
    // The second round shows that the reset restores the page well enough for the answers to be
    // shown again.
    for (int round = 0; round < 2; ++round) {
        pupil.tap("hideAndShowBtn");
        EXPECT_FALSE(pupil.sees("block"));
        EXPECT_EQ(pupil.areaOf(line), place);
        resetPage();
        EXPECT_TRUE(pupil.sees("block"));
    }
}

TEST_F(PresentationTest, ALetterSpeaksAfterItsPictureAndAThumbnailBreaksBothOff) {
    const ways::Reading page = ways::openModule(tablet, "KJ_AP_A_v2");
    const QString a = page.exercise().questions[0]->questionStem->resources->soundPaths[0];
    const auto thumbnails = pupil.all("SkeletonContainerUI");
    EXPECT_TRUE(pupil.sees("bgImg/word"));
    EXPECT_FALSE(pupil.canTouch(thumbnails[0]));

    pupil.tap("bgImg");
    // All three must be false: the letter has to wait for its picture, the word is hidden, and the
    // picture takes no second tap.
    EXPECT_FALSE(page.hears(a) || pupil.sees("bgImg/word") || pupil.canTouch("bgImg"));
    page.waitToHear(a);
    // Tapped only once the letter is heard, so there is a sound to break off.
    pupil.tap(thumbnails[2]);
    EXPECT_FALSE(page.hears(a));
    EXPECT_TRUE(page.hears("select") && pupil.canTouch("bgImg"));

    resetPage();
    pupil.tap("bgImg");
    page.waitToHear(a);
}

TEST_F(PresentationTest, TheEndPageIsLockedUntilPictureAndSoundAreOver) {
    // Without a sound only the picture can end the lock, so the silent round would hang if the
    // page waited for a sound.
    for (const bool hasSound : {true, false}) {
        const ways::Reading page = ways::openModule(tablet, "KJ_Q_EP_v2", [=](Value json) {
            if (!hasSound) stemOf(json).set("sound", "");
        });
        const auto view = pupil.waitFor<rt::Sprite>("KJ_Q_EP_v2");
        EXPECT_FALSE(view->touchable());
        pupil.waitUntil("it is over", [&] { return view->touchable(); });
        EXPECT_FALSE(page.hears(page.exercise().questions[0]->questionStem->soundPath));
        EXPECT_FALSE(dynamic_cast<plumo::SUSkeletonMovie&>(*view->getChildAt(0)).isPlaying());
        // The next round opens a book of its own, so this one has to be closed first.
        ways::closeBook(pupil);
    }
}

TEST_F(PresentationTest, ACoverThatOpensInTheBackgroundGreetsHerWhenSheIsBack) {
    const QString cover = "KJ_Q_ZP_v2";
    const int book = server.school().curriculum.findPage(cover).book->id;
    ways::startBook(book, ways::fetchBook(tablet, book), cover);
    ASSERT_TRUE(passUntil([] { return ways::openedBook(); }));
    // Sent away as soon as the book exists, before the greeting can have begun.
    pupil.goToBackground();
    const auto isGreeting = [] {
        const orvel::SceneData* page = ways::pageOnShow();
        // The book may be open before a page is on show, so the polled check has to bear a null
        // page.
        return page &&
               ways::pageSound(page->exercise->questions[0]->questionStem->soundPath)->isPlaying();
    };
    EXPECT_FALSE(passUntil(isGreeting, 5000));
    pupil.comeBack();
    EXPECT_TRUE(passUntil(isGreeting));
}

TEST_F(PresentationTest, QuestionAndPictureTakeTurnsEvenWithOneSound) {
    const ways::Reading page = ways::openModule(tablet, ABOUT_YOU, [](Value json) {
        // With one sound for both, hearing it does not tell who speaks; only the speaker's own
        // state does.
        componentsOf(json).at(0).set("sound", stemOf(json)["sound"]);
    });
    const QString sound = page.exercise().questions[0]->questionStem->soundPath;
    const auto speaker = pupil.waitFor<orvel::SoundView>("soundView");
    const Thing picture = Thing::of<orvel::aboutYou::OptionContainer>();
    // The last two taps are both on the question, which has to speak again and not fall silent.
    for (const Thing& thing : {Thing("bg_btn"), picture, Thing("bg_btn"), Thing("bg_btn")}) {
        pupil.tap(thing);
        EXPECT_TRUE(page.hears(sound));
        EXPECT_EQ(speaker->isPlaying(), thing.description() != picture.description());
    }
}

TEST_F(PresentationTest, QuestionAndPictureRestWhenThePageIsLeft) {
    const ways::Reading page = ways::openModule(tablet, ABOUT_YOU);
    // A reference into the exercise held by page, which therefore has to outlive it.
    const orvel::QuestionVO& question = *page.exercise().questions[0];
    pupil.tap("bg_btn");
    resetPage();
    EXPECT_FALSE(page.hears(question.questionStem->soundPath));

    const auto picture = pupil.waitFor<orvel::aboutYou::OptionContainer>();
    pupil.tap(picture);
    resetPage();
    EXPECT_FALSE(page.hears(question.questionComponents[0]->soundPath));
    EXPECT_FALSE(dynamic_cast<plumo::SUSkeletonMovie&>(*picture->getChildAt(0)).isPlaying());
}

TEST_F(PresentationTest, AQuestionWrittenTooLargeStaysOnItsBoard) {
    ways::openModule(tablet, ABOUT_YOU, [](Value page) {
        page["explain"].set("text", R"({"layout":"0"})");
        stemOf(page).set("text", R"(<p><font size="150">What do you like to eat?</font></p>)");
    });
    const QRectF board = pupil.areaOf("questionBg"), speaker = pupil.areaOf("soundView");
    const QRectF text = pupil.areaOf(Thing::textWith("like to eat"));
    EXPECT_TRUE(board.contains(text) && board.contains(speaker));
    // The text starts 70 to the right of the speaker's left edge, and the next check has the two
    // centred on the board as one group, with equal margins.
    EXPECT_NEAR(text.left() - speaker.left(), 70, 1);
    EXPECT_NEAR(speaker.left() - board.left(), board.right() - text.right(), 1);
}

}  // namespace
