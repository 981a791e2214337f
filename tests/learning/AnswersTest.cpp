/*
 * Checks how pupils' answers are recorded and rated. Each test builds a small exercise from lists
 * of texts, binds an answer object to it, feeds it typed values through updateAnswerData and
 * compares the exported record with an expected one. The helpers chain: exerciseOf builds the
 * cells, bound attaches them to a new answer, and outcome applies the values and prints the record
 * in a short form. An answer keeps state between updates, so the order of the values matters, and
 * setters such as setSum are called before the export.
 */
#include "learning/answers/ChoiceAnswers.h"
#include "learning/answers/OrderAnswers.h"
#include "learning/answers/PairAnswers.h"
#include "learning/answers/SpeakingAnswers.h"
#include "learning/answers/WritingAnswers.h"
#include "runtime/base/Error.h"

#include <gtest/gtest.h>

using namespace learning;
using rt::Value;

namespace {

/// Cells count from 1, components through all cells from 1; a "*" before its text makes a key.
ExerciseQueueCell::Ptr exerciseOf(const QString& module, const std::vector<QStringList>& cells,
                                  const QStringList& questions = {}) {
    // The size of the list is read before the cell is appended, so it is the index of the question
    // text and, plus one, the id of the cell. Questions may be shorter than cells: value() gives
    // an empty string beyond the end. For {{"dog", "*cat"}, {"a"}} the components get ids 1, 2 and
    // 3, and only "cat" is a key. mid(isKey) drops the star, because true counts as 1.
    Value data = Value::list();
    int cid = 0;
    for (const QStringList& texts : cells) {
        Value components = Value::list();
        for (const QString& text : texts) {
            const bool isKey = text.startsWith('*');
            components.append(
                Value::object({{"id", ++cid}, {"is_key", isKey}, {"text", text.mid(isKey)}}));
        }
        const Value question = Value::object({{"text", questions.value(data.size())}});
        data.append(Value::object(
            {{"id", data.size() + 1}, {"question", question}, {"components", components}}));
    }
    return std::make_shared<ExerciseQueueCell>(ExerciseData(Value::object(
        {{"code", 77}, {"params", Value::object({{"module", module}})}, {"data", data}})));
}

// Gives a fresh answer on every call, so expectations that call it inline share no state. A test
// that needs setters or several exports keeps the pointer instead.
template <class Answer>
std::shared_ptr<Answer> bound(const std::vector<QStringList>& cells, const QString& module = "M",
                              const QStringList& questions = {}) {
    const auto answer = std::make_shared<Answer>();
    answer->setExerciseData(exerciseOf(module, cells, questions));
    return answer;
}

/// Each cell as "qid/cid/value" with "+" or "-", then the rate.
std::string outcome(const BaseAnswer::Ptr& answer, const std::vector<IAnswerVo>& values) {
    // The values go to the same answer in the given order, so a later one can replace or undo an
    // earlier one. With no values the answer is exported as it stands. A cell without "isCorrect"
    // prints "-", since only a true value compares equal to true.
    for (const IAnswerVo& value : values)
        answer->updateAnswerData(value);
    const Value record = answer->exportAnswerData();
    QStringList parts;
    for (const Value& cell : record["raw"].items())
        parts += cell.isNone()
                     ? "none"
                     : cell["qid"].toText() + "/" + cell["cid"].toText() + "/" +
                           cell["value"].toText() + (cell["isCorrect"] == true ? "+" : "-");
    return (parts.join(' ') + " = " + record["correct"].toText()).toStdString();
}

}  // namespace

TEST(AnswersTest, TheExportIsWhatTheServerReads) {
    const auto answer = bound<MultipleChoiceAnswer>({{"dog", "*cat"}}, "SA4_IQ_VTT");
    answer->updateAnswerData(IntCidValue{2, 0, 1});
    answer->statistics().spendTime = 1500;
    answer->statistics().recordTimes = 2;
    // The further counters are expected inside "statistics" beside the built-in ones, and their
    // place in the text counts too, since the whole JSON is compared as a string.
    answer->statistics().further = {{"replay", 9}, {"hints", 1}};
    EXPECT_EQ(
        answer->exportAnswerData().toJson().toStdString(),
        R"({"id":0,"module":"SA4_IQ_VTT","raw":[{"cid":2,"qid":1,"value":2,"isCorrect":true}],)"
        R"("spend_time":0,"eid":"77","type":"","sum":1,"correct":100,"score":100,)"
        R"("statistics":{"exercise_spend_time":1500,"translate":0,"record_answer":2,)"
        R"("play_sample":0,"replay":9,"play_all":0,"hints":1},"extra":null})");
}

