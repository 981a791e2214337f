/*
 * Builds controls from XML items, as a layout would, and checks how they treat missing, malformed
 * or excessive input, and what follows from taps, text and scrolling. Where a type is given to
 * build(), the result is used as that class. The numbers expected for attributes an item leaves
 * out are defaults of the components.
 */
#include "clientlib/shellui/KitTest.h"
#include "clientlib/shellui/buttons/SUFCheck.h"
#include "clientlib/shellui/buttons/SUSButton.h"
#include "clientlib/shellui/buttons/SUTabBar.h"
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "clientlib/shellui/texts/SUFLabel.h"
#include "clientlib/shellui/texts/SUFScrollText.h"
#include "clientlib/shellui/texts/SUFTextFieldTextRenderer.h"
#include "clientlib/shellui/texts/SUFTextInput.h"
#include "runtime/base/Error.h"

using namespace shellui;

TEST_F(KitTest, AMissingPictureBecomesARectangle) {
    // The atlas has no such picture, so a plain texture stands in: 60 wide as the item asks, and
    // 100 high for want of a height.
    const auto view = build<rt::Image>("<item type='Image' texture_args='a:none' width='60'/>");
    EXPECT_EQ(view->texture()->width(), 60);
    EXPECT_EQ(view->texture()->height(), 100);
}

TEST_F(KitTest, AButtonTakesTheEntriesThatAreWellFormed) {
    // "a:b:c" has one part too many and is passed over, which makes "a:t1" the first texture. The
    // empty text adds no second child.
    const auto button =
        build<SUSButton>("<item type='STLButton' texture_args='a:b:c,a:t1' text='' fontSize='9'/>");
    EXPECT_EQ(button->upTexture(), factory.getTextureFromAtlas("a", "t1"));
    EXPECT_EQ(button->numChildren(), 1);
}

TEST_F(KitTest, ALabelKeepsReadableBlanks) {
    const auto label = build<SUFLabel>("<item type='Label' text='a&lt;br>b&amp;nbsp;c' tw='90'/>");
    // A blank is put before the line break.
    EXPECT_EQ(label->text(), "a <br>b c");
    // Setting the text the label already has changes nothing; otherwise the blank would be doubled
    // each time. A new text does get one more, even if it has a blank there already, as "d <br>"
    // shows.
    label->setText("a <br>b c");
    EXPECT_EQ(label->text(), "a <br>b c");
    label->setText("d <br>");
    EXPECT_EQ(label->text(), "d  <br>");
    EXPECT_EQ(label->height(), 0);
}

TEST_F(KitTest, TogglesInATabBarAreTabs) {
    const auto bar = std::make_shared<SUTabBar>();
    addToStage(bar);
    QString changes;
    rt::Lifetime life;
    screen.stage()->on(SUTabBar::TAB_CHANGE, life,
                       [&](rt::Event& event) { changes += event.data.toText(); });
    std::vector<rt::DisplayObject::Ptr> tabs;
    for (int i = 0; i < 3; ++i) {
        tabs.push_back(build("<item type='CheckButton' texture_args='a:t1,a:t2' x='" +
                             QByteArray::number(i * 100 + 100) + "'/>"));
        bar->addChild(tabs.back());
    }
    // An image may stand in the bar without becoming a tab: the group still counts three.
    bar->addChild(build("<item type='Image' texture_args='a:t1'/>"));
    // The first toggle is selected as soon as it is added, which already reports index 0.
    EXPECT_EQ(changes, "0");
    EXPECT_EQ(bar->toggleGroup().items().size(), 3U);

    // The second tap does nothing, because a selected tab cannot be touched; "01" therefore has
    // only one new entry.
    tap(*tabs[1]);
    tap(*tabs[1]);
    EXPECT_EQ(changes, "01");
    EXPECT_EQ(bar->selectedItem(), tabs[1]);
    EXPECT_FALSE(tabs[1]->touchable());
    EXPECT_TRUE(tabs[0]->touchable());

    // An index of -1 clears the selection and makes the tab touchable again. Three tabs allow
    // indices up to 2, so 3 throws.
    bar->setSelectedIndex(-1);
    EXPECT_TRUE(tabs[1]->touchable());
    try {
        bar->setSelectedIndex(3);
        ADD_FAILURE();
    } catch (const rt::ArgumentError& error) {
        EXPECT_EQ(error.message(), "Index 3 is out of range 3 for ToggleGroup.");
    }
}

