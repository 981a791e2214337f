/*
 * Checks small helpers for resource paths, event listeners, dates, texts, log colours and Base64,
 * mostly by comparing a result with a literal. ResUtil and LogColor keep their settings in static
 * state, so the order of setters matters and a changed switch has to be put back. ListenerManager
 * has a lifetime of its own: what it registered ends with it.
 */
#include "clientlib/utils/GfxBase64Util.h"
#include "clientlib/utils/ListenerManager.h"
#include "clientlib/utils/LogColor.h"
#include "clientlib/utils/ResUtil.h"
#include "clientlib/utils/StringUtils.h"
#include "runtime/base/Error.h"
#include "testing/Testing.h"

using rt::Value;

TEST(ResUtil, PathsFollowTheScaleOnceItIsSet) {
    ResUtil::setTextureBaseUrlPattern("textures/{scale}");
    ResUtil::setSoundBaseUrlPattern("sound");
    ResUtil::setScaleFactor(2);
    EXPECT_EQ(ResUtil::getTextureUrl("ui/common"), "textures/2x/ui/common");
    EXPECT_EQ(ResUtil::getSoundUrl("click"), "sound/click.mp3");
    // One {scale} is replaced, the first; scale 2 turns 1024x768 into 2048x1536.
    EXPECT_EQ(ResUtil::convertDlcUrl("a/{scale}/{scale}"), "a/2048x1536/{scale}");
    // A new pattern waits for the next setScaleFactor(), so textures still come from the old base.
    ResUtil::setTextureBaseUrlPattern("other/{scale}");
    EXPECT_EQ(ResUtil::getTextureUrl("x"), "textures/2x/x");
    ResUtil::setScaleFactor(1);
    EXPECT_EQ(ResUtil::getTextureUrl("x"), "other/1x/x");
    EXPECT_EQ(ResUtil::convertDlcUrl("{scale}"), "1024x768");
}

TEST(ListenerManager, RemovesByTargetTypeAndFunctionAndWithItsOwnEnd) {
    auto first = std::make_shared<rt::EventDispatcher>();
    auto second = std::make_shared<rt::EventDispatcher>();
    QStringList calls;
    auto manager = std::make_unique<ListenerManager>();
    // Type a is the beginning of a-b, so removing by a mere prefix would take both.
    manager->on(first, "a-b", [&] { calls += "first a-b"; });
    manager->on(first, "a", [&] { calls += "first a"; });
    manager->on(second, "a", [&] { calls += "second a"; });
    const auto send = [&] {
        calls.clear();
        for (const auto& target : {first, second})
            for (const char* type : {"a", "a-b"})
                target->dispatchEventWith(type);
        return calls;
    };
    manager->removeEventListener(first, "a");
    EXPECT_EQ(send(), QStringList({"first a-b", "second a"}));
    manager->removeEventListener(second);
    EXPECT_EQ(send(), QStringList({"first a-b"}));
    manager.reset();
    EXPECT_EQ(send(), QStringList());
    EXPECT_THROW(ListenerManager().removeEventListener(nullptr), rt::ArgumentError);
}

TEST(StringUtils, ReadsDatesByPosition) {
    // Just the milliseconds come from held. Its day matters too: setting the month alone would
    // make 31 April, which does not exist.
    const QDateTime held(QDate(2015, 1, 31), QTime(1, 2, 3, 456));
    const auto read = StringUtils::dateParse("2015/04/10T08:09:05", held);
    EXPECT_EQ(read, QDateTime(QDate(2015, 4, 10), QTime(8, 9, 5, 456)));
    EXPECT_FALSE(StringUtils::dateParse(" ").has_value());
    EXPECT_FALSE(StringUtils::dateParse("2015-xx-10 08:09:05")->isValid());
    EXPECT_EQ(StringUtils::formatDateCnStr(QDateTime(QDate(2015, 3, 5), {})), "2015年3月5日");
    EXPECT_EQ(StringUtils::formatDayCnStr(QDateTime(QDate(2015, 3, 8), {})), "星期日");
}

