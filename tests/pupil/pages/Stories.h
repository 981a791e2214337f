#pragma once

#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/StoryTimeView.h"
#include "pupil/pages/Pages.h"

/// The pupil in a story book.
namespace ways {

/// From the home page: "story", "wordlist", "mc", "record", "rebus" or "nonfiction".
orvel::SceneData& openActivity(Pupil& pupil, const QString& tile);
orvel::storyTimeV2::StoryTimeView& storyOnShow(Pupil& pupil);

/// From the home page through all pages and back. The tour's pictures begin with `pictures`.
void hearStory(Pupil& pupil, const QString& pictures = "story-");

/// On the card, once it stands still.
QString sentenceToRead(Pupil& pupil);
/// Taps the record button and says the sentence; the take ends by itself.
void startReading(Pupil& pupil);
/// The same, until she could play it back.
void readSentence(Pupil& pupil);
/// Through all pages, until the finish button shows.
void goToLastSentence(Pupil& pupil);

}  // namespace ways
