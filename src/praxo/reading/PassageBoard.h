#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/common/view/ScrollArea.h"
#include "praxo/reading/ReadingStyle.h"

namespace praxo::reading {

/// A passage that scrolls on the item "ground", and takes the room of a SidePanel that is aside.
class PassageBoard : public shellui::SUContainer {
public:
    static constexpr double MINI_WIDTH = 440;
    static constexpr double MAX_WIDTH = 850;

    void onCreateComplete() override;
    /// From narrow to wide, and back.
    void moveHandler();

protected:
    struct Measures {
        double y = -8;
        double height = 520;
        /// What the text is narrower than the board.
        double inset = 20;
    };

    /// Shows the parts one under another in place of the former ones: narrow, and from the top.
    void show(const std::vector<rt::DisplayObject::Ptr>& parts, Measures measures);
    /// Gives a part its size and x for a text of that width.
    virtual void fit(rt::DisplayObject& part, double textWidth) { part.setWidth(textWidth); }

private:
    void refresh(double width);

    ScrollArea::Ptr _scrollContainer;
    Measures _measures;
};

}  // namespace praxo::reading
