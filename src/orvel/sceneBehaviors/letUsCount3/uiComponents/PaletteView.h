#pragma once

#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "plumo/SUContainer.h"
#include "runtime/display/Image.h"

namespace orvel::letUsCount3 {

/// One swatch of the palette.
class PaletteView : public plumo::SUContainer {
public:
    /// It bubbles; the data is the colour.
    static inline const QString CLICKED = "CLICKED";
    static constexpr double Y = 47;

    quint32 color() const { return getItem<rt::Image>("color")->color(); }
    void setColor(quint32 rgb) { getItem<rt::Image>("color")->setColor(rgb); }

    void onCreateComplete() override {
        setY(Y);
        onRelease(*this, _life, [this] { dispatchEventWith(CLICKED, true, int(color())); });
    }
};

}  // namespace orvel::letUsCount3
