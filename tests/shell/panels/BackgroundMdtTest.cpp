/*
 * Tests the picture behind the screens, which notifications choose, replace and free. A request
 * carries a name, a callback and two flags; the callback adds the name to told, which so shows the
 * order in which requests were answered. Plain colours answer at once, while pictures first need
 * finishLoading(). The layer and the texture store are checked separately, as a picture can leave
 * the one and stay in the other.
 */
#include "PanelsTest.h"
#include "clientlib/shellui/UIHelper.h"
#include "runtime/display/Image.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/core/view/BackgroundMdt.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class BackgroundMdtTest : public PanelsTest {
protected:
    void set(const rt::Value& name, bool showLoading = false, bool keep = false) {
        const auto tell = [this, name] { told += name.toText(); };
        send(NotificationName::SET_BACKGROUND,
             rt::Value::list({name, rt::Value::callback(tell), showLoading, keep}));
    }
    rt::Image::Ptr shown() const {
        return std::dynamic_pointer_cast<rt::Image>(layer->getChildAt(0));
    }
    // Compares the texture object itself with the one in the store, which is asked for it only
    // after isAvailable() has said yes.
    bool isShown(const QString& name) {
        return shown() && store().isAvailable(name, BackgroundMdt::GROUP) &&
               shown()->texture() ==
                   store().getTextureAtlas(name, BackgroundMdt::GROUP)->getTexture(name);
    }

    std::shared_ptr<BackgroundMdt> background = registerMediator<BackgroundMdt>();
    QStringList told;
};

}  // namespace

TEST_F(BackgroundMdtTest, APictureCoversScreensOfAnyShapeAndIsCutEvenly) {
    for (const double width : {1024, 1228, 1600}) {
        shellui::UIHelper::screenWidth = width;
        set(BackgroundDef::BG_EXERCISE);
        finishLoading();
        const QRectF area = shown()->getBounds();
        // The picture must cover the screen and keep its shape of 1366 to 768. At full height on a
        // screen 1024 wide it stands out by 171 on each side; at 1600 it has to grow to about 900
        // high and loses some 66 above and below.
        const QRectF screenArea(0, 0, width, 768);
        EXPECT_TRUE(area.contains(screenArea)) << width;
        EXPECT_NEAR(area.center().x(), width / 2, 1);
        EXPECT_NEAR(area.center().y(), 384, 1);
        EXPECT_NEAR(area.width() / area.height(), 1366. / 768, 0.01);
        set(nullptr);
        EXPECT_FALSE(shown());
    }
}

TEST_F(BackgroundMdtTest, OnlyTheNewestRequestSetsThePicture) {
    set(BackgroundDef::BG_EXERCISE);
    set(BackgroundDef::BG_BLUE);
    EXPECT_THAT(told, ElementsAre(BackgroundDef::BG_BLUE));
    const auto blue = shown()->texture();
    finishLoading();
    // The late picture still answers its caller, but the blue that was asked for after it stays.
    EXPECT_THAT(told, ElementsAre(BackgroundDef::BG_BLUE, BackgroundDef::BG_EXERCISE));
    EXPECT_EQ(shown()->texture(), blue);
    EXPECT_EQ(blue->image().pixel(0, 0), 0xFFD7ECFC);

    set(BackgroundDef::BG_EXERCISE);
    EXPECT_EQ(told.size(), 3) << "it is in the store by now";
    EXPECT_TRUE(isShown(BackgroundDef::BG_EXERCISE));
}

TEST_F(BackgroundMdtTest, AMissingPictureIsAnErrorInTheLogAndTheCallerGoesOn) {
    set(BackgroundDef::BG_GRAY);
    testing_support::LogCapture log(rt::LogLevel::Error);
    set("nowhere");
    finishLoading();
    // The caller is answered although nothing was found, and the grey is taken away rather than
    // left standing.
    EXPECT_THAT(told, ElementsAre(BackgroundDef::BG_GRAY, "nowhere"));
    EXPECT_FALSE(shown());
    EXPECT_THAT(log.lines, testing::Contains("error: bg:nowhere not found!!"));
}

TEST_F(BackgroundMdtTest, CleaningFreesThePictureUnlessItIsToBeKept) {
    set(BackgroundDef::BG_ERRORBANK, false, true);
    finishLoading();
    set(BackgroundDef::BG_EXERCISE);
    finishLoading();
    set(BackgroundDef::BG_ERRORBANK);
    // The wish to keep came with the first request for this picture; the later request without it
    // does not take it back.
    for (const QString& name : {BackgroundDef::BG_EXERCISE, BackgroundDef::BG_ERRORBANK})
        send(NotificationName::CLEAN_BACKGROUND, name);
    EXPECT_FALSE(shown());
    EXPECT_FALSE(store().isAvailable(BackgroundDef::BG_EXERCISE, BackgroundMdt::GROUP));
    EXPECT_TRUE(store().isAvailable(BackgroundDef::BG_ERRORBANK, BackgroundMdt::GROUP));
}
