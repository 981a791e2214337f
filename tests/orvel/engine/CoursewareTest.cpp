/*
 * Feeds small pieces of JSON to the exercise and course parsers and checks the objects they build.
 * The tests cover the conversion of values of another kind, the defaults for absent ones, the
 * links between pages, questions and components, and the navigation taken from a page. Input that
 * lacks a required part, or has one of the wrong kind, must throw rt::Error.
 */
#include "orvel/data/exercise/Parsers.h"
#include "testing/Testing.h"

#include <cmath>

using namespace orvel;
using rt::Value;

namespace {

ExerciseVO::Ptr pageWith(const QByteArray& members) {
    // The members are spliced in after "params", so they must start with a comma or be empty.
    return ExerciseParser::parse(Value::fromJson(R"({"params": {})" + members + "}"));
}

}  // namespace

TEST(CoursewareTest, ValuesOfAnotherKindAreConverted) {
    const auto page = ExerciseParser::parse(Value::fromJson(R"({
        "code": "815.9", "name": 12, "type": "word", "score": null, "preload": ["a/b/c.zip"],
        "params": {"OptionShuffle": "0", "bg_color": "#32B1E7", "bg_color_hover": "FFF"},
        "tp": {"en": "Look", "display": [0, 1]}, "explain": {"sound": "a/b.mp3"}})"));
    // Text is read as a number and cut, not rounded: "815.9" gives 815.
    EXPECT_EQ(page->id, 815);
    EXPECT_EQ(page->name, "12");
    EXPECT_EQ(page->type, 0);
    // A null score counts as 0, but an absent one is NaN, as checked further down.
    EXPECT_EQ(page->score, 0);
    EXPECT_TRUE(page->isQuestionShuffle);
    EXPECT_EQ(page->bgColor, 0x32B1E7u);
    // Without a leading "#" the text is no colour and gives 0.
    EXPECT_EQ(page->bgHoverColor, 0u);
    EXPECT_EQ(page->preloads, QStringList{"c.zip"});
    EXPECT_TRUE(page->tip->enTipVisible && !page->tip->cnTipVisible);
    EXPECT_EQ(page->explain->soundPath, "a/b.mp3");
    EXPECT_TRUE(page->module.isNull() && page->bgImgPath.isNull());
    EXPECT_TRUE(std::isnan(pageWith("")->score));
    // Only the low 32 bits are kept: 4294967297 is 2^32 + 1 and becomes 1.
    EXPECT_EQ(pageWith(R"(, "code": 4294967297)")->id, 1);
}

TEST(CoursewareTest, QuestionsKnowTheirPlacesAndMedia) {
    const auto page = pageWith(R"(, "data": [{"question": {}}, {
        "question": {"text": "cat", "display_text": "", "image": "x/cat.zip", "resources": {},
                     "lyrics": [{"lyric": "la"}]},
        "components": [{"text": "a"}, {"display_text": "B", "is_key": 1,
                       "resources": {"sound": ["x/b.mp3"]}, "premise_templates": ["M"]}]}])");
    const QuestionStemVO& bare = *page->questions[0]->questionStem;
    // Absent members stay null, whereas the empty "resources" object of the next question does
    // give an object.
    EXPECT_FALSE(bare.lyrics || bare.resources);

    const QuestionVO& question = *page->questions[1];
    EXPECT_EQ(question.exercise, page.get());
    // An empty display_text falls back to text.
    EXPECT_EQ(question.questionStem->display_text, "cat");
    EXPECT_EQ(question.questionStem->imagePath, "cat.zip");
    EXPECT_EQ(*question.questionStem->lyrics, QStringList{"la"});
    EXPECT_TRUE(question.questionStem->resources);
    const QuestionComponentVO& key = *question.questionComponents[1];
    // Links to the parent are compared by address: they point at the very objects of this page.
    EXPECT_TRUE(key.isKey && key.index == 1 && key.question == &question);
    EXPECT_EQ(key.display_text, "B");
    EXPECT_EQ(key.resources->soundPaths + key.premise_templates, (QStringList{"b.mp3", "M"}));
}

TEST(CoursewareTest, OnlyTheFirstNavigationPageIsNoExercise) {
    const auto course =
        CourseParser::parse(Value::fromJson(R"({"classes": [{"class_name": "Kite", "pages": [
        {"code": 1, "params": {}},
        {"params": {"module": "KJ_Q_NAV"}, "data": [
            {"text": "own", "question": {"text": "asked"}, "match_id": 9,
             "components": [{"text": "own", "question": null, "match_id": 1}]}]},
        {"code": 1, "params": {"module": "KJ_Q_NAV"}}]}]})"));
    const UnitVO& unit = *course->units[0];
    // Three pages give two exercises: the first navigation page is taken out, and the later one
    // stays as an ordinary page with index 1.
    ASSERT_EQ(unit.exercises.size(), 2u);
    EXPECT_EQ(unit.exercises[1]->index, 1);
    EXPECT_EQ(&unit.exercises[1]->root(), course.get());
    EXPECT_EQ(unit.navigation->name, "Kite");
    const NavigationItemVO& top = *unit.navigation->navigationItems[0];
    // The text of the question wins over the item's own, "asked" over "own"; with a null question
    // the item's own text is used.
    EXPECT_EQ(top.title + top.subItems[0]->title, "askedown");
    // No page has the code 9, so nothing is linked. Two pages have the code 1, and the first of
    // them is taken below.
    EXPECT_FALSE(top.exercise);
    EXPECT_EQ(top.subItems[0]->exercise, unit.exercises[0].get());
}

TEST(CoursewareTest, WhatMustBeThereFailsTheWhole) {
    // One bad member fails the whole parse, however deep it lies. An item of "data" needs a
    // question: [{}] throws, while [{"question": {}}] is accepted above.
    for (const char* members :
         {R"("data": [{}])", R"("data": [null])", R"("data": {})", R"("tp": {})",
          R"("preload": "a")", R"("data": [{"question": {"lyrics": [null]}}])",
          R"("data": [{"question": {}, "components": [3]}])"})
        EXPECT_THROW(pageWith(QByteArray(", ") + members), rt::Error) << members;
}