// 2 of 3 is 66.666..., cut to 66.66 and not rounded to 66.67. 29 of 100 gives 28.99 because 0.29 *
// 100 is slightly below 29 in a double. A sum of 0 gives 0 instead of a division by zero.
TEST(AnswersTest, TheRateIsCutAfterTwoDecimalsAndNeverAbove100) {
    const auto rate = [](int right, int sum) {
        const auto answer = bound<ReadingAnswer>({{"*a"}});
        answer->setSum(sum);
        for (int i = 0; i < right; ++i)
            answer->updateAnswerData(IntCidValue{1, i, 1});
        return answer->exportAnswerData()["correct"].toNumber();
    };
    EXPECT_EQ(rate(2, 3), 66.66);
    EXPECT_EQ(rate(29, 100), 28.99);
    EXPECT_EQ(rate(2, 1), 100);
    EXPECT_EQ(rate(0, 1), 0);
    EXPECT_EQ(rate(1, 0), 0);
    EXPECT_THROW(rate(3, 2), rt::Error);
}

TEST(AnswersTest, AValueOfAnotherTypeChangesNothing) {
    const auto answer = bound<WordRearrangeAnswer>({{"a|b"}});
    answer->updateAnswerData(StringArray{{"a", "b"}});
    // The refused value must leave the earlier one in place, which the rate of 100 on the next
    // line shows.
    EXPECT_THROW(answer->updateAnswerData(ImageReordering{{1}}), rt::ArgumentError);
    EXPECT_EQ(answer->calculateCorrect(), 100);
    EXPECT_THROW(bound<FlashCardAnswer>({{"a"}})->updateAnswerData(IntValue{1}), rt::ArgumentError);
}

// A bare "cat" in the stored list is read as a right answer with ids 0, null stays an empty place,
// and an object without "isCorrect" counts as wrong. Importing does not mark the data as changed,
// while an update does. Importing a record of another module empties the answer.
TEST(AnswersTest, AStoredAnswerIsTakenBackOnlyByItsOwnModule) {
    const auto answer = bound<TypingAnswer>({{"a"}});
    Value stored = Value::fromJson(
        R"({"module": "M", "id": 0, "raw": ["cat", null, {"cid": 3, "qid": 4, "value": 5}]})");
    answer->importAnswerData(stored);
    EXPECT_FALSE(answer->isDataChange());
    EXPECT_EQ(outcome(answer, {}), "0/0/cat+ none 4/3/5- = 0");
    answer->updateAnswerData(Typing{"dog", false});
    EXPECT_TRUE(answer->isDataChange());
    stored.set("module", "other");
    answer->importAnswerData(stored);
    EXPECT_TRUE(answer->answer().empty());
}

TEST(AnswersTest, Choices) {
    const std::vector<QStringList> one = {{"dog", "*cat"}};
    EXPECT_EQ(outcome(bound<MultipleChoiceAnswer>(one), {IntCidValue{1, 0, 1}}), "1/1/1- = 0");
    EXPECT_EQ(outcome(bound<MultipleChoiceAnswer>(one), {IntCidValue{-1, -1, -1}}), " = 0");
    EXPECT_EQ(outcome(bound<MultipleChoiceAnswer>(one), {IntCidValue{9, 0, 1}}), "1/9/9+ = 100");
    // The gaps are the cells after the first, counted from 0. Cloze{0, -1} leaves the gap of cell
    // 2 empty, Cloze{1, 0} takes the first option of cell 3, which is component 4, and Cloze{2, 0}
    // points past the last gap and is dropped. One of two gaps gives 50.
    EXPECT_EQ(outcome(bound<ClozeAnswer>({{""}, {"a", "*an"}, {"*is", "are"}}),
                      {Cloze{0, -1}, Cloze{1, 0}, Cloze{2, 0}}),
              "none 3/4/4+ = 50");

    const auto words = bound<ReadAndMatchAnswer>(one);
    words->setSum(2);
    EXPECT_EQ(outcome(words, {ReadAndMatch{{"a", "c"}, {"a", "b"}}}), "1/1/a+ 1/1/c- = 50");
}

