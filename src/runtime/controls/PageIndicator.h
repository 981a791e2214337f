#pragma once

#include "runtime/controls/Control.h"
#include "runtime/controls/Press.h"
#include "runtime/display/Texture.h"

#include <QMarginsF>

namespace rt {

/// A row or column of dots, one for each page, with another for the selected one. A tap on either
/// side of that goes a page that way. Sends "change" when the selection changes.
class PageIndicator : public Control {
public:
    struct Style {
        /// Null: plain dots.
        Texture::Ptr dot = nullptr;
        Texture::Ptr selectedDot = nullptr;
        bool isVertical = false;
        double gap = 8;
        QMarginsF padding = {};
        /// Where the dots lie in a size that was set.
        QString horizontalAlign = "center";
        QString verticalAlign = "middle";
    };
    explicit PageIndicator(Style style);

    int pageCount() const { return _pageCount; }
    void setPageCount(int count);
    int selectedIndex() const { return _selectedIndex; }
    /// Limited to the pages there are.
    void setSelectedIndex(int index);

protected:
    void layout() override;

private:
    /// From one dot to the next.
    QPointF step() const;
    QSizeF cell() const;
    void lineUp();
    void onTouch(const TouchEvent& event);

    Style _style;
    Sprite::Ptr _dots;
    int _pageCount = 1;
    int _selectedIndex = 0;
    Press _press;
};

}  // namespace rt
