/*
 * Feeds absurd sizes and positions to textures, components and text. They must either throw
 * rt::Error or be cut down to what can show, and must not spoil the drawing of ordinary objects on
 * the same stage.
 */
#include "clientlib/shellui/SUComponentFactory.h"
#include "runtime/base/Error.h"
#include "runtime/text/TextField.h"
#include "testing/Testing.h"

using AbsurdNumbersTest = testing_support::DrawingTest;

TEST_F(AbsurdNumbersTest, AreRefusedOrDrawnAsFarAsTheyShow) {
    const auto texture = rt::Texture::fromColor(20, 20, 0xFF0000);
    // Builds an atlas with one region on a texture of 20 by 20.
    const auto atlasOf = [&](const QByteArray& region) {
        return std::make_shared<rt::TextureAtlas>(
            texture, rt::XmlElement::parse("<TextureAtlas><SubTexture name='t0' " + region +
                                           "/></TextureAtlas>"));
    };
    for (const char* region : {"width='200000' height='200000'", "x='-1' width='5' height='5'",
                               "y='1e30' width='5' height='5'"})
        EXPECT_THROW(atlasOf(region), rt::Error) << region;
    // Unlike an atlas region, a part that is too large is cut to its texture instead of refused.
    EXPECT_EQ(rt::Texture::part(texture, {0, 0, 2e5, 2e5})->image().size(), QSize(20, 20));

    shellui::SUComponentFactory factory;
    factory.registerTextureAtlas("a", atlasOf("width='20' height='20'"));
    EXPECT_THROW(factory.createComponent(
                     rt::XmlElement::parse("<item type='NumberLabel' texture_args='a:t' bits='1e9'/>")),
                 rt::Error);

    for (const char* text : {"A", "<font size='2147483647' letterspacing='1e30'>A</font>",
                             "<textformat leading='1e30' indent='-1e30'>A<br>B"})
        for (const double size : {20.0, 2147483647.0}) {
            // The fields start at x 200, clear of the pixel checked at the end.
            const auto field = std::make_shared<rt::TextField>(100, 100, text, "Arial", size);
            field->setHtml(true);
            field->setAutoSize("vertical");
            field->setX(200);
            addToStage(field);
        }
    const auto faraway = std::make_shared<rt::Sprite>();
    faraway->addChild(std::make_shared<rt::Image>(texture));
    faraway->setClipRect(QRectF(0, -1e30, 10, 1e31));
    faraway->setY(1e30);
    addToStage(faraway);
    // Added last: its red at (5, 5) shows that drawing got past everything before it.
    addToStage(std::make_shared<rt::Image>(texture));
    EXPECT_EQ(colorAt(5, 5), 0xFF0000u);
}