TEST(AnswersTest, SeveralOptionsAreRightOnlyTogether) {
    QStringList options(12, "x");
    // Indexes 2 and 11 are components 3 and 12. The expected "12,3" shows that chosen ids are
    // joined in the order of their text, where "12" comes before "3", and not in that of their
    // numbers or of choosing. Choosing 5 a second time takes it back.
    options[2] = options[11] = "*x";
    const auto choose = [&](const std::vector<int>& ids) {
        std::vector<IAnswerVo> values;
        for (const int id : ids)
            values.push_back(IntCidValue{id, 0, 1});
        return outcome(bound<MSA_IAQ_PLCAnswer>({options}), values);
    };
    EXPECT_EQ(choose({3, 12}), "1/-1/12,3+ = 100");
    EXPECT_EQ(choose({3, 12, 5}), "1/-1/12,3,5- = 0");
    EXPECT_EQ(choose({5, 12, 3, 5}), "1/-1/12,3+ = 100");
}

TEST(AnswersTest, TrueOrFalse) {
    // In the last field 1 stands for true, -1 for false and 0 for no answer. Component 3 is no
    // key, so -1 is right there. With one place unanswered, 2 of 3 give 66.66. In the second
    // module the component with an empty text stays out of the sum, so 1 of 1 gives 100.
    EXPECT_EQ(outcome(bound<ListeningAnswer>({{"*a", "b", "c"}}),
                      {ListenTF{0, 1, 1}, ListenTF{1, 2, 0}, ListenTF{2, 3, -1}}),
              "1/1/1+ none 1/3/-1+ = 66.66");
    EXPECT_EQ(outcome(bound<ListeningAnswer>({{"", "b"}}, "CLZ_IQ_PRTF"), {ListenTF{1, 2, -1}}),
              "none 1/2/-1+ = 100");
}

TEST(AnswersTest, Orders) {
    const std::vector<QStringList> pictures = {{"*a", "b", "*c"}};
    // The first type takes component ids and compares them with their places: 3 in the second
    // place is wrong. The second type takes indexes, so {0, 2} means components 1 and 3, the two
    // keys in order. An order is rated as a whole: one wrong place gives 0.
    EXPECT_EQ(outcome(bound<ImageReorderAnswer>(pictures), {ImageReordering{{1, 3, {}, 0}}}),
              "1/1/1+ 1/3/3- none 1/0/0- = 0");
    EXPECT_EQ(outcome(bound<ImageReorderNewAnswer>(pictures), {ImageReorderNew{{0, 2}}}),
              "1/1/1+ 1/3/3+ = 100");
    EXPECT_EQ(outcome(bound<ImageReorderNewAnswer>(pictures), {ImageReorderNew{{2, -1}}}),
              "1/3/3- none = 0");

    // Two cells share the text "La", so a text alone does not tell its cell. In {"La", "La"} the
    // second one is matched to the unused cell 3, which is wrong in the second place.
    const std::vector<QStringList> song = {{"La"}, {"Lu"}, {"La"}};
    EXPECT_EQ(outcome(bound<ParagraphReorderingAnswer>(song), {Paragraph{{"La", "Lu", "La"}}}),
              "1/1/1+ 2/2/2+ 3/3/3+ = 100");
    EXPECT_EQ(outcome(bound<ParagraphReorderingAnswer>(song), {Paragraph{{"La", "La"}}}),
              "1/1/1+ 3/3/3- none = 0");

    // The second array replaces the first entirely, including its surplus third word. Blanks round
    // a word do not matter for the match, but the value is kept as given, as in "I ".
    EXPECT_EQ(outcome(bound<WordRearrangeAnswer>({{"I | am"}}),
                      {StringArray{{"am", "I", "x"}}, StringArray{{"I ", "am"}}}),
              "1/0/I + 1/0/am+ = 100");
    EXPECT_EQ(outcome(bound<WordRearrangeAnswer>({{"I", "am"}}, "VR_IA_KVRA"),
                      {StringArray{{"am", "am", "x"}}}),
              "1/2/am- 1/2/am+ 1/-1/x- = 0");

    // Each letter is followed by a comma, so a comma that is itself a letter looks doubled:
    // "a,,,b," reads as a, comma, b. In "c,,t," the middle place is empty, which makes the word
    // wrong.
    for (const auto& [word, letters, rate] : {std::tuple{"cat", "c,a,t,", 100},
                                              {"cat", "c,,t,", 0},
                                              {"a,b", "a,,,b,", 100},
                                              {"a,b", ",,a,b,", 0}}) {
        const auto answer = bound<LetterRearrangeAnswer>({{word}});
        answer->updateAnswerData(LetterRearrange{letters});
        EXPECT_EQ(answer->calculateCorrect(), rate) << letters;
    }
}

