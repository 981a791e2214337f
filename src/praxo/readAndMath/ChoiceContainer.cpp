/*
 * Draws the lettered slot of the word list. An outline sprite holds the ground and its dashed
 * sides, while badge and letter lie beside it as direct children. setFill() therefore hides the
 * outline alone, and the letter stays in view whether the word is there or away.
 */
#include "praxo/readAndMath/ChoiceContainer.h"

#include "praxo/readAndMath/ChoiceItem.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/display/Shape.h"
#include "runtime/text/TextField.h"

namespace praxo::readAndMath {

namespace {

constexpr double BADGE_Y = -2;
constexpr QSizeF LETTER(50, 45);
constexpr double LETTER_X = -4;
constexpr double LETTER_SIZE = 26;
constexpr quint32 LETTER_COLOR = 0xFFFFFF;

constexpr quint32 TEENS_DASHES = 0xCACACA;
constexpr quint32 KIDS_DASHES = 0xBBCBE4;
constexpr QRectF FIRST_DASHES[] = {{48, 12, 2, 6}, {314.5, 12, 2, 8}};
constexpr double DASH_PITCH = 10;
constexpr double UNDASHED = 20;  // the corners

// Repeats the first pair of dashes every 10 units and stops short of the bottom corners. At height
// 50 the offsets are 0 and 10; 20 fails because 20 + 10 is not below 50 - 20.
rt::Shape::Ptr dashedEdges(double height, quint32 color) {
    const auto edges = std::make_shared<rt::Shape>();
    for (double y = 0; y + DASH_PITCH < height - UNDASHED; y += DASH_PITCH)
        for (const QRectF& dash : FIRST_DASHES)
            edges->drawRect(dash.translated(0, y), rt::colorOf(color));
    return edges;
}

}  // namespace

// The badge begins 2 above the slot's own top, so the pitch is size + 2: a size of 50 gives 52. Id
// 0 gets the letter A, id 1 gets B. The slot starts as filled, with its outline hidden.
ChoiceContainer::ChoiceContainer(int id, double size, const rt::TextureAtlas& atlas, bool isTeens)
    : _pitch(size - BADGE_Y) {
    const auto ground =
        std::make_shared<rt::Scale9Image>(atlas.getTexture("itemContainer"), ChoiceItem::GRID);
    ground->setX(WORD_X);
    ground->setHeight(size);
    _outline->setName("outline");
    _outline->addChild(ground);
    _outline->addChild(dashedEdges(size, isTeens ? TEENS_DASHES : KIDS_DASHES));
    addChild(_outline);

    const auto badge = std::make_shared<rt::Image>(atlas.getTexture("num"));
    const auto letter =
        std::make_shared<rt::TextField>(LETTER.width(), LETTER.height(), QString(QChar('A' + id)),
                                        "Arial", LETTER_SIZE, LETTER_COLOR);
    badge->setY(BADGE_Y);
    letter->setX(LETTER_X);
    addChild(badge);
    addChild(letter);
    setTouchable(false);
    setFill(true);
}

}  // namespace praxo::readAndMath
