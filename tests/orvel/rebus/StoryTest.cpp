/*
 * Checks how a Story turns the sentences of a page and the answers for its gaps into one markup
 * string, a list of sounds and a list of pictures that point into the sounds by index. storyOf()
 * builds the question from component() sentences and passes it on with answers and records, both
 * addressed by gap number minus one. The last test stands apart and asks RebusBehavior which
 * devices hide the album.
 */
#include "orvel/sceneBehaviors/rebus/RebusBehavior.h"
#include "orvel/sceneBehaviors/rebus/Story.h"
#include "testing/Testing.h"
#include "text/parser/EssayParser.h"

namespace orvel::rebus {
namespace {

using Sounds = std::vector<Story::Sound>;

QuestionComponentVO::Ptr component(const QString& text, const QString& sound = {},
                                   const QString& picture = {}) {
    const auto made = std::make_shared<QuestionComponentVO>();
    made->text = text;
    made->soundPath = sound;
    made->imagePath = picture;
    return made;
}

Story storyOf(std::vector<QuestionComponentVO::Ptr> sentences, const Answers& answers,
              const Records& records) {
    // The question dies when this returns, so a Story has to hold its own copy of whatever it
    // needs later.
    QuestionVO question;
    question.questionComponents = std::move(sentences);
    return {question, answers, records};
}

TEST(StoryTest, AnswersBecomeWordsOrPicturesWithTheirSoundsInTheOrderOfTheText) {
    // Here the first bracket of a sentence is its gap and a later one stays as text, so "[2] has a
    // [1]." keeps its [1]. A picture also swallows the blank before it.
    const Story story =
        storyOf({component("Hello.", "hello"), component("I see a [1].", "see"),
                 component("[2] has a [1].", "has"), component("Hush."), component("It is [3]."),
                 component("Look: [4] [5]"), component("[5]")},
                {{0, component("cat", "meow", "cat")},
                 {1, QString("Tom")},
                 {2, component("big", "big")},
                 {3, QImage(1, 1, QImage::Format_RGB32)}},
                {{}, LibraryMP3VO{"tom.mp3", 900}, {}, {}, {}});

    EXPECT_EQ(story.markup,
              "Hello. I see a$@0$@. <u>Tom</u> has a [1]. Hush. It is <u>big</u>. Look:$@0$@ "
              "[5]$@0$@");
    // The 1 is the index of Tom's record and precedes "has" because his gap opens the sentence.
    // The silent "Hush." adds no entry, but a picture without a sound adds an empty one, hence
    // index 7 below.
    EXPECT_EQ(story.sounds, (Sounds{"hello", "see", "meow", 1, "has", "big", "", ""}));
    ASSERT_EQ(story.pictures.size(), 3u);
    EXPECT_EQ(story.pictures[0].soundIndex, 2);
    EXPECT_TRUE(std::holds_alternative<QImage>(story.pictures[1].answer));
    EXPECT_EQ(story.pictures[2].soundIndex, 7);
}

TEST(StoryTest, TheLineAfterATitleBeginsWithoutABlank) {
    EXPECT_EQ(storyOf({component("*Day*"), component("Hi."), component("Bye.")}, {}, {}).markup,
              "*Day*Hi. Bye.");
}

TEST(StoryTest, ANumberCountsWholeOnlyWhenThePageHasThatGap) {
    const Answers answers{{0, QString("one")}, {9, QString("ten")}};
    // With ten gaps [10] means answer 9, "ten"; with nine it falls back to answer 0, as [12] and
    // [x] do.
    for (const auto& [number, gaps, word] : {std::tuple{"[10]", 10, "ten"},
                                             {"[10]", 9, "one"},
                                             {"[12]", 10, "one"},
                                             {"[x]", 10, "one"}})
        EXPECT_EQ(storyOf({component(number)}, answers, Records(gaps)).markup,
                  QString("<u>%1</u>").arg(word));
}

TEST(StoryTest, WhatWasTypedIsNeverMarkup) {
    for (const QString typed : {"___", "<?>", "$@a$@", "a|b *c*", "<b>&lt;"}) {
        text::EssayParser parser;
        parser.parse(storyOf({component("A [1].")}, {{0, typed}}, Records(1)).markup);
        parser.injectExtraData({});
        EXPECT_EQ(text::BlockManager(parser.blocks()).output(), "A " + typed + ".");
    }
}

TEST(StoryTest, TheAlbumIsHiddenOnSomeAndroidDevices) {
    const auto hides = [](bool isAndroid, const char* model, const char* os) {
        return RebusBehavior::hidesAlbumOn(
            rt::Value::object({{"isAndroid", isAndroid}, {"device_model", model}, {"os", os}}));
    };
    EXPECT_TRUE(hides(true, "Mi 6", "Android 7"));
    EXPECT_TRUE(hides(true, "Tab", "Android 6.0.1"));
    EXPECT_FALSE(hides(true, "Tab", "Android 7"));
    EXPECT_FALSE(hides(false, "Mi 6", "Android 6"));
}

}  // namespace
}  // namespace orvel::rebus
