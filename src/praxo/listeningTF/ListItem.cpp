/*
 * Lays out one row: the wrapped statement on the left, its two icons on the right and a separator
 * below. The text is measured first, because the row's height, and with it the other vertical
 * places, follows from it.
 */
#include "praxo/listeningTF/ListItem.h"

#include "praxo/listeningTF/GetTextFieldPara.h"

namespace praxo::listeningTF {

namespace {

constexpr double LEFT = 100;
constexpr double RIGHT = 924;
constexpr double TEXT_WIDTH = 650;
constexpr double LINE_PITCH = 34;
constexpr int FEWEST_LINES = 2;
constexpr double ROOM_IN_ROW = 14;
constexpr double ICON_PITCH = 60;
constexpr double TICK_X = 2;
constexpr double TICK_OVERLAP = 0.88;  // of its height

}  // namespace

ListItem::ListItem(const learning::Component& statement, const rt::TextureAtlas& atlas)
    : _pair(std::make_shared<TrueFalsePair>(statement, atlas, "true_", "false_")),
      _line(std::make_shared<rt::Image>(atlas.getTexture("line"))) {
    const reading::Text text = reading::makeText(statement.text, TEXT_WIDTH);
    const GetTextFieldPara measured(text);
    const int lines = std::max(measured.numLines, FEWEST_LINES);
    // A short statement still gets the room of two lines: one line with a text height of 30 gives
    // max(34 * 2, 30) + 14 = 82.
    const double height = std::max(LINE_PITCH * lines, measured.textHeight) + ROOM_IN_ROW;
    text->setPosition(LEFT, std::floor((height - text->height()) / 2));

    const QSizeF icon = _pair->iconSize();
    // The tick's top lies 0.88 of its height above the icon's bottom, so the rest hangs below the
    // icon.
    _pair->arrange(ICON_PITCH, {TICK_X, icon.height() - TICK_OVERLAP * _pair->tick()->height()});
    // Leaves room for both icons: with icons 50 wide the pair starts at 814, the false icon at
    // 874, and that one ends at 924.
    _pair->setPosition(RIGHT - icon.width() - ICON_PITCH, std::floor((height - icon.height()) / 2));

    _line->setPosition(LEFT, height);
    _line->setWidth(RIGHT - LEFT);
    _line->setTouchable(false);
    addChild(_line);
    addChild(text);
    addChild(_pair);
}

}  // namespace praxo::listeningTF
