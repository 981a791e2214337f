/*
 * Shows an option as a line of text. Its key look replaces the usual right mark of the base class.
 */
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/WordItemView.h"

namespace orvel::listenAndChoose {
namespace {

constexpr QSizeF BASE_SIZE{340, 60};
constexpr double MARGIN = 20;
constexpr quint32 RIGHT_COLOR = 0x32B1E7;

}  // namespace

WordItemView::WordItemView(QuestionComponentVO::Ptr option)
    : ItemView(BASE_SIZE, std::move(option)) {}

void WordItemView::onInit() {
    ItemView::onInit();
    setText(componentVO->text, FONT_SIZE, MARGIN);
}

void WordItemView::showAsKey() {
    // Comes first to drop the look of a choice, so that only the colour of the text marks the key.
    showPlain();
    textField()->setColor(RIGHT_COLOR);
}

}  // namespace orvel::listenAndChoose
