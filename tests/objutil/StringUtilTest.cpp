/*
 * Checks the text helpers, the e-mail test and the unique identifiers at their edges, chiefly by
 * setting a result beside the expected text. The identifier tests fix the clock, because part of
 * an identifier comes from the time.
 */
#include "objutil/StringUtil.h"
#include "objutil/UIDUtil.h"
#include "testing/Testing.h"

#include <QBuffer>

namespace {

using objutil::UIDUtil;
using rt::Value;
using S = objutil::StringUtil;

TEST(StringUtil, ShapesTexts) {
    // Filling cuts a text that is too long, but zero filling leaves it whole. The sign given to
    // trimWhitespace picks the side: -1 the front, 1 the end. In "a-z^m" the part after ^ is taken
    // out again, so "lemon-9" becomes "leon"; a null pattern allows everything and an empty one
    // nothing. Decoding drops parts without exactly one colon, and the last "a" wins.
    const std::pair<QString, QString> cases[] = {
        {S::fillString("abc", 5, "xy"), "abcxx"},
        {S::fillString("abcdef", 3), "abc"},
        {S::toZeroFilledNumberChars(7, 3), "007"},
        {S::toZeroFilledNumberChars(1234, 3), "1234"},
        {S::repeat("ab", -2), "ab"},
        {S::trimWhitespace(" \ta ", -1), "a "},
        {S::trimWhitespace(" a\n", 1), " a"},
        {S::trimCharsAnd("ababXab", "ab"), "X"},
        {S::trimCharsAnd("ababa", "aba"), ""},
        {S::trimChar("aab", "aa"), "aab"},
        {S::trimChar("aab", ""), ""},
        {S::trimCharsOr("-+a+", {"+", "-"}), "a"},
        {S::substitute("{0}-{1}{0}", {"a", 2}), "a-2a"},
        {S::substitute("{1}", {Value::list({"a", "b"})}), "b"},
        {S::substitute("{name}", {Value::object({{"name", "x"}})}), "x"},
        {S::restrict("lemon-9", "a-z^m"), "leon"},
        {S::restrict("a1", {}), "a1"},
        {S::restrict("a1", ""), ""},
        {S::getFileName("a.b/c.png.zip"), "a.b/c.png"},
        {S::getFileExtension("readme"), ""},
        {S::decodeKeyValueStr("a:1;b;c:1:2;a:3").toJson(), R"({"a":"3"})"},
    };
    for (const auto& [made, expected] : cases)
        EXPECT_EQ(made, expected);
}

TEST(StringUtil, KnowsAddresses) {
    EXPECT_TRUE(S::isEmailFormat("Li_Lei.2@mail.School.cn"));
    // The final case guards against a pattern whose $ also matches before a closing line break.
    for (const char* text : {"li-lei@a.cn", "li..lei@a.cn", "li@a.info", "_li@a.cn", "li@a.cn\n"})
        EXPECT_FALSE(S::isEmailFormat(text)) << text;
}

TEST(UIDUtil, AnIdentifierHoldsTheTimeAndSurvivesItsBytes) {
    // The time has nine hexadecimal digits, of which the identifier keeps the lower eight.
    const rt::ManualClock clock(0x1'0ABC'DEF1);
    const QString uid = UIDUtil::createUID();
    EXPECT_EQ(uid.mid(24, 8), "0ABCDEF1");
    EXPECT_NE(uid, UIDUtil::createUID());
    EXPECT_FALSE(UIDUtil::isUID(uid.toLower()));

    // The first read must stop at the end of the identifier; the four bytes left over are too few
    // for a second, which gives a null string.
    QByteArray bytes = UIDUtil::toByteArray(uid) + "rest";
    QBuffer buffer(&bytes);
    buffer.open(QIODevice::ReadOnly);
    EXPECT_EQ(UIDUtil::fromByteArray(buffer), uid);
    EXPECT_TRUE(UIDUtil::fromByteArray(buffer).isNull());
}

TEST(UIDUtil, ACarrierKeepsTheIdentifierThatItIsGiven) {
    struct Carrier : rt::SharedObject, objutil::IUID {};
    const Value carrier = std::make_shared<Carrier>();
    const QString uid = UIDUtil::getUID(carrier);
    EXPECT_TRUE(UIDUtil::isUID(uid));
    EXPECT_EQ(UIDUtil::getUID(carrier), uid);
}

}  // namespace
