/*
 * Checks what a user record shows of itself: a name and avatar that depend on its state, a picture
 * name built from numbers, and the last video.
 */
#include "shell/core/model/account/User.h"
#include "testing/Testing.h"

TEST(UserTest, AGuestGoesByItsNumberUntilItRegisters) {
    User user;
    user.passportId = "123";
    user.avatarName = "小雨";
    user.type = 2;
    user.state = User::STATE_GUEST;
    EXPECT_EQ(user.getAvatarName(), "游客123");
    EXPECT_EQ(user.getAvatarType(), -1);
    user.state = User::STATE_GUIDE_FINISHED;
    EXPECT_EQ(user.getAvatarName(), "小雨");
    EXPECT_EQ(user.getAvatarType(), 2);
}

TEST(UserTest, NamesTheAvatarsPictureByTypeAndColours) {
    User user;
    user.type = 2;
    user.mainColor = 0xff0000;
    user.bodyColor = 255;
    // Type 2, then both colours as six hex digits, so 255 becomes 0000ff.
    EXPECT_EQ(user.getBodyPng(), "2ff00000000ffpng");
    EXPECT_EQ(User().getBodyPng(), "0000000000000png");
}

TEST(UserTest, KnowsTheLastVideo) {
    User user;
    EXPECT_TRUE(user.getLastMvInfo().isEmpty());
    user.setLastMvInfo("12", "abc");
    EXPECT_EQ(user.getLastMvInfo(), QStringList({"12", "abc"}));
}
