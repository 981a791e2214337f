#pragma once

#include "plumo/SUContainer.h"
#include "runtime/controls/Control.h"

#include <QMarginsF>

namespace plumo {

/// A dot for each page, with another for the selected one. Sends "change" when that changes.
class SUFPageIndicator : public rt::Control {
public:
    struct Style {
        /// Null: plain dots.
        rt::Texture::Ptr dot, selectedDot;
        bool isVertical = false;
        double gap = 0;
        QMarginsF padding;
        /// Where the dots lie in a size that was set.
        QString horizontalAlign = "center";
        QString verticalAlign = "middle";
    };

    explicit SUFPageIndicator(Style style);
    static std::shared_ptr<SUFPageIndicator> build(const Item& item, Factory& factory);

    int pageCount() const { return _pageCount; }
    void setPageCount(int count);
    int selectedIndex() const { return _selectedIndex; }
    /// Limited to the pages there are.
    void setSelectedIndex(int index);

protected:
    void layout() override;

private:
    /// Makes the dots anew; answers the room that they take.
    QSizeF lineUp();

    Style _style;
    rt::Sprite::Ptr _dots;
    int _pageCount = 1;
    int _selectedIndex = 0;
};

}  // namespace plumo