TEST_F(KitTest, AnInputHoldsItsLimitOrLeavesItToTheScreen) {
    const auto strict = build<SUFTextInput>("<item type='TextInput' maxChars='3'/>");
    const auto free =
        build<SUFTextInput>("<item type='TextInput' maxChars='3' autoCheckMax='false'/>");
    // Both get the same four letters through the editor. The strict input cuts them to three; the
    // other keeps them and only reports the excess through checkMaxChars.
    for (const auto& input : {strict, free})
        input->editor()->textCommitted("abcd");
    EXPECT_EQ(strict->text(), "abc");
    EXPECT_EQ(free->text(), "abcd");
    EXPECT_FALSE(free->checkMaxChars());

    // The limit of inputs that do not check themselves is shared: building one with 12 makes the
    // four letters of the earlier one acceptable. It is static, so it is set back to 0 for later
    // tests.
    build("<item type='TextInput' maxChars='12' autoCheckMax='false'/>");
    EXPECT_TRUE(free->checkMaxChars());
    SUFTextInput::permitMaxChar = 0;
}

TEST_F(KitTest, ANameHasOnlyChineseLettersAndDigits) {
    SUFTextInput input;
    // An empty name, blanks, underscores, accented letters and Chinese punctuation are all
    // refused.
    const std::pair<const char*, bool> cases[] = {{"小明Ab3", true}, {"", false},  {" ", false},
                                                  {"a_b", false},    {"é", false}, {"，", false}};
    for (const auto& [name, isValid] : cases) {
        input.setText(name);
        EXPECT_EQ(input.checkValid(), isValid) << name;
    }
}

TEST_F(KitTest, ATextRendererIsEmptyUntilCodeFillsIt) {
    const auto text = build<SUFTextFieldTextRenderer>(
        "<item type='SUFTextRenderer' text='no' halign='center' indent='10' wordWrap='true'/>");
    // The text attribute is not used. Without a width in the item the renderer is 500 wide, and
    // centring puts it at minus half of that.
    EXPECT_EQ(text->text(), "");
    EXPECT_EQ(text->width(), 500);
    EXPECT_EQ(text->x(), -250);
    EXPECT_EQ(text->format().leading, 3);
    text->setText(QString("word ").repeated(60));
    EXPECT_GT(text->nativeTextField().numLines(), 1);
    EXPECT_GT(text->textHight(), 40);
}

TEST_F(KitTest, EveryScrollBarHasSkinsOfItsOwn) {
    // Both scrolling components get the same skins, so parts handed from one to the other would
    // show up.
    const QByteArray look =
        "texture_bar='a:t1' rect_bar='8,8,4,4' texture_track='a:t2' width='100' "
        "height='50'";
    const auto text = build<SUFScrollText>(
        "<item type='SUFScrollText' text='a&#10;b&#10;c&#10;d&#10;e"
        "&#10;f' size='20' " +
        look + "/>");
    EXPECT_GT(text->maxVerticalPosition(), 0);
    EXPECT_EQ(text->maxHorizontalPosition(), 0);

    factory.registerComponentBuilder<SUFScrollContainer>("ScrollContainer");
    const auto list = build<SUFScrollContainer>(
        "<item type='ScrollContainer' direction='horizontal' " + look +
        ">"
        "<item type='Image' texture_args='a:t1' width='400' height='400'/></item>");
    // 400 of content in a view of 100 leaves 300 to scroll.
    EXPECT_EQ(list->maxHorizontalPosition(), 300);
    // A second bar must not take the first one's parts.
    list->verticalPolicy = rt::Scroller::Policy::Auto;
    list->setBarMode(rt::Scroller::BarMode::Fixed);
    // Fixed bars take 20 from the view on each axis: 400 - (100 - 20) is 320 and 400 - (50 - 20)
    // is 370.
    EXPECT_EQ(list->maxHorizontalPosition(), 320);
    EXPECT_EQ(list->maxVerticalPosition(), 370);
}
