/*
 * Walks the pupil through a story book: from the home page into an activity, then page by page or
 * sentence by sentence. Pages and cards do not change at once with a tap, so the loops wait for
 * the expected page or a new sentence before they go on.
 */
#include "pupil/pages/Stories.h"

#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/TwoCardsView.h"

namespace ways {

using namespace orvel::storyTimeV2;

constexpr int IN_THE_FIRST_LINE_MS = 1000;

orvel::SceneData& openActivity(Pupil& pupil, const QString& tile) {
    pupil.tap(tile + "_view_1/icon");
    // The home page has index 0, so anything above it means that she has left it.
    pupil.waitUntil("the activity is open", [] { return pageOnShow() && pageOnShow()->index > 0; });
    return waitForPage(pupil);
}

StoryTimeView& storyOnShow(Pupil& pupil) {
    return *pupil.waitFor<StoryTimeView>();
}

void hearStory(Pupil& pupil, const QString& pictures) {
    for (const orvel::SceneData* page : openActivity(pupil, "story").sceneGroup->sceneDatas) {
        pupil.waitUntil("the page is turned", [&] { return pageOnShow() == page; });
        const QString picture = pictures + QString::number(page->groupIndex() + 1);
        const StoryTimeView& story = storyOnShow(pupil);
        pupil.look(picture + "a");
        pupil.tap("playAndPauseBtn_2");
        // This pause also keeps the check below from finding the story silent before it has begun.
        pupil.wait(IN_THE_FIRST_LINE_MS);
        pupil.glance(picture + "b");
        pupil.waitUntil("the page is told", [&] { return !story.isPlaying(); });
        pupil.look(picture + "c");
        pupil.tap(page->isTheLastOfGroup() ? "homePageBtn" : "nextOneBtn");
    }
    waitForPage(pupil, "LB_QAP_HOME_v2");
}

QString sentenceToRead(Pupil& pupil) {
    QString text;
    pupil.waitUntil("a sentence is there to be read", [&] {
        const auto cards =
            std::dynamic_pointer_cast<TwoCardsView>(pupil.find(Thing::of<TwoCardsView>()));
        if (!pageOnShow() || !cards || !cards->centre().isExist()) return false;
        // Kept from the poll that succeeds, so the text belongs to a card whose recorder can be
        // touched.
        text = cards->centre().text();
        return pupil.canTouch("CommonRecordUI");
    });
    return text;
}

void startReading(Pupil& pupil) {
    const QString sentence = sentenceToRead(pupil);
    pupil.tap("CommonRecordUI");
    pupil.say(sentence);
}

void readSentence(Pupil& pupil) {
    startReading(pupil);
    pupil.waitToTouch("CommonPlaybackUI");
}

void goToLastSentence(Pupil& pupil) {
    for (QString sentence = sentenceToRead(pupil); !pupil.sees("finishBtn");) {
        pupil.tap("nextSentenceBtn");
        // The old card may still be readable after the tap, so a change of text is the sign of the
        // new one; neighbouring sentences must therefore differ.
        while (sentenceToRead(pupil) == sentence)
            pupil.wait(100);
        sentence = sentenceToRead(pupil);
    }
}

}  // namespace ways
