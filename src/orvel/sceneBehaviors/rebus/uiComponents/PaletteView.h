/*
 * Gives the drawing board's pens with their index and colour, looked up by display object.
 */
#pragma once

#include "orvel/views/CustomPlumoView.h"

namespace orvel::rebus {

/// The ten pens of the drawing board.
class PaletteView : public CustomPlumoView {
public:
    struct Pen {
        int index;
        quint32 color;
    };

    const std::map<rt::DisplayObject::Ptr, Pen>& penColorDictionary() const { return _pens; }
    rt::DisplayObject::Ptr bg() const { return getItem("paletteBg"); }

    void onCreateComplete() override;

private:
    // Empty until onCreateComplete has run, which fills it from the named items.
    std::map<rt::DisplayObject::Ptr, Pen> _pens;
};

}  // namespace orvel::rebus
