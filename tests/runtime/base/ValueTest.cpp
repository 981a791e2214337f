/*
 * Covers Value as a shared container, as a reader and writer of JSON, and as a source of numbers.
 * Faulty JSON throws an Error whose message is meant for a person editing the text, whereas
 * jsonOrNull() turns the same fault into a null Value.
 */
#include "runtime/base/Error.h"
#include "runtime/base/Json.h"
#include "runtime/base/Value.h"
#include "testing/Testing.h"

using rt::Value;

TEST(Value, ListsAndObjectsAreSharedUntilCloned) {
    Value original = Value::object({{"pupils", Value::list({"Anna"})}});
    const Value copy = original.clone();
    Value same = original;
    // Both names refer to one object, so the list seen through original grows to 2 entries; the
    // clone has a list of its own and stays at 1.
    same["pupils"].append("Ben");
    EXPECT_EQ(original["pupils"].size(), 2);
    EXPECT_EQ(copy["pupils"].size(), 1);
}

TEST(Value, JsonKeepsTheOrderOfMembersAndEveryKindOfText) {
    const QByteArray json = R"({"z":1,"a":[true,null,-2.5e3,"\u4f60\"\n"],"m":{}})";
    EXPECT_EQ(Value::fromJson(json).toJson(),
              QByteArray("{\"z\":1,\"a\":[true,null,-2500,\"你\\\"\\n\"],\"m\":{}}"));
}

TEST(Value, WholeNumbersAreWrittenInDigits) {
    // A general format with six digits would turn 2000000 into 2e+06. The tiny fraction may keep
    // its exponent.
    const Value numbers = Value::list({2'000'000, 1.7e12, -3'000'000, 0.1, 1e-7});
    EXPECT_EQ(numbers.toJson(), "[2000000,1700000000000,-3000000,0.1,1e-07]");
}

TEST(Value, BrokenJsonIsAnError) {
    for (const char* json :
         {"", "{", "[1,]", "{\"a\":}", "\"open", "1 2", "tru", "{\"a\" 1}", "\xff"})
        EXPECT_THROW(Value::fromJson(json), rt::Error) << json;
    EXPECT_EQ(rt::jsonOrNull("{\"a\":"), Value(nullptr));
    EXPECT_EQ(rt::jsonOrNull("[7]").at(0).toInt(), 7);
    // Deep nesting has to end in an Error too, not in an exhausted stack.
    EXPECT_THROW(Value::fromJson(QByteArray(100000, '[')), rt::Error);
}

TEST(Value, ABrokenLineOfJsonIsNamed) {
    // A curly quote inside a string is part of its text, so it cannot close the string and the
    // result is "not ended". Where a straight quote should open a string, the curly one is named
    // instead.
    const std::pair<const char*, const char*> lines[] = {
        {R"("a": 1)", "',' or '}' is missing"},
        {R"("a": [1, "b": 2],)", "',' or ']'"},
        {R"("a" 1,)", "':' is missing"},
        {R"("a": "b,)", "not ended"},
        {R"("a": "\d",)", "escape"},
        {R"("a": “b”,)", "“ stands where '\"' belongs"},
        {R"("a”: 1,)", "not ended"},
        {R"("a": "b”,)", "not ended"},
        {R"("a": "你说“好”" "b": 1,)", "not ended"},
        {R"("a": 1，)", "， stands where ',' belongs"},
        {R"("a"：1,)", "： stands where ':' belongs"}};
    for (const auto& [line, reason] : lines)
        try {
            Value::fromJson("{\n\"z\": 0,\n  " + QByteArray(line) + "\n\n  \"c\": 3\n}");
            ADD_FAILURE() << line;
        } catch (const rt::Error& error) {
            EXPECT_THAT(
                error.message().toStdString(),
                testing::AllOf(testing::HasSubstr("in line 3: "), testing::HasSubstr(reason)));
        }
}

TEST(Value, ReadsNumbersFromTextsAndFallsBack) {
    struct Case {
        Value value;
        double number;
    };
    // The fallback -1 marks values that hold no number: other text, null and the empty value.
    // Hexadecimal digits and surrounding blanks are accepted, and true counts as 1.
    const Case cases[] = {{"0x10", 16}, {" 2.5 ", 2.5}, {"abc", -1},
                          {true, 1},    {nullptr, -1},  {{}, -1}};
    for (const Case& one : cases)
        EXPECT_EQ(one.value.toNumber(-1), one.number) << one.value.toText();
}