TEST(StringUtils, TellsAddressesAndNumbers) {
    struct Case {
        const char* text;
        bool isEmail, isMobile, isPhone;
    };
    // A leading 0 is accepted for a phone number but not for a mobile one, and 185 the other way
    // round. The trailing newline must fail too, though $ in a regular expression may match before
    // it.
    const Case cases[] = {
        {"li.ming_2@school.cn", true, false, false}, {"li..ming@school.cn", false, false, false},
        {"liming@school.info", false, false, false}, {"18500000000", false, true, false},
        {"013900000000", false, false, true},        {"13900000000", false, true, true},
        {"1390000000", false, false, false},         {"13900000000\n", false, false, false},
    };
    for (const Case& one : cases) {
        EXPECT_EQ(StringUtils::isEmail(one.text), one.isEmail) << one.text;
        EXPECT_EQ(StringUtils::isMobile(one.text), one.isMobile) << one.text;
        EXPECT_EQ(StringUtils::isValidPhoneNumber(one.text), one.isPhone) << one.text;
    }
    // A long text without @ could take very long if the pattern tried every split.
    EXPECT_FALSE(StringUtils::isEmail(QString(100000, 'a')));
}

TEST(StringUtils, CountsAndDrawsTexts) {
    // Chinese characters count 2, letters 1 and line breaks 0: 4 + 2 + 0.
    EXPECT_EQ(StringUtils::getStringLength("你好ab\r\n"), 6);
    EXPECT_EQ(StringUtils::getStringLength("ñ😀"), 2);
    EXPECT_EQ(StringUtils::getStringLength("阿里·买买提——"), 16);
    // The 4 is both the end index and the width: characters 2 and 3 are "cd", padded to 4. In the
    // next check the range from 4 to 2 is empty and leaves two spaces.
    EXPECT_EQ(StringUtils::formatString("abcdef", 4, 2), "cd  ");
    EXPECT_EQ(StringUtils::formatString("abcdef", 2, 4), "  ");
    EXPECT_EQ(StringUtils::getUrlHost("http://a.cn/b?c"), "a.cn/b?c");
    EXPECT_TRUE(StringUtils::getUrlHost("a.cn").isNull());
    EXPECT_EQ(StringUtils::getArrayStr(Value::list({"a", "b", Value::list({"c", "d"})})),
              "    ├─a\n    └─b\n        ├─c\n        └─d\n");
}

TEST(LogColor, WrapsValuesAndTurnsIntoHtml) {
    // Text colours start at 30 and backgrounds at 40, so 1 and 4 become 31 and 44.
    EXPECT_EQ(LogColor::colorStr("x", 1, 4), "\x1b[31;44mx\x1b[0m");
    EXPECT_EQ(LogColor::colorAsHtmlText(LogColor::colorAsInfo("url")),
              "<font color=\"#00ffff\">url</font>");
    EXPECT_EQ(LogColor::colorAsHtmlText(LogColor::colorAsWarn(nullptr)),
              "<font color=\"#cd0000\">null</font>");
    LogColor::setEnabled(false);
    EXPECT_EQ(LogColor::colorAsError("x"), "x");
    LogColor::setEnabled(true);
    EXPECT_THROW(LogColor(), rt::Error);
}

TEST(GfxBase64Util, BreaksLinesAndReadsThemBack) {
    const QByteArray bytes(100, '\x7f');
    const QString text = GfxBase64Util::byteArray2Base64(bytes);
    EXPECT_EQ(text.indexOf('\n'), 76);
    // 100 bytes make 34 groups of 4, so 136 characters: 76, a line break, and 60.
    EXPECT_EQ(text.size(), 76 + 1 + 60);
    EXPECT_EQ(GfxBase64Util::base642ByteArray(text), bytes);
}
