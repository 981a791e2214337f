/*
 * Builds a word of the list from two grounds of equal height and one centred text on top of them.
 * Selecting it swaps the visible ground and makes the whole item slightly transparent. The height
 * is settled once in the constructor, and size() later reports it to whoever places or carries the
 * word.
 */
#include "praxo/readAndMath/ChoiceItem.h"

#include "praxo/reading/ReadingStyle.h"
#include "runtime/controls/SlicedImage.h"

namespace praxo::readAndMath {

namespace {

constexpr double FONT_SIZE = 26;
constexpr double TEXT_MARGIN = 4;
constexpr double ROOM_AROUND_LINES = 20;
/// The lower edge of the ground, above which the text is centred.
constexpr double EDGE = 4;
/// The blank under a lifted word shines through it.
constexpr double LIFTED_ALPHA = 0.8;

}  // namespace

ChoiceItem::ChoiceItem(int id, QString word, const rt::TextureAtlas& atlas)
    : _id(id), _word(std::move(word)) {
    setName("word");
    const auto grounds = atlas.getTextures("itemBg");
    _normal = std::make_shared<rt::Scale9Image>(grounds.at(0), GRID);
    _selected = std::make_shared<rt::Scale9Image>(grounds.at(1), GRID);
    const reading::Text text =
        reading::makeText(_word, _normal->width() - 2 * TEXT_MARGIN, FONT_SIZE);
    rt::TextFormat centred;
    centred.align = "center";
    text->setFormat(centred);
    // Until here size() is the height the texture brings along. With a ground of 50, a text of 48
    // keeps 50, and a text of 62 gives 82. Both grounds need the result, or the item would change
    // its height when selected.
    const double height =
        text->textHeight() > size() ? text->textHeight() + ROOM_AROUND_LINES : size();
    for (const auto& ground : {_normal, _selected}) {
        ground->setHeight(height);
        addChild(ground);
    }
    text->setPosition(TEXT_MARGIN, std::floor((height - EDGE - text->height()) / 2));
    addChild(text);
    showSelected(false);
}

void ChoiceItem::showSelected(bool isSelected) {
    _normal->setVisible(!isSelected);
    _selected->setVisible(isSelected);
    setAlpha(isSelected ? LIFTED_ALPHA : 1);
}

}  // namespace praxo::readAndMath
