#pragma once

#include "text/render/TextFieldRender.h"

namespace text {

/// A text that is only shown, and can shrink to its room.
class VisualTextFieldRender : public TextFieldRender {
public:
    int maxLine() const { return _maxLine; }
    /// Changes the size of all blocks until the text has so many lines, at most as many as it had
    /// at first. 0 restores the size.
    void setMaxLine(int lines);
    /// A moment later, shrinks the text until all its lines are inside the field; the next update
    /// undoes it.
    void autoSize();

private:
    int sizeForMaxLine(int size);
    void shrinkToField();

    int _maxLine = 0;
};

}  // namespace text
