/*
 * Picks a pencil by a tap on its tip, and colours in one unbroken zigzag, each once its target can
 * be touched.
 */
#include "pupil/pages/Colouring.h"

#include "orvel/sceneBehaviors/letUsDraw/uiComponents/EmptyPencil.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/PencilContainer.h"

namespace ways {

void takePencil(scripted::Pupil& pupil, int slot) {
    using namespace orvel::letUsDraw;
    constexpr double TIP_Y = 735;
    const auto tray = pupil.waitFor<PencilContainer>();
    pupil.waitToTouch(tray);
    // The count goes down at an EmptyPencil only, so other children take up no slot; past the last
    // pencil nothing is tapped.
    for (const auto& child : tray->children())
        if (dynamic_cast<EmptyPencil*>(child.get()) && slot-- == 0)
            return pupil.tap(tray->localToGlobal({child->x(), TIP_Y}));
}

void colourIn(scripted::Pupil& pupil, const scripted::Thing& canvas, double share) {
    constexpr double PITCH = 26;
    pupil.waitToTouch(canvas);
    const QRectF area = pupil.areaOf(canvas).adjusted(4, 8, -4, 0);
    pupil.press(area.topLeft());
    bool goesRight = true;
    // Half a pitch of slack lets the last row reach the edge: 260 high at share 0.5 gives six
    // rows, at 0 to 130 from the top.
    for (double y = area.top(); y < area.top() + area.height() * share + PITCH / 2; y += PITCH) {
        pupil.moveTo({goesRight ? area.left() : area.right(), y}, 1);
        pupil.moveTo({goesRight ? area.right() : area.left(), y}, 1);
        goesRight = !goesRight;
    }
    pupil.lift();
}

}  // namespace ways
