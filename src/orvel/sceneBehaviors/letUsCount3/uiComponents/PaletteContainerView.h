#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/PaletteView.h"

namespace orvel::letUsCount3 {

/// The paints of a question, which wait below the page.
class PaletteContainerView : public PageView {
public:
    static inline const QString MOVE_UP_COMPLETE = "MOVE_UP_COMPLETE";
    static inline const QString MOVE_DOWN_COMPLETE = "MOVE_DOWN_COMPLETE";

    /// Resets it first. A name that is no paint gives black.
    void setColors(const QStringList& names);
    void moveUp();
    void moveDown();
    /// Empty and out of sight.
    void reset();

private:
    void moveTo(double top, double seconds, const QString& event);

    std::vector<std::shared_ptr<PaletteView>> _swatches;
};

}  // namespace orvel::letUsCount3
