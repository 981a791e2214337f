/*
 * Draws one option as two grounds of the same size, a letter and the option's text. The text
 * decides the height, and showSelected() makes exactly one ground visible.
 */
#include "praxo/reading/AnswerItem.h"

#include "runtime/controls/SlicedImage.h"

namespace praxo::reading {

namespace {

constexpr QRectF GRID(22, 20, 12, 4);
constexpr double LETTER_WIDTH = 60;
constexpr double ROOM_AROUND_TEXT = 10;
/// The lower edge of the ground, above which the text is centred.
constexpr double EDGE = 4;

}  // namespace

AnswerItem::AnswerItem(int position, learning::Component option, const rt::TextureAtlas& atlas,
                       const Measures& measures)
    : _option(std::move(option)),
      _normal(std::make_shared<rt::Scale9Image>(atlas.getTexture("item_bg_0"), GRID)),
      _selected(std::make_shared<rt::Scale9Image>(atlas.getTexture("item_bg_1"), GRID)) {
    setName("option");
    const Text letter =
        makeText(QString(QChar('A' + position)) + '.', LETTER_WIDTH, measures.fontSize);
    // Uses text() because the option itself has been moved into _option. By default the words get
    // 390 - 42 = 348 to wrap in.
    const Text words = makeText(text(), measures.width - measures.textX, measures.fontSize);
    // The texture's height is the least. With a ground of 44, words 50 high give 60, and words 20
    // high leave 44.
    const double height = std::max(_normal->height(), words->height() + ROOM_AROUND_TEXT);
    for (const auto& ground : {_normal, _selected}) {
        ground->setWidth(measures.width);
        ground->setHeight(height);
        addChild(ground);
    }
    for (const auto& [label, x] : {std::pair(letter, measures.letterX), {words, measures.textX}}) {
        // Each label is centred by itself, so a single letter stands beside the middle of several
        // lines. At height 60, words of 50 start at 3 and a letter of 30 at 13.
        label->setPosition(x, std::floor((height - EDGE - label->height()) / 2));
        addChild(label);
    }
    showSelected(false);
}

void AnswerItem::showSelected(bool isSelected) {
    _normal->setVisible(!isSelected);
    _selected->setVisible(isSelected);
}

}  // namespace praxo::reading
