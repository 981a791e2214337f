/*
 * Checks helpers for server times, queries, lists, view properties and long names, mostly by
 * tables of input and expected text. The helpers keep no state between calls, but some change the
 * object they are given, and the tests check that as well.
 */
#include "runtime/base/Error.h"
#include "shell/utils/DataUtil.h"
#include "testing/Testing.h"

using rt::Value;

TEST(DataUtilTest, ServerTimesGetTheirYearAtTheEnd) {
    // In the third case 1994 and 2015 are both taken out but only the first goes to the end, while
    // 3015 stays in place. An offset already given, as in GMT+1, is left alone.
    const std::pair<QString, QString> cases[] = {
        {"Sun, 06 Nov 1994 08:49:37 GMT", "Sun, 06 Nov 08:49:37 GMT+0000 1994"},
        {"08:49 GMT", "08:49 GMT+0000"},
        {"1994 a GMT+1 2015 3015", "a GMT+1 3015 1994"},
        {"", ""},
    };
    for (const auto& [header, text] : cases)
        EXPECT_EQ(DataUtil::parseServerTimeStrForDate(header), text);
}

TEST(DataUtilTest, QueriesAreReadAndWrittenAsTheyAre) {
    // A later "a" replaces both the earlier one and the 0 of the map, "b" without a value is
    // dropped, and "c" is split at its first equals sign. The map passed in is itself filled.
    const Value map = Value::object({{"a", 0}, {"d", 4}});
    EXPECT_EQ(DataUtil::queryStrToObject("a=1&b&c=x=y&a=2", map).toJson(),
              R"({"a":"2","d":4,"c":"x=y"})");
    EXPECT_EQ(map["c"].text(), "x=y");

    // The joint depends on the address: a question mark if there is none, nothing after a bare
    // one, otherwise an ampersand.
    const std::pair<QString, QString> cases[] = {
        {"u", "u?a=1?&b=x y"}, {"u?", "u?a=1?&b=x y"}, {"u?c=3", "u?c=3&a=1?&b=x y"}};
    const Value fields = Value::object({{"a", "1?"}, {"b", "x y"}});
    for (const auto& [url, whole] : cases)
        EXPECT_EQ(DataUtil::appendURLQuery(url, fields), whole);
    EXPECT_THROW(DataUtil::appendURLQuery("u", Value::object({{"a", ""}})), rt::ArgumentError);
    EXPECT_EQ(DataUtil::encodeURI("http://a/b?c=书 1&d#e"), "http://a/b?c=%E4%B9%A6%201&d#e");
}

TEST(DataUtilTest, ListsShareElementsByTheirText) {
    const Value numbers = Value::list({1, 2});
    EXPECT_TRUE(DataUtil::checkAnyOneExistInArray(numbers, Value::list({"2", "5"})));
    EXPECT_FALSE(DataUtil::checkAnyOneExistInArray(numbers, Value::list({3})));
    EXPECT_FALSE(DataUtil::checkAnyOneExistInArray(Value::list(), numbers));
}

TEST(DataUtilTest, PropertiesOfAViewCanBeKeptAndRestored) {
    const auto view = std::make_shared<rt::Sprite>();
    view->setX(7);
    // A name the view does not have is left out, so restoring never tries to set it.
    const Value kept = DataUtil::getProperties(view, {"x", "y", "nothing"});
    EXPECT_EQ(kept.toJson(), R"({"x":7,"y":0})");
    view->setX(9);
    DataUtil::setProperties(view, kept);
    EXPECT_EQ(view->x(), 7);
}

TEST(DataUtilTest, LongNamesEndInDots) {
    rt::TextField field(400, 40, "王小雨王小雨王小雨");
    const double whole = field.textBounds().width();
    DataUtil::limitTextFieldWidth(field, whole);
    EXPECT_EQ(field.text(), "王小雨王小雨王小雨");
    DataUtil::limitTextFieldWidth(field, whole / 2, 0);
    EXPECT_TRUE(field.text().endsWith("..."));
    EXPECT_TRUE(field.text().startsWith("王小雨"));
    EXPECT_LT(field.text().size(), 9);
    DataUtil::limitTextFieldWidth(field, 0, 100);
    EXPECT_EQ(field.text(), "...");
    // The third character takes two UTF-16 units in a QString, so cutting by units could split it.
    field.setText("王小𠮷a");
    DataUtil::limitTextFieldWidth(field, field.textBounds().width() - 1, 2);
    EXPECT_EQ(field.text(), "王小...") << "no half of a character is left";
}
