/*
 * Tests a long list that shows its entries through a few reused renderers. The list asks its item
 * maker for a renderer when it needs one and hands it other data as the view moves. Entry keeps
 * the resulting text in a field, so the tests can read what a row shows without drawing it.
 */
#include "runtime/base/Error.h"
#include "runtime/controls/List.h"
#include "runtime/display/Image.h"
#include "testing/Testing.h"

using namespace rt;
using testing_support::ScreenTest;

namespace {

class Entry : public ItemRenderer {
public:
    QString shown;

protected:
    void update() override { shown = data().toText() + (isSelected() ? "!" : ""); }
    // Narrower than the view of 200; the list stretches the renderer to its own width.
    void layout() override { setMeasuredSize(80, 50); }
};

/// A hundred entries, 50 high, in a view that shows four of them.
class ListTest : public ScreenTest {
protected:
    ListTest() {
        list->setItemMaker([this] {
            ++made;
            return std::make_shared<Entry>();
        });
        std::vector<Value> items(100);
        for (size_t i = 0; i < items.size(); ++i)
            items[i] = int(i);
        list->setItems(items);
        list->setWidth(200);
        list->setHeight(200);
        addToStage(list);
        // Lays the list out now, so that a test finds renderers before it moves the clock.
        list->validate();
    }

    QString shownAt(int index) {
        // Entries outside the view have no renderer, and the pointer is then null. The cast holds
        // because the item maker creates nothing but Entry objects.
        const auto renderer = std::static_pointer_cast<Entry>(list->rendererAt(index));
        return renderer ? renderer->shown : QString("none");
    }

    int made = 0;
    std::shared_ptr<List> list = std::make_shared<List>();
};

}  // namespace

TEST_F(ListTest, ItsRenderersMoveOnToOtherEntries) {
    // 100 entries x 50 high, less the view of 200.
    EXPECT_EQ(list->maxVerticalPosition(), 4800);
    EXPECT_EQ(shownAt(3), "3");
    EXPECT_EQ(shownAt(4), "none");
    for (int position = 0; position <= 4800; position += 30)
        list->scrollTo(0, position);
    EXPECT_EQ(shownAt(99), "99");
    EXPECT_EQ(list->rendererAt(99)->width(), 200);
    // A view of 200 that starts inside a row touches five rows, so six renderers suffice for the
    // whole way.
    EXPECT_LE(made, 6);

    list->updateItemAt(99, "new");
    EXPECT_EQ(shownAt(99), "new");
    // Scrolls no further than needed. Entry 50 lies above the view and goes to its top, 50 x 50 =
    // 2500. Entry 54 ends at 2750, just below the view, so it goes to the bottom: 2750 - 200 =
    // 2550.
    list->scrollToIndex(50);
    EXPECT_EQ(list->verticalPosition(), 2500);
    list->scrollToIndex(54);
    EXPECT_EQ(list->verticalPosition(), 2550);
    list->setItems({"only"});
    EXPECT_EQ(shownAt(0), "only");
    EXPECT_EQ(shownAt(1), "none");
}

TEST_F(ListTest, ATapSelectsButADragDoesNot) {
    Lifetime life;
    QStringList events;
    list->on(events::CHANGE, life, [&] { events += "change"; });
    list->on("itemTriggered", life, [&](Event& event) { events += event.data.toText(); });
    drag({50, 180}, {50, 20});
    clock.advance(60);
    // The list is still gliding after the drag, so this touch stops it and selects nothing.
    tap(QPointF(50, 75));
    EXPECT_TRUE(events.empty());

    clock.advance(5000);
    list->scrollTo(0, 100);
    // At position 100 the finger is at 175 in the content, inside entry 3 (150 to 200). The second
    // tap triggers the entry again, but the selection does not change.
    tap(QPointF(50, 75));
    tap(QPointF(50, 75));
    EXPECT_EQ(events, QStringList({"change", "3", "3"}));
    EXPECT_EQ(shownAt(3), "3!");
    list->setSelectedIndex(-1);
    EXPECT_EQ(shownAt(3), "3");
    EXPECT_THROW(list->setSelectedIndex(100), ArgumentError);
}
