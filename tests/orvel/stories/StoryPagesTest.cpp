/*
 * Plays the story pages and the reading pages of a library book from the home page to the report,
 * including failing uploads, broken-off takes and sessions that end early. A take passes through
 * two stages that the tests watch separately: it is uploaded through ASSESS, after which the
 * page's answer holds its address, and the answer is sent through COMMIT, after which the school
 * keeps it. Faults set on the server hold up either stage, and soundsOf() tells whether the answer
 * has the book's sound or hers.
 */
#include "orvel/sceneBehaviors/DefaultSceneModuleMapping.h"
#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/TwoCardsView.h"
#include "pupil/pages/Stories.h"
#include "pupil/ways/Library.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Shell.h"
#include "runtime/display/HandCursor.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "testing/AppTest.h"

namespace {

using namespace ways;
using school::Fault;

const QString HOME = "LB_QAP_HOME_v2", STORY = "KJ_QAP_ST_v2", READING = "LB_QAP_ST_v2";
const QString ASSESS = "/process_audio", COMMIT = "/commit_library_result";

class StoryPagesTest : public testing_support::AppTest {
protected:
    StoryPagesTest() {
        // A story that an earlier test opened from a home page has left its mode there.
        orvel::DefaultSceneModuleMapping::map()[STORY]->extraData.clear();
        signInAtOnce(tablet);
    }

