/*
 * Supplies the text style of a task and shows its passage in a scroll area above the record
 * button. show() gives the area its full height at once, and fitTo() corrects that when the
 * passage reports that it is ready and its height is known.
 */
#include "praxo/interpretation/PassageView.h"

namespace praxo::interpretation {

namespace {

constexpr double HEIGHT = 210;
constexpr double TITLE_HEIGHT = 130;
constexpr double ROOM_FOR_BAR = 10;

}  // namespace

InterpretationStyle::InterpretationStyle(int size)
    : DefaultStyleFactory{.defaultTextColor = 0x666666,
                          .defaultFontSize = size,
                          .defaultMonospacedFont = "Arial",
                          .defaultLeading = 9} {}

rt::TextFormat InterpretationStyle::styleFormat() const {
    rt::TextFormat format;
    format.font = defaultMonospacedFont;
    format.size = defaultFontSize;
    format.color = defaultTextColor;
    format.align = align;
    format.leading = defaultLeading;
    return format;
}

PassageView::PassageView(const shellui::SUContainer& skin)
    : ScrollArea({0, 0, TEXT_WIDTH, HEIGHT}, skin.getItem("slider"), skin.getItem("slider2")),
      _speakerY(skin.getItem("speaker")->y()) {
    setName("passage");
}

void PassageView::show(const text::GTextFieldRender::Ptr& passage, double x, double textWidth,
                       double roomBelow) {
    removeChildren(true);
    // With the speaker at y = 400 the box runs from 135 to 345, around a middle of 240.
    setBox({x, (_speakerY - TITLE_HEIGHT) / 2, textWidth + ROOM_FOR_BAR, HEIGHT});
    addChild(passage);
    scrollToTop();
    // The raw pointer keeps the listener from owning the passage it listens to.
    passage->on(text::GTextFieldRender::EVENT_READY, _life,
                [this, roomBelow, shown = passage.get()] { fitTo(shown->height(), roomBelow); });
}

void PassageView::fitTo(double textHeight, double roomBelow) {
    if (textHeight < HEIGHT) {
        setHeight(textHeight);
        // Keeps the same middle: with the speaker at 400, a text 100 high goes to y = 190 and ends
        // at 290.
        return setY(std::round((_speakerY - TITLE_HEIGHT + HEIGHT - textHeight) / 2));
    }
    // An invisible strip below the text makes the content taller, which lets the last line scroll
    // further up.
    const auto spacer = std::make_shared<rt::Quad>(1, roomBelow);
    spacer->setAlpha(0);
    spacer->setY(textHeight);
    addChild(spacer);
}

}  // namespace praxo::interpretation
