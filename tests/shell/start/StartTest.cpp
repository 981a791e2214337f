#include "runtime/app/Application.h"
#include "testing/AppTest.h"

namespace {

class StartTest : public testing_support::AppTest {};

}  // namespace

TEST_F(StartTest, TheLobbyFollowsTheLaunchPicture) {
    start();
    EXPECT_TRUE(
        passUntil([&] { return KidoraFacade::getInstance().shellSprite()->numChildren() == 0; }));
}
