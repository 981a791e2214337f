/*
 * Drives a PopUpDelegate that stacks windows in a layer by priority, keeps one mask for its modal
 * windows and lets new windows grow. The tests read the layer's children from the bottom up as a
 * single string, so order, mask and mask colour are checked together.
 */
#include "clientlib/shellui/popups/PopUpDelegate.h"
#include "testing/Testing.h"

using shellui::PopUpDelegate;
using testing_support::ScreenTest;

namespace {

class PopUpTest : public ScreenTest {
protected:
    PopUpTest() { addToStage(layer); }

    std::shared_ptr<rt::Quad> window(const QString& name) const {
        auto quad = std::make_shared<rt::Quad>(301, 200);
        quad->setName(name);
        return quad;
    }
    /// From the bottom up; the mask with its colour.
    QString windows() const {
        QStringList names;
        // The mask is known by its name alone; the cast relies on it being a Quad.
        for (const auto& child : layer->children())
            names += child->name() == "popUpMask"
                         ? "#" + QString::number(static_cast<rt::Quad&>(*child).color(), 16)
                         : child->name();
        return names.join(' ');
    }

    // Must stay above popUps, whose initializer already uses the layer.
    rt::Sprite::Ptr layer = std::make_shared<rt::Sprite>();
    PopUpDelegate popUps{layer, 1024.9, 768};
};

}  // namespace

TEST_F(PopUpTest, WindowsLieInTheOrderOfTheirKeys) {
    const std::pair<const char*, int> order[] = {{"first", PopUpDelegate::PRIORITY_NORMAL},
                                                 {"low", PopUpDelegate::PRIORITY_LOW},
                                                 {"high", PopUpDelegate::PRIORITY_HIGH},
                                                 {"second", PopUpDelegate::PRIORITY_NORMAL}};
    for (const auto& [name, key] : order)
        popUps.addPopUp(window(name), false, key);
    // Windows with equal keys keep the order in which they were added.
    EXPECT_EQ(windows(), "low first second high");
    popUps.removeAllPopView();
    EXPECT_EQ(windows(), "");
}

TEST_F(PopUpTest, OneMaskLiesBelowTheTopmostModalWindow) {
    const auto lower = window("lower");
    const auto upper = window("upper");
    popUps.addPopUp(lower, true, PopUpDelegate::PRIORITY_NORMAL, true, 0xAA);
    popUps.addPopUp(upper, true, PopUpDelegate::PRIORITY_NORMAL, true, 0xBB, 0.2);
    popUps.addPopUp(window("hint"), false, PopUpDelegate::PRIORITY_HIGH);
    // The window on top is not modal, so the mask stays below "upper", with that window's colour
    // and alpha.
    EXPECT_EQ(windows(), "lower #bb upper hint");
    EXPECT_EQ(layer->getChildAt(1)->alpha(), 0.2);
    popUps.removePopUp(upper);
    // The mask moves down to the remaining modal window and takes back its colour.
    EXPECT_EQ(windows(), "#aa lower hint");
    popUps.removePopUp(lower);
    EXPECT_EQ(windows(), "hint");
}

TEST_F(PopUpTest, AWindowGrowsAndCanBeRemovedMeanwhile) {
    const auto panel = window("panel");
    popUps.addPopUp(panel);
    // Adding an open window again changes nothing.
    popUps.addPopUp(panel);
    EXPECT_EQ(panel->scaleX(), 0.1);
    // Placed for its full size while still scaled to 0.1: (768 - 200) / 2 = 284. Measured at a
    // tenth, y would be 374.
    EXPECT_EQ(QPointF(panel->x(), panel->y()), QPointF(361, 284));
    clock.advance(100);
    popUps.removePopUp(panel);
    // Removal in mid-growth restores the full scale, so the next opening finds the same place.
    EXPECT_EQ(panel->scaleX(), 1);
    popUps.addPopUp(panel);
    EXPECT_EQ(QPointF(panel->x(), panel->y()), QPointF(361, 284));
    clock.advance(400);
    EXPECT_EQ(panel->scaleY(), 1);
    EXPECT_FALSE(panel->isDisposed());

    popUps.destroy();
    EXPECT_EQ(windows(), "");
    // After destroy the call merely has to return.
    popUps.addPopUp(panel);
}
