/*
 * Signs a pupil in through the login page, closes the app and opens it again, expecting the same
 * name and gold both before and after the school has been asked.
 */
#include "pupil/ways/SigningIn.h"
#include "testing/AppTest.h"

using FirstRoadTest = testing_support::AppTest;

TEST_F(FirstRoadTest, APupilSignsInAndIsGreetedWhenTheAppStartsAgain) {
    ways::openApp(tablet);
    pupil.waitFor(Thing::textWith("游客").in("userUI"));

    ways::openLogin(pupil);
    ways::signIn(pupil, "20150001");
    pupil.waitToRead("txtName", "王小雨");
    const QString gold = pupil.read("goldValue");
    EXPECT_GT(gold.toInt(), 0);

    tablet.close();
    EXPECT_FALSE(pupil.sees("txtName"));
    // Drops the requests of the first run, so that the wait for /login_info_all_in_one below can
    // be met by the second start alone.
    server.clearRequests();
    ways::openApp(tablet);
    EXPECT_EQ(pupil.read("txtName"), "王小雨");
    pupil.waitUntil("the school is asked",
                    [this] { return !server.requests("/login_info_all_in_one").empty(); });
    pupil.wait(2000);
    EXPECT_EQ(pupil.read("txtName"), "王小雨");
    EXPECT_EQ(pupil.read("goldValue"), gold);
    pupil.tap("homework");
    pupil.wait(1000);
    EXPECT_FALSE(pupil.sees("btnLoginBlue") || pupil.sees("vantuLogin")) << "she is signed in";
}
