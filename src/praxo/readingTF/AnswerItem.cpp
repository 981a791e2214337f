/*
 * Builds one statement: the wrapped text at the top, the pair of icons "T" and "F" below it.
 */
#include "praxo/readingTF/AnswerItem.h"

#include "praxo/reading/ReadingStyle.h"

namespace praxo::readingTF {

namespace {

constexpr double WIDTH = 410;
constexpr double ICON_MARGIN = 3;
constexpr double ROOM_BELOW_TEXT = 10;
constexpr QPointF TICK(147, 0);

}  // namespace

AnswerItem::AnswerItem(const learning::Component& statement, const rt::TextureAtlas& atlas,
                       double fontSize)
    : _pair(std::make_shared<listeningTF::TrueFalsePair>(statement, atlas, "T", "F")) {
    const reading::Text text = reading::makeText(statement.text, WIDTH, fontSize);
    // With icons 60 wide, the distance handed over is 410 - 60 - 6 = 344.
    _pair->arrange(WIDTH - _pair->iconSize().width() - 2 * ICON_MARGIN, TICK);
    // The text is made first because its height decides where the pair stands: 28.4 is rounded up
    // to 29, which gives 39.
    _pair->setPosition(ICON_MARGIN, std::ceil(text->textHeight()) + ROOM_BELOW_TEXT);
    addChild(text);
    addChild(_pair);
}

}  // namespace praxo::readingTF
