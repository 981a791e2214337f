#include "LoginTest.h"

class ChildChooserTest : public LoginPopupTest {
protected:
    void openFor(const QString& phoneNum) {
        open();
        fillIn(phoneNum, PASSWORD);
        touch("btnLogin");
        ASSERT_TRUE(passUntil([this] { return shown("child_0") != nullptr; }));
        EXPECT_FALSE(shown("pidInput"));
        EXPECT_FALSE(isWaiting());
    }
    /// "name x" of each tile, with a star for the chosen one, and the buttons that can be used.
    QString look() {
        QStringList parts;
        for (const char* name : {"child_0", "child_1", "child_2"}) {
            const auto tile = shown<ChildItem>(name);
            if (!tile) continue;
            const bool isChosen = tile->tipSelected()->visible();
            parts +=
                tile->txtName()->text() + " " + QString::number(tile->x()) + (isChosen ? "*" : "");
        }
        for (const char* name : {"btnPre", "btnNext", "btnLogin"})
            if (const auto button = shown(name); button && button->touchable()) parts += name;
        return parts.join(", ");
    }
};

TEST_F(ChildChooserTest, TheChosenPupilSignsIn) {
    openFor("13800000004");
    EXPECT_EQ(look(), "陈思琪 70, 陈思远 280, 陈思语 480, btnNext");
    touch("btnLogin");
    touch("child_1");
    EXPECT_EQ(look(), "陈思琪 70, 陈思远 280*, 陈思语 480, btnNext, btnLogin");
    touch("btnNext");
    EXPECT_EQ(look(), "陈小米 70, btnPre, btnLogin");
    touch("btnPre");
    touch("btnLogin");
    ASSERT_TRUE(passUntil([&] { return isSignedInAs("20150005") && !isOpen(); }));

    openFor("13800000002");
    EXPECT_EQ(look(), "李子涵 120, 李子轩 430");
    EXPECT_TRUE(shown("txtMsg"));
    const auto cancelled = watch({NotificationName::CANCEL_LOGIN});
    touch("btnClose");
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(cancelled->size(), 1);
}

/// Heads stand on the lower edge of their room, as wide or as high as it is.
TEST_F(ChildChooserTest, HeadsKeepTheirShape) {
    openFor("13800000002");
    const auto tile = shown<ChildItem>("child_0");
    const rt::Image& picture = *tile->avatar();
    const auto place = [&] {
        return QRectF(picture.x(), picture.y(), picture.width(), picture.height());
    };
    EXPECT_EQ(place(), QRectF(0, 50, 150, 150));
    tile->updateAvatarTexture(rt::Texture::fromColor(100, 400, 0));
    EXPECT_EQ(place(), QRectF(50, 0, 50, 200));
    tile->updateAvatarTexture(nullptr);
    EXPECT_EQ(picture.texture()->width(), 150);
}
