/*
 * Builds the row of colour swatches for a question and slides it up and down. setColors() leaves
 * the row at its lower place, so moveUp() has to follow before it is seen. Each move reports its
 * end with its own event.
 */
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/PaletteContainerView.h"

#include "orvel/sceneBehaviors/common/colouring/ColorConst.h"
#include "orvel/sceneBehaviors/common/colouring/LetsColorSceneLayoutHelper.h"

namespace orvel::letUsCount3 {
namespace {

constexpr double UP_Y = 662, DOWN_Y = 768;
constexpr double UP_SECONDS = 0.5, DOWN_SECONDS = 0.8;

}  // namespace

void PaletteContainerView::setColors(const QStringList& names) {
    reset();
    const LetsColorSceneLayoutHelper layout(int(names.size()));
    // The number of names settles both the size of the swatches and their places.
    const QString component = "PaletteUI_" + QString::number(layout.sizeStep());
    for (const QString& name : names) {
        const auto swatch = mViewAssetsBundlePlugin->createComponentByName<PaletteView>(component);
        swatch->setColor(ColorConst::getColorUintByName(name));
        swatch->setX(layout.getPaletteX(int(_swatches.size())));
        _swatches.push_back(swatch);
        addChild(swatch);
    }
}

void PaletteContainerView::reset() {
    cancelSteps();
    setY(DOWN_Y);
    // The member is emptied before the first swatch is removed, so it holds none that is already
    // gone.
    for (const auto& swatch : std::exchange(_swatches, {}))
        swatch->removeFromParent(true);
}

void PaletteContainerView::moveUp() {
    moveTo(UP_Y, UP_SECONDS, MOVE_UP_COMPLETE);
}

void PaletteContainerView::moveDown() {
    moveTo(DOWN_Y, DOWN_SECONDS, MOVE_DOWN_COMPLETE);
}

void PaletteContainerView::moveTo(double top, double seconds, const QString& event) {
    // Ends a move under way, or two tweens would pull at y together.
    cancelSteps();
    steps()
        .tween(rt::shared(this), seconds, {{"y", top}})
        .then([this, event] { dispatchEventWith(event); })
        .run();
}

}  // namespace orvel::letUsCount3
