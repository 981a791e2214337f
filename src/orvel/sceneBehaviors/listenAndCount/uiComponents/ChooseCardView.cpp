/*
 * Draws a card with a number above the word for its unit; both lines are made in onInit(), after
 * the base has set itself up.
 */
#include "orvel/sceneBehaviors/listenAndCount/uiComponents/ChooseCardView.h"

namespace orvel::listenAndCount {
namespace {

constexpr QSizeF SIZE{150, 150};
constexpr double TEXT_WIDTH = 152;

struct Line {
    double y, height, fontSize;
    quint32 color;
};
constexpr Line NUMBER{10, 100, 48, 0x000000};
constexpr Line UNIT{80, 80, 30, 0x888888};

}  // namespace

ChooseCardView::ChooseCardView(QString number) : OptionBlock(SIZE), _number(std::move(number)) {
    showsPress = false;
}

void ChooseCardView::onInit() {
    OptionBlock::onInit();
    const auto addLine = [this](const Line& line, const QString& text) {
        const auto field = makeText(TEXT_WIDTH, line.height, text, line.fontSize);
        field->setY(line.y);
        field->setColor(line.color);
        addChild(field);
    };
    addLine(NUMBER, _number);
    // "1" gives "syllable"; a text that is no number converts to 0 and gets the plural.
    addLine(UNIT, _number.toDouble() == 1 ? "syllable" : "syllables");
}

}  // namespace orvel::listenAndCount