    // Needs a page on show. Question 0 holds the sentences and effects in the order of telling,
    // question 1 the eggs.
    bool hears(size_t component, size_t question = 0) const {
        const auto& all = pageOnShow()->exercise->questions[question]->questionComponents;
        return pageSound(all.at(component)->soundPath)->isPlaying();
    }
    // Six pages after the first reading page lies the last of its group, where leaving the page
    // means committing.
    orvel::SceneData& openLastReading() {
        return openBookAtOnce(tablet, KITE_BOOK_ID, curriculum().findPage(READING).index + 6);
    }
    school::Curriculum& curriculum() { return server.school().curriculum; }
    // Reduces each address to its origin, so tests need not know the addresses that uploads
    // receive; anything else is returned unchanged to show up in a failure.
    static QStringList soundsOf(const orvel::SceneData& page) {
        QStringList kinds;
        for (const orvel::LibraryMP3VO& sound : page.libraryAnswer()->ugcResult->mp3Urls)
            kinds += sound.url.startsWith("$$$")    ? "book"
                     : sound.url.startsWith("http") ? "hers"
                                                    : sound.url;
        return kinds;
    }
};

TEST_F(StoryPagesTest, TheNameOfATileStaysOnItsSign) {
    openModule(tablet, HOME, [](const rt::Value& page) {
        rt::Value tile = page["data"].at(0)["components"].at(0);
        tile.set("text", "Listen to the story");
    });
    const auto name =
        std::dynamic_pointer_cast<rt::TextField>(pupil.waitFor("story_view_1/displayName"));
    // The bounds are relative to the field, so they are moved by its position to be comparable
    // with the sign.
    const QRectF text = name->textBounds().translated(name->x(), name->y());
    const auto sign = pupil.find("story_view_1/plate");
    EXPECT_GT(text.left(), sign->x());
    EXPECT_LT(text.right(), sign->x() + sign->width());
}

TEST_F(StoryPagesTest, WhoeverKeepsTappingTheArrowReachesTheLastPage) {
    openBookAtOnce(tablet, KITE_BOOK_ID);
    // Different rhythms make the taps fall at different moments of the page turn. Between two
    // pages there may be none on show, hence the null check before asking for the group.
    for (const int interval : {130, 180, 230, 280}) {
        openActivity(pupil, "story");
        pupil.keepTapping("nextOneBtn", interval,
                          [] { return pageOnShow() && pageOnShow()->isTheLastOfGroup(); });
        pupil.tap("homePageBtn");
        waitForPage(pupil, HOME);
    }
}

TEST_F(StoryPagesTest, SentencesEffectsAndEggsSoundInTurn) {
    openModule(tablet, STORY);
    const auto& story = storyOnShow(pupil);
    // The names line up with components 0, 1 and 2, which is the order in which they are heard
    // below.
    EXPECT_EQ(story.animationNameList(), (QStringList{"D1S1", "snd_1", "D2S1"}));
    const QPointF frog(925, 590);
    pupil.tap(frog);
    pupil.waitUntil("the frog croaks", [&] { return hears(0, 1); });

    pupil.tap("nextBtn");
    // Starting the story silences the frog, and while it is told a tap on the frog has no effect.
    EXPECT_TRUE(hears(0) && !hears(0, 1));
    pupil.tap(frog);
    EXPECT_FALSE(pupil.comesTrue([&] { return hears(0, 1); }, 400));
    pupil.tap("playAndPauseBtn");
    EXPECT_FALSE(story.isPlaying() || hears(0));
    pupil.tap("playAndPauseBtn");
    EXPECT_TRUE(hears(0));
    pupil.waitUntil("the wind blows", [&] { return hears(1); });
    pupil.waitUntil("Rivi speaks", [&] { return hears(2); });
    // The effect has to be over when the next sentence begins, or both would sound together.
    EXPECT_FALSE(hears(1));
    pupil.waitUntil("it is told", [&] { return !story.isPlaying(); });
    // After the end the button starts the story from its first sentence, and a double tap must not
    // stop it again.
    pupil.doubleTap("playAndPauseBtn");
    pupil.waitUntil("it begins anew", [&] { return hears(0); });
}

TEST_F(StoryPagesTest, AFriendSpeaksWhenTouchedAndHiddenTipsOutlastAStop) {
    openModule(tablet, STORY);
    const rt::DisplayObject::Ptr speaker = pupil.waitFor("[T:D2]look3");
    // The part with the touch tag shows the hand, and the parent must not, or the whole picture
    // would look touchable.
    EXPECT_TRUE(rt::showsHandCursor(*speaker));
    EXPECT_FALSE(rt::showsHandCursor(*speaker->parent()));
    pupil.tap("[T:D2]look3");
    // The tag names dialog 2, whose sentence is component 2, as the effect stands in between. The
    // button has to switch to its playing state although the story was started elsewhere.
    EXPECT_TRUE(hears(2));
    EXPECT_TRUE(pupil.waitFor<rt::Toggle>("playAndPauseBtn")->isSelected());
    pupil.tap("hideAndShowTipBtn");
    pupil.tap("resetPlayBtn");
    // Resetting stops the sound but leaves the tips hidden; showing them again makes the line
    // touchable.
    EXPECT_FALSE(hears(2) || pupil.sees("[V;T:D1]line"));
    pupil.tap("hideAndShowTipBtn");
    pupil.tap("[V;T:D1]line");
    EXPECT_TRUE(hears(0));
}

TEST_F(StoryPagesTest, APageWithoutItsPictureAndSoundsCanStillBeUsed) {
    // With nothing to preload the page has neither picture nor sounds, though its exercise still
    // names them.
    const auto strip = [](rt::Value page) { page.set("preload", rt::Value::list()); };
    openModule(tablet, STORY, strip);
    for (const char* button : {"playAndPauseBtn", "nextBtn", "hideAndShowTipBtn", "resetPlayBtn"})
        pupil.tap(button);
    closeBook(pupil);
    const Reading page = openModule(tablet, READING, strip);
    readSentence(pupil);
    // Reading works without the book's sounds, but no list of sounds comes about.
    EXPECT_EQ(soundsOf(page.scene), QStringList());
}

TEST_F(StoryPagesTest, TheWordsTurnRedUntilTheTakeEndsByItself) {
    const Reading page = openModule(tablet, READING);
    EXPECT_EQ(sentenceToRead(pupil), "It is a windy day.");
    EXPECT_FALSE(pupil.canTouch("preSentenceBtn"));
    const auto field = pupil.waitFor<rt::TextField>("textField");
    startReading(pupil);
    // The words already reached stand inside a font element, so its end marks how far the
    // colouring has come.
    pupil.waitUntil("three words are red",
                    [&] { return field->text().endsWith("It is a</font> windy day."); });
    EXPECT_FALSE(pupil.canTouch("nextSentenceBtn"));
    pupil.waitToTouch("CommonPlaybackUI");
    EXPECT_EQ(field->text(), "It is a windy day.");
    // A reference, so the check at the end sees the shorter take that has replaced this one.
    const auto& sounds = page.scene.libraryAnswer()->ugcResult->mp3Urls;
    EXPECT_EQ(soundsOf(page.scene), (QStringList{"hers", "book", "book"}));
    // A take lasts as long as the book's own sound plus 2500 ms, with 200 ms of tolerance.
    EXPECT_NEAR(
        sounds[0].time,
        pageSound(page.exercise().questions[0]->questionComponents[0]->soundPath)->length() + 2500,
        200);

    pupil.doubleTap("CommonPlaybackUI");
    EXPECT_TRUE(pupil.waitFor<rt::MovieClip>("playbackMic")->isPlaying());
    pupil.tap("nextSentenceBtn");
    pupil.waitToRead("textField", "I have a yellow kite.");
    sentenceToRead(pupil);
    EXPECT_FALSE(pupil.sees("CommonPlaybackUI"));
    pupil.tap("preSentenceBtn");
    pupil.tap("CommonPlaybackUI");
    // Recording again removes the playback button at once. The second tap ends the take by hand,
    // so it is far shorter than the one that ran out by itself.
    pupil.tap("CommonRecordUI");
    pupil.waitUntilGone("CommonPlaybackUI");
    pupil.tap("CommonRecordUI");
    pupil.waitToTouch("CommonPlaybackUI");
    EXPECT_LT(sounds[0].time, 2000);
}

TEST_F(StoryPagesTest, TheCardThatHasLeftCannotBeHeardAboveTheNextOne) {
    openModule(tablet, READING);
    sentenceToRead(pupil);
    pupil.tap("nextSentenceBtn");
    pupil.waitToRead("textField", "I have a yellow kite.");
    sentenceToRead(pupil);
    rt::Lifetime life;
    int spoken = 0;
    pupil.waitFor(Thing::of<orvel::storyTimeV2::TwoCardsView>())
        ->on(orvel::storyTimeV2::RecordSentenceView::SOUND_STARTED, life, [&] { ++spoken; });
    // The first point must not reach the card that has gone. The second is the control: it shows
    // that the count does rise when the speaker of the present card is hit.
    const QPointF aboveTheCard(212, 503), speaker(212, 560);
    pupil.tap(aboveTheCard);
    EXPECT_EQ(spoken, 0);
    pupil.wait(3000);
    pupil.tap(speaker);
    EXPECT_EQ(spoken, 1);
}

TEST_F(StoryPagesTest, ATakeThatIsBrokenOffLeavesThePageFreeAndTheAnswerAlone) {
    const Reading page = openModule(tablet, READING);
    startReading(pupil);
    pupil.wait(500);
    pupil.goToBackground();
    // Longer than the take would have lasted, so a recorder still running in the background would
    // have finished and left a playback button.
    pupil.wait(8000);
    pupil.comeBack();
    pupil.waitToTouch("nextSentenceBtn");
    EXPECT_FALSE(pupil.sees("CommonPlaybackUI"));

    startReading(pupil);
    closePage(pupil);
    pupil.wait(8000);
    // The scene data can still be read after the page is closed, and the abandoned take must not
    // have reached it.
    EXPECT_EQ(soundsOf(page.scene).first(), "book");
}

TEST_F(StoryPagesTest, AfterAFailedUploadHerTakeIsStillThereAndIsSentWhenSheGoesOn) {
    const Reading page = openModule(tablet, READING);
    server.setFault(ASSESS, Fault::httpStatus(500));
    startReading(pupil);
    // Declining the panel keeps the take on the tablet: it can be played, but the answer still has
    // the book's sound.
    answerPanel(pupil, "noBtn");
    pupil.tap("CommonPlaybackUI");
    EXPECT_EQ(soundsOf(page.scene).first(), "book");
    server.clearFaults();
    // Going on sends the waiting take first, and its address is in the answer by the time the next
    // sentence appears.
    pupil.tap("nextSentenceBtn");
    pupil.waitToRead("textField", "I have a yellow kite.");
    EXPECT_EQ(soundsOf(page.scene).first(), "hers");

    // A school that stays away does not keep her on the page.
    server.setFault(ASSESS, Fault::httpStatus(500));
    startReading(pupil);
    // The first tap on the arrow tries the upload again and brings the panel back; the second
    // turns the page without it.
    for (int attempt = 0; attempt < 2; ++attempt) {
        answerPanel(pupil, "noBtn");
        pupil.tap("nextSentenceBtn");
    }
    pupil.waitUntil("the page is turned", [&] { return pageOnShow() == page.scene.nextSceneData; });
}

TEST_F(StoryPagesTest, ATakeThatIsBrokenOffLeavesTheFormerOneToSend) {
    const Reading page = openModule(tablet, READING);
    server.setFault(ASSESS, Fault::httpStatus(500));
    startReading(pupil);
    answerPanel(pupil, "noBtn");
    // The new take is broken off before its end, so the earlier one, whose upload failed, has to
    // remain the one that is sent.
    startReading(pupil);
    pupil.wait(500);
    pupil.goToBackground();
    pupil.comeBack();
    server.clearFaults();
    pupil.tap("nextSentenceBtn");
    pupil.waitToRead("textField", "I have a yellow kite.");
    EXPECT_EQ(soundsOf(page.scene).first(), "hers");
}

TEST_F(StoryPagesTest, AFailedCommitLeavesHerOnTheLastPageWithHerTakes) {
    const orvel::SceneData& last = openLastReading();
    ASSERT_TRUE(last.tid == READING && last.isTheLastOfGroup());
    readSentence(pupil);
    server.setFault(COMMIT, Fault::refuse("busy"));
    // From the first sentence this arrow leaves the page, which commits the answer. Each refusal
    // keeps her here, and each further tap sends exactly one more request.
    for (size_t commits : {1, 2}) {
        pupil.tap("preSentenceBtn");
        answerPanel(pupil);
        EXPECT_EQ(server.requests(COMMIT).size(), commits);
    }
    // After the refusals the record button starts nothing; the forward arrow brings the sentence
    // back together with its take.
    pupil.tap("CommonRecordUI");
    EXPECT_FALSE(pupil.sees("CommonPlaybackUI") || pupil.sees("recordBg"));

    pupil.tap("nextSentenceBtn");
    pupil.waitToTouch("CommonPlaybackUI");
    goToLastSentence(pupil);
    // Moving between sentences sends nothing, so the count stays at two until she finishes.
    EXPECT_EQ(server.requests(COMMIT).size(), 2u);
    server.clearFaults();
    pupil.tap("finishBtn");
    waitForPage(pupil, "LB_REPORT_PAGE");
    const rt::Value kept =
        server.school().pupil("20150001")->bookResults[KITE_BOOK_ID].pages[last.exercise->id];
    EXPECT_TRUE(kept["mp3_urls"].at(0)["url"].text().startsWith("http"));
}

TEST_F(StoryPagesTest, LookingThroughAFinishedStoryKeepsWhatSheHasRead) {
    haveWork(tablet, READING);
    auto& kept = server.school().pupil("20150001")->bookResults[KITE_BOOK_ID].pages;
    const int last = curriculum().book(KITE_BOOK_ID)->pagesOf(READING).back().id();
    // The right side is evaluated first, so begin() still refers to the earlier work and not to an
    // entry that kept[last] has just inserted.
    const rt::Value work = kept[last] = kept.begin()->second;
    openLastReading();
    goToLastSentence(pupil);
    pupil.tap("finishBtn");
    waitForPage(pupil, "LB_REPORT_PAGE");
    // Finishing does commit once, but with the work unchanged, as nothing was read.
    EXPECT_EQ(server.requests(COMMIT).size(), 1u);
    EXPECT_EQ(kept[last], work);

    closeBook(pupil);
    const orvel::SceneData& page = openLastReading();
    readSentence(pupil);
    EXPECT_EQ(soundsOf(page).first(), "hers");
}

TEST_F(StoryPagesTest, ASentenceThatSheDoesNotReadAgainKeepsItsEarlierTake) {
    haveWork(tablet, READING);
    auto& kept = server.school().pupil("20150001")->bookResults[KITE_BOOK_ID].pages;
    const int last = curriculum().book(KITE_BOOK_ID)->pagesOf(READING).back().id();
    const rt::Value earlier = (kept[last] = kept.begin()->second)["mp3_urls"];
    openLastReading();
    readSentence(pupil);
    goToLastSentence(pupil);
    pupil.tap("finishBtn");
    waitForPage(pupil, "LB_REPORT_PAGE");
    const rt::Value sounds = kept[last]["mp3_urls"];
    // Only the first sentence was read, so its address changes while the second keeps the one from
    // the earlier work.
    EXPECT_NE(sounds.at(0)["url"], earlier.at(0)["url"]);
    EXPECT_EQ(sounds.at(1)["url"], earlier.at(1)["url"]);
}

TEST_F(StoryPagesTest, WhatSheHasReadArrivesOnceSheIsBackHoweverHerSessionEnds) {
    // Two ways out of a session: the server answers some request with code 003, or another pupil
    // signs in on the same tablet. The fault holds for one request, so signing in afterwards is
    // not disturbed.
    const std::function<void()> ends[] = {[this] {
                                              server.setFault("/avatar", Fault::code("003").once());
                                              shell<ServiceProxy>().getAvatar({});
                                              answerPanel(pupil);
                                          },
                                          [this] { signInAtOnce(tablet, "20150002"); }};
    auto& kept = server.school().pupil("20150001")->bookResults[KITE_BOOK_ID].pages;
    for (const auto& endSession : ends) {
        kept.clear();
        const int page = openLastReading().exercise->id;
        readSentence(pupil);
        endSession();
        waitForLobby(pupil);
        // Nothing may have been sent when the session ended; the reading waits on the tablet until
        // its owner is back.
        EXPECT_TRUE(server.requests(COMMIT).empty());
        signInAtOnce(tablet);
        pupil.waitUntil("it arrives", [&] { return kept.contains(page); });
        EXPECT_TRUE(kept[page]["mp3_urls"].at(0)["url"].text().startsWith("http"));
        // Emptied so that the check for no commits also holds in the second round.
        server.clearRequests();
    }
}

TEST_F(StoryPagesTest, AfterALongFaultSheIsToldOnceAndHerReadingGoesWhenSheReturnsToTheLobby) {
    const int page = openLastReading().exercise->id;
    readSentence(pupil);
    goToLastSentence(pupil);
    server.setFault(COMMIT, Fault::code("001"));
    pupil.tap("finishBtn");
    // The two messages come one after the other, and each has to be confirmed before the lobby is
    // reached.
    for (const char* message : {"服务器出错了", "提交答案出错"}) {
        pupil.waitFor(Thing::textWith(message));
        pupil.tap("confirmBtn");
    }
    waitForLobby(pupil);
    pupil.wait(5000);
    // A retry in the meantime must not trouble her with a further message.
    EXPECT_TRUE(isInLobby(pupil)) << "another message";

    server.clearFaults();
    openLibrary(pupil);
    // Coming back to the lobby sets off the sending, with no need to sign in again.
    pupil.tap("btnBack");
    auto& kept = server.school().pupil("20150001")->bookResults[KITE_BOOK_ID].pages;
    pupil.waitUntil("it arrives", [&] { return kept.contains(page); });
}

TEST_F(StoryPagesTest, TheHomePageLeadsToHerVideoAndFromThereBackToHerWork) {
    haveWork(tablet, READING);
    auto& finished = server.school().pupil("20150001")->bookResults[KITE_BOOK_ID].pages;
    // Marks the remaining pages as finished with an empty result; try_emplace leaves the work that
    // is already there untouched.
    for (const QString& module : {STORY, READING})
        for (const school::Page& page : curriculum().book(KITE_BOOK_ID)->pagesOf(module))
            finished.try_emplace(page.id(), nullptr);
    openBookAtOnce(tablet, KITE_BOOK_ID);
    // The finished story and reading pages alone do not open this tile.
    EXPECT_FALSE(pupil.canTouch("rebus_view_1/icon") || pupil.canTouch("rebus_view_1/imgPlay"));

    // A failed request for the video must leave the tile usable, so the same tap succeeds once the
    // fault is gone.
    server.setFault("/preview_library_result", Fault::httpStatus(500));
    pupil.tap("record_view_1/imgPlay");
    pupil.waitFor(Thing::text("获取视频地址失败！"), 120'000);
    answerPanel(pupil);
    server.clearFaults();
    pupil.tap("record_view_1/imgPlay");
    pupil.waitFor("video", 120'000);
    EXPECT_FALSE(pupil.sees("record_view_1"));
    // One button closes the video and returns to the home page, where the tile can be tapped
    // again; the other leads to the reading pages.
    pressVideoButton(pupil, "btnLibClose");
    pupil.tap("record_view_1/imgPlay");
    pupil.waitFor("video", 120'000);
    pressVideoButton(pupil, "btnLibChange");
    waitForPage(pupil, READING);
}

}  // namespace
