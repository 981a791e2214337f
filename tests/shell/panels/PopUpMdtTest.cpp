/*
 * Checks how popups are stacked, masked, centred, grown and removed. The tests send ADD_POPUP and
 * REMOVE_POPUP and then read the result from the children of the layer that the base fixture has
 * caught. The clock is advanced by hand, so growth and delayed centring can be looked at in chosen
 * moments.
 */
#include "PanelsTest.h"
#include "runtime/base/Error.h"
#include "runtime/display/Image.h"
#include "shell/core/view/PopUpMdt.h"

using rt::Quad;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Designated initializers let a test name only what differs from a modal window of normal priority
// without a tween.
struct Request {
    bool modal = true;
    int sortKey = NotificationName::PRIORITY_NORMAL;
    bool needTween = false;
    quint32 modalColor = 0;
};

class PopUpMdtTest : public PanelsTest {
protected:
    rt::DisplayObject::Ptr show(const QString& name, const Request& request = {}) {
        const auto window = std::make_shared<Quad>(200, 101);
        window->setName(name);
        show(window, request);
        return window;
    }
    void show(const rt::DisplayObject::Ptr& window, const Request& request = {}) {
        const auto body = std::make_shared<PopUpViewConfig>();
        body->window = window;
        body->modal = request.modal;
        body->sortKey = request.sortKey;
        body->needTween = request.needTween;
        body->modalColor = request.modalColor;
        send(NotificationName::ADD_POPUP, body);
    }
    void hide(const rt::DisplayObject::Ptr& window) {
        send(NotificationName::REMOVE_POPUP, window);
    }

    /// From the lowest to the highest; the mask goes by its colour.
    QStringList stack() const {
        QStringList names;
        for (const auto& child : layer->children()) {
            const auto mask = std::dynamic_pointer_cast<Quad>(child);
            // The colour is written in hex without leading zeros, so 0xBB reads "bb" and tells
            // whose modalColor the mask has taken.
            names +=
                child->name() == "popUpMask" ? QString::number(mask->color(), 16) : child->name();
        }
        return names;
    }
    static QRectF place(const rt::DisplayObject& window) { return window.getBounds(); }

    std::shared_ptr<PopUpMdt> popUps = registerMediator<PopUpMdt>();
    // On a screen of 1024 x 768, x is (1024 - 200) / 2 = 412; y is 333.5 cut down to 333.
    const QRectF middle = {412, 333, 200, 101};
};

}  // namespace

TEST_F(PopUpMdtTest, StacksWindowsAndKeepsTheMaskBelowTheTopmostModalOne) {
    const auto first = show("first", {.modalColor = 0xAA});
    const auto high =
        show("high", {.sortKey = NotificationName::PRIORITY_HIGH, .modalColor = 0xBB});
    show("second", {.modal = false});
    show("low", {.modal = false, .sortKey = NotificationName::PRIORITY_LOW});
    // Equal sort keys keep their order of arrival, and "low" goes to the bottom though it came
    // last. The mask sits right under "high", the topmost modal window.
    EXPECT_THAT(stack(), ElementsAre("low", "first", "second", "bb", "high"));

    // Showing a window that is already up changes nothing, not even its place for the higher sort
    // key.
    show(first, {.sortKey = NotificationName::PRIORITY_EXTRA_HIGH});
    EXPECT_THAT(stack(), ElementsAre("low", "first", "second", "bb", "high")) << "it is shown";
    hide(high);
    // Hiding a window twice must do no harm. The mask then moves below "first", as "second" is not
    // modal, and goes away with the last modal window.
    hide(high);
    EXPECT_THAT(stack(), ElementsAre("low", "aa", "first", "second"));
    hide(first);
    EXPECT_THAT(stack(), ElementsAre("low", "second"));
    send(NotificationName::REMOVE_COMMONPOPS);
    EXPECT_THAT(stack(), IsEmpty());
}

TEST_F(PopUpMdtTest, AWindowGrowsFromTheMiddleOfTheScreenToItsPlace) {
    const auto window = show("window", {.needTween = true});
    // Growth starts at a tenth of the size, 20 of 200, with the top left corner in the centre of
    // the screen.
    EXPECT_EQ(place(*window).topLeft(), QPointF(512, 384));
    EXPECT_NEAR(place(*window).width(), 20, 1e-6);
    // Taking the window away in mid-growth must not leave its small scale behind for the next
    // showing.
    hide(window);
    show(window, {.needTween = true});
    clock.advance(400);
    EXPECT_EQ(place(*window), middle) << "also when it was taken away while it grew";
    EXPECT_FALSE(window->isDisposed());
}

TEST_F(PopUpMdtTest, CentersAWindowOnceItCanBeMeasured) {
    struct Unready : Quad {
        Unready() : Quad(200, 101) {}
        QRectF transformedBounds(const rt::Matrix& matrix) const override {
            if (!isReady) throw rt::Error("not yet");
            return Quad::transformedBounds(matrix);
        }
        bool isReady = false;
    };
    const auto window = std::make_shared<Unready>();
    const auto removed = std::make_shared<Unready>();
    show(window);
    show(removed);
    // A window that is removed before it could be measured must not be moved later, so it stays at
    // the origin.
    hide(removed);
    clock.advance(1500);
    // Nothing is sent after this, so the window gets centred only if measuring is tried again as
    // time goes on.
    window->isReady = removed->isReady = true;
    clock.advance(1000);
    EXPECT_EQ(place(*window), middle);
    EXPECT_EQ(place(*removed).topLeft(), QPointF());
}
