#include "runtime/text/TextField.h"
#include "testing/AppTest.h"

namespace {

/// The app as a pupil has it: what shows can be read and touched, nothing else.
class FirstRoadTest : public testing_support::AppTest {
protected:
    rt::DisplayObject::Ptr shown(const QString& name) { return find(name, *screen.stage()); }
    QString textOf(const QString& name) {
        const auto field = std::dynamic_pointer_cast<rt::TextField>(shown(name));
        return field ? field->text() : QString();
    }
    void touch(const QString& name) {
        ASSERT_TRUE(passUntil([&] { return bool(shown(name)); })) << name;
        pass(1000);
        tap(*shown(name));
        pass(100);
    }
    void type(const QString& text) {
        for (const QChar character : text)
            screen.key(rt::events::KEY_DOWN, 0, character);
    }
};

}  // namespace

TEST_F(FirstRoadTest, APupilSignsInAndIsGreetedWhenTheAppStartsAgain) {
    ASSERT_TRUE(startToFirstPage());
    ASSERT_TRUE(passUntil([this] { return textOf("txtName").startsWith("游客"); }));

    touch("errorbank");
    touch("btnLoginBlue");
    touch("pidInput");
    type("20150001");
    touch("pwInput");
    type("hello123");
    touch("btnLogin");
    ASSERT_TRUE(passUntil([this] { return textOf("txtName") == "王小雨"; }));
    EXPECT_TRUE(passUntil([this] { return !shown("vantuLogin"); }));
    const QString gold = textOf("goldValue");
    EXPECT_GT(gold.toInt(), 0);

    close();
    EXPECT_FALSE(shown("txtName"));
    server.clearRequests();
    ASSERT_TRUE(startToFirstPage());
    EXPECT_EQ(textOf("txtName"), "王小雨");
    ASSERT_TRUE(passUntil([this] { return !server.requests("/login_info_all_in_one").empty(); }));
    pass(2000);
    EXPECT_EQ(textOf("txtName"), "王小雨");
    EXPECT_EQ(textOf("goldValue"), gold);
    EXPECT_FALSE(shown("vantuLogin"));
    touch("homework");
    EXPECT_FALSE(shown("vantuLogin")) << "she is signed in";
}
