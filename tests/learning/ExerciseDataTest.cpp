/*
 * Checks how loosely typed JSON is converted into the typed fields of an exercise and which input
 * is refused. The shuffle tests then replace the random source with a fixed one, so that their
 * results repeat from run to run.
 */
#include "learning/exercise/ArrayUtilities.h"
#include "learning/exercise/ExerciseQueueCell.h"
#include "runtime/base/Error.h"

#include <gtest/gtest.h>

using namespace learning;
using rt::Value;

TEST(ExerciseDataTest, ValuesAreConvertedToTheirFields) {
    const ExerciseQueueCell exercise(ExerciseData(Value::fromJson(R"({
        "code": 1201, "name": null, "params": {"module": "SA4_IQ_VTT"}, "is_subjective": 1,
        "subjective_status": "3", "explain": null, "last_answer": null, "preload": ["a.mp3", null],
        "data": [{"id": "5", "Hint": true, "replay_times": "2.7",
                  "question": {"time": [{"word": "Hi", "start": 0.5, "end": "1"}]},
                  "components": [{"id": 8, "is_key": "yes"}, {"id": "x", "is_key": ""}]},
                 {"id": 6, "question": {}}]})")));
    const ExerciseData& data = exercise.exerciseData;
    EXPECT_EQ(data.code, "1201");
    EXPECT_TRUE(data.name.isEmpty() && !data.explain && data.last_answer.empty());
    // The data mixes types on purpose: a number becomes the text "1201", null becomes an empty
    // text or an empty list, the text "3" becomes a status, and "2.7" is cut to 2.
    EXPECT_EQ(exercise.subjectiveStatus(), SubjectiveStatus::UPLOADED);
    EXPECT_EQ(data.preload, QStringList({"a.mp3", ""}));
    EXPECT_EQ(data.cell(0).Hint, "true");
    EXPECT_EQ(data.cell(0).replay_times, 2);
    EXPECT_EQ(data.cell(0).question.time.at(0).end, 1);
    EXPECT_EQ(exercise.fCid(), 8);
    EXPECT_TRUE(exercise.getComponent(5, 8)->is_key);
    // The id "x" is no number and becomes 0, so the component is found under 0.
    EXPECT_FALSE(exercise.getComponent(5, 0)->is_key);
    EXPECT_FALSE(exercise.getComponent(5) || exercise.getComponent(6));
}

TEST(ExerciseDataTest, AnExerciseWithoutItsFrameIsRefused) {
    for (const char* json : {"null", R"({"data": []})", R"({"params": {}, "data": "x"})",
                             R"({"params": {}, "data": [{"id": 1}]})"})
        EXPECT_THROW(ExerciseData(Value::fromJson(json)), rt::Error) << json;
}

TEST(ShuffleTest, EveryOrderIsEquallyLikely) {
    // The seeded source has to live through the loop. Six orders in 6000 runs give 1000 each on
    // average with a deviation of about 29, so 90 allows roughly three deviations.
    const rt::FixedRandom seeded(7);
    std::map<std::string, int> counts;
    for (int i = 0; i < 6000; ++i)
        ++counts[rt::shuffled(std::string("abc"))];
    ASSERT_EQ(counts.size(), 6u);
    for (const auto& [order, count] : counts)
        EXPECT_NEAR(count, 1000, 90) << order;
}

TEST(ShuffleTest, APuzzleNeverStartsSolved) {
    // Exchanging the outer letters of "mum" would leave it solved, so another exchange is
    // expected. "aaa", "a" and "" have no second order and must come back unchanged; retrying
    // until the order differs would never end for them.
    const rt::FixedRandom alwaysInOrder([] { return 0.0; });
    for (const auto& [word, mixed] :
         {std::pair{"cat", "tac"}, {"mum", "umm"}, {"aaa", "aaa"}, {"a", "a"}, {"", ""}})
        EXPECT_EQ(ArrayUtilities::randomize(std::string(word)), mixed);
}
