/*
 * Covers small helpers of the shell: the press effect of buttons, paging through a list, the
 * dimming mask, the pupils' heads and the fonts of text fields. Each group uses the fixture it
 * needs. Buttons get touches on a screen, the mask is judged by drawn pixels, heads and fonts use
 * the panel fixture, and paging works on plain numbers.
 */
#include "PanelsTest.h"
#include "clientlib/shellui/SUComponentFactory.h"
#include "runtime/display/Image.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/utils/ButtonBehaviorDelegate.h"
#include "shell/utils/MaskView.h"
#include "shell/utils/ModifiedTextField.h"
#include "shell/utils/SimplePageUtil.h"

using rt::Quad;
using testing::ElementsAre;
using testing::IsEmpty;
using testing_support::DrawingTest;

namespace {

// The card covers 300 to 500 across and 300 to 400 down, and has the button behaviour from the
// start; taps counts its TRIGGERED events.
class ButtonBehaviorDelegateTest : public testing_support::ScreenTest {
protected:
    ButtonBehaviorDelegateTest() {
        card->setPosition(300, 300);
        addToStage(card);
        card->on(rt::events::TRIGGERED, life, [this] { ++taps; });
        buttons.addBtnBehavior(card);
    }
    void finger(rt::TouchPhase phase, QPointF at) { screen.touch(0, phase, at); }

    std::shared_ptr<Quad> card = std::make_shared<Quad>(200, 100);
    ButtonBehaviorDelegate buttons;
    int taps = 0;
    rt::Lifetime life;
    const QRectF atRest = {300, 300, 200, 100};
};

using Pages = SimplePageUtil<int>;

// The items are 0 to count - 1, so each value is also its index.
Pages pagesOf(int count, unsigned pageSize) {
    std::vector<int> items;
    for (int i = 0; i < count; ++i)
        items.push_back(i);
    return Pages(pageSize, items);
}

}  // namespace

TEST_F(ButtonBehaviorDelegateTest, ShrinksUnderTheFingerAndForgivesSmallSlips) {
    finger(rt::TouchPhase::Began, {400, 350});
    // The card shrinks to nine tenths, 180 x 90, and moves in by 9 and 4.5, which is 0.45 of the
    // 20 and 10 it lost.
    EXPECT_EQ(card->getBounds(), QRectF(309, 304.5, 180, 90));
    // The finger is 30 beyond the right edge at 500, which still counts as a tap.
    finger(rt::TouchPhase::Moved, {530, 350});
    finger(rt::TouchPhase::Ended, {530, 350});
    EXPECT_EQ(card->getBounds(), atRest);
    EXPECT_EQ(taps, 1);

    finger(rt::TouchPhase::Began, {400, 350});
    // At 100 beyond the edge the press is given up. Coming back does not revive it, so the count
    // stays at 1.
    finger(rt::TouchPhase::Moved, {600, 350});
    EXPECT_EQ(card->getBounds(), atRest);
    finger(rt::TouchPhase::Moved, {400, 350});
    finger(rt::TouchPhase::Ended, {400, 350});
    EXPECT_EQ(taps, 1) << "it had wandered off";
}

TEST_F(ButtonBehaviorDelegateTest, MayEndWhileItIsPressed) {
    finger(rt::TouchPhase::Began, {400, 350});
    // Removing the behaviour in mid-press has to restore the size, since the lift that follows no
    // longer reaches it.
    buttons.removeBtnBehavior(card);
    EXPECT_EQ(card->getBounds(), atRest);
    finger(rt::TouchPhase::Ended, {400, 350});
    EXPECT_EQ(taps, 0);

    buttons.addBtnBehavior(card, false);
    // The delegate is destroyed from within the event that it causes, so it must bear that. The
    // second tap then counts nothing.
    card->on(rt::events::TRIGGERED, life, [this] { buttons.destroy(); });
    finger(rt::TouchPhase::Began, {400, 350});
    EXPECT_EQ(card->getBounds(), atRest) << "without the effect";
    finger(rt::TouchPhase::Ended, {400, 350});
    tap(*card);
    EXPECT_EQ(taps, 1);
}

TEST(SimplePageUtilTest, CountsPages) {
    // 23 items in pages of 5 make four full pages and one of 3.
    Pages pages = pagesOf(23, 5);
    EXPECT_EQ(pages.allPage(), 5u);
    // Items are counted from 0 and page numbers from 1: item 22 is on page 5. getDataByPageIndex
    // counts pages from 0, so the same page is 4 there, and an index outside the list gives no
    // items.
    EXPECT_EQ(pages.getPageByIndex(22), 5u);
    EXPECT_THAT(pages.getDataByPageIndex(4), ElementsAre(20, 21, 22));
    EXPECT_THAT(pages.getDataByPageIndex(5), IsEmpty());
    EXPECT_THAT(pages.getDataByPageIndex(-1), IsEmpty());
    pages.jumpByPage(5);
    // None of these three calls leads to a page between 1 and 5, so the current page stays 5.
    pages.jumpByPage(6);
    pages.jumpByPage(0);
    pages.nextPage();
    EXPECT_EQ(pages.currentPage(), 5u);
    EXPECT_THAT(pages.curtPageData(), ElementsAre(20, 21, 22));

    // The new items go in before index 2, and the view returns to the first page.
    pages.addData(2, {7, 8, 9, 10});
    EXPECT_EQ(pages.currentPage(), 1u);
    EXPECT_THAT(pages.curtPageData(), ElementsAre(0, 1, 7, 8, 9));
    pages.refreshData({});
    // An empty list still has one page, with nothing on it.
    EXPECT_EQ(pages.allPage(), 1u);
    EXPECT_THAT(pages.curtPageData(), IsEmpty());
}