TEST(AnswersTest, PairsAreReadByPosition) {
    const std::vector<QStringList> cells = {{"a"}, {"b"}, {"c"}};
    EXPECT_EQ(outcome(bound<PicMatchingAnswer>(cells), {PicMatch{{{2, 1}, {1, 2}, {3, 3}}}}),
              "2/1/1- 1/2/2- 3/3/3+ = 33.33");
    const auto words = bound<MatchingAnswer>(cells);
    words->setAnsLength(2);
    EXPECT_EQ(outcome(words, {Match{{{1, 1}, {2, 2}, {3, 3}}}, Match{{{1, 1}, {2, 3}}}}),
              "1/1/1+ 2/3/3- = 50");
}

TEST(AnswersTest, Essays) {
    // The cell with an empty text takes no entry, so the first string goes to cell 2. Outer
    // blanks, the brackets and the closing bar do not prevent a match, but case does: "blue" is
    // not "Blue". The third string has no cell and is dropped.
    EXPECT_EQ(outcome(bound<EssayAnswer>({{""}, {"no", "[It is] red|"}, {"Blue"}}),
                      {StringArray{{" It is red ", "blue", "more"}}}),
              "2/3/ It is red + 3/-1/blue- = 50");
    // Here the strings are dealt out by the gaps in the questions. Cell 1 has none and is passed
    // over, cell 2 has two, one of them written with entities, and takes "am" and "cat" joined by
    // a backslash, and cell 3 takes "yes".
    EXPECT_EQ(outcome(bound<EssayAnswer>({{}, {}, {}}, "CLZ_IQ_PTS",
                                         {"Read.", "I &lt;_&gt; a <=>.", "<_>"}),
                      {StringArray{{"am", "cat", "yes"}}}),
              "2/-1/am\\cat- 3/-1/yes- = 0");
    EXPECT_EQ(outcome(bound<EssayAnswer>({{}}, "CLZ_IQ_PTP"), {StringArray{{"My day"}}}),
              "1/-1/My day- = 100");
    EXPECT_EQ(outcome(bound<EssayAnswer>({{"a"}, {"b"}}, "CLZ_IQ_PPP"), {}), " = 100");

    const auto dictation = bound<IntensiveListeningAnswer>({{"a"}});
    EXPECT_EQ(outcome(dictation, {}), " = 0");
    // A rate set this way comes out as 29, unlike the 28.99 that the same numbers give when the
    // rate is counted from a sum.
    dictation->setCorrectRate(29, 100);
    EXPECT_EQ(outcome(dictation, {StringValue{"Hi"}}), "1/-1/Hi+ = 29");
}

TEST(AnswersTest, SpeechIsRatedByWhatPassedAndScoredByTheMachine) {
    const auto text = bound<ReadAloudAnswer>({{"a", "b"}});
    EXPECT_EQ(text->exportAnswerData()["extra"].toJson(), "[]");
    text->updateAnswerData(ReadAloudDialog{3, 2, 0, 45, "u", {}});
    const Value record = text->exportAnswerData();
    EXPECT_EQ(record["correct"], 0);
    EXPECT_EQ(record["score"], 45);
    EXPECT_EQ(record["extra"].toJson(),
              R"([{"cid":-1,"qid":1,"value":{"cid":2,"value":0,"id":3,"score":45,"audioURL":"u",)"
              R"("recognizeResult":null},"isCorrect":false}])");

    // Values 1 and 2 both count as passed, so 2 of 3 components give 66.66. The score is the mean
    // over the two that were spoken, (80 + 90) / 2 = 85, and not over all three.
    const auto dialogue = bound<ReadAloudDialogAnswer>({{"a", "b", "c"}});
    dialogue->updateAnswerData(ReadAloudDialog{0, 1, 1, 80, "u", {}});
    dialogue->updateAnswerData(ReadAloudDialog{2, 3, 2, 90, "u", {}});
    EXPECT_EQ(dialogue->calculateCorrect(), 66.66);
    EXPECT_EQ(dialogue->calculateScore(), 85);

    EXPECT_EQ(outcome(bound<OralInterpretationAnswer>({{"a"}}), {Interpretation{1, {}}}),
              R"(none 1/1/{"id":1,"audioURL":null}+ = 100)");
    EXPECT_EQ(outcome(bound<InterpretationPreAnswer>({{}}), {Interpretation{1, "Mock"}}),
              R"(1/-1/{"id":1,"audioURL":"Mock"}+ = 100)");
}
