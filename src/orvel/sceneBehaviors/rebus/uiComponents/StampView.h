#pragma once

#include "orvel/sceneBehaviors/rebus/uiComponents/CaptionedPicture.h"

namespace orvel::rebus {

/// A card of the drawing board's list of stamps.
class StampView : public CaptionedPicture {
public:
    static inline const QString STAMP_SELECTED = "STAMP_SELECTED";

    /// Null is ignored.
    void setComponentVO(const QuestionComponentVO::Ptr& component) {
        if (!component) return;
        showPicture(component, PICTURE, [this] { dispatchEventWith(STAMP_SELECTED); });
        showCaption(CAPTION, FONT_SIZE);
    }

private:
    static constexpr QRectF PICTURE{15, 0, 100, 100};
    static constexpr QRectF CAPTION{0, 100, 128, 41};
    static constexpr int FONT_SIZE = 20;
};

}  // namespace orvel::rebus