TEST(SimplePageUtilTest, ItsButtonsWorkWhereThereIsAPageToGoTo) {
    const auto previous = std::make_shared<Quad>(10, 10);
    const auto next = std::make_shared<Quad>(10, 10);
    Pages pages = pagesOf(12, 6);
    pages.setSwitchBtn(previous, next);
    // The buttons are brought up to date by this call, so it follows each change of page. With 12
    // items there are two pages; the button that leads nowhere loses its touch and gets a filter.
    pages.checkChangePage();
    EXPECT_FALSE(previous->touchable());
    EXPECT_TRUE(previous->filter());
    EXPECT_TRUE(next->touchable());
    pages.nextPage();
    pages.checkChangePage();
    EXPECT_TRUE(previous->touchable());
    EXPECT_FALSE(previous->filter());
    EXPECT_FALSE(next->touchable());

    // Though no buttons are passed, the earlier "next" is still affected: on the last page it is
    // now hidden.
    pages.setSwitchBtn(nullptr, nullptr, false);
    pages.checkChangePage();
    EXPECT_FALSE(next->visible());
}

TEST_F(DrawingTest, AMaskDimsAllButItsHole) {
    screen.stage()->color = 0xFFFFFF;
    const auto mask = std::make_shared<MaskView>();
    addToStage(mask);
    // The hole's position is the corner of its box, so a radius of 50 puts the centre at (350,
    // 250).
    mask->drawMaskWithCircleHole(1024, 768, 0, 0.5, 300, 200, 50);
    EXPECT_EQ(colorAt(350, 250), 0xFFFFFF);
    // (305, 205) lies inside the box of the hole but about 64 from its centre, so it proves that
    // the hole is round. Half black over white gives about 0x80.
    for (const QPoint& dim : {QPoint(305, 205), QPoint(10, 10), QPoint(1000, 700)})
        EXPECT_NEAR(colorAt(dim.x(), dim.y()) & 0xFF, 0x80, 1);
    // The image replaces the circle and lies at the origin, so the two places swap their
    // brightness.
    mask->setMaskHoleImage(std::make_shared<Quad>(20, 20));
    EXPECT_EQ(colorAt(10, 10), 0xFFFFFF);
    EXPECT_NEAR(colorAt(350, 250) & 0xFF, 0x80, 1);
}

TEST_F(PanelsTest, HeadsStandForPupils) {
    const auto early = std::make_shared<AvatarLogoProxy>();
    facade.registerProxy(early);
    // No atlas is loaded yet: there is no texture, but an image still comes back, with no width,
    // so callers need no null check here.
    EXPECT_FALSE(early->fetchTexture(1)) << "the app works without heads too";
    EXPECT_EQ(early->fetchImage(1, false, 50, 50, true)->width(), 0);

    send(NotificationName::LOAD_UI, rt::Value::list({"ui_cfg/msg_panel_cfg.xml"}));
    finishLoading();
    const auto heads = std::make_shared<AvatarLogoProxy>();
    facade.registerProxy(heads);
    const auto atlas = store().getTextureAtlas("panel", "group_common");
    // Large heads have an "L" at the end of their name, and a type that is not known, such as -1,
    // falls back to the guest.
    const struct {
        int type;
        bool isLarge;
        const char* name;
    } cases[] = {{0, false, "guest"}, {1, false, "umo"},   {3, true, "pokuL"},
                 {5, false, "wanu"},  {6, true, "guestL"}, {-1, false, "guest"}};
    for (const auto& [type, isLarge, name] : cases)
        EXPECT_EQ(heads->fetchTexture(type, isLarge), atlas->getTexture(name)) << name;
    // The wanted size counts only when the last argument is true; otherwise the image keeps
    // N_SIZE. A height of 0 still gives 50, the same as the width.
    EXPECT_EQ(heads->fetchImage(1, false, 50, 50)->width(), AvatarLogoProxy::N_SIZE);
    EXPECT_EQ(heads->fetchImage(1, true, 50, 0, true)->height(), 50);
}

TEST_F(PanelsTest, LayoutsMayUseTheAppsOwnChineseFont) {
    shellui::SUComponentFactory factory;
    // Both names of the Chinese font lead to the same one, while another font keeps its name.
    for (const auto& [font, expected] :
         {std::pair("Heiti SC", "STHeiti"), {"黑体", "STHeiti"}, {"Verdana", "Verdana"}}) {
        const auto item = rt::XmlElement::parse(
            QString("<item font=\"%1\" tw=\"9\" th=\"9\"/>").arg(font).toUtf8());
        EXPECT_EQ(ModifiedTextField::build(item, factory)->fontName(), expected);
    }
}
