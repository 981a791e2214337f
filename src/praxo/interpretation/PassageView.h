#pragma once

#include "praxo/common/view/ScrollArea.h"
#include "text/render/GTextFieldRender.h"

namespace praxo::interpretation {

struct InterpretationStyle : text::DefaultStyleFactory {
    static constexpr int SIZE = 26;

    explicit InterpretationStyle(int size = SIZE);
    rt::TextFormat styleFormat() const;
};

/// The text of a task, which scrolls above the record button. A short one stands in the middle of
/// that room.
class PassageView : public ScrollArea {
public:
    static constexpr double TEXT_WIDTH = 785;

    /// Takes "slider" and "slider2" from the skin, and keeps above its "speaker".
    explicit PassageView(const shellui::SUContainer& skin);

    /// In place of the former one. It can be scrolled by `roomBelow` past its end.
    void show(const text::GTextFieldRender::Ptr& passage, double x, double textWidth,
              double roomBelow);

private:
    void fitTo(double textHeight, double roomBelow);

    double _speakerY;
};

}  // namespace praxo::interpretation
