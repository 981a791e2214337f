/*
 * Shows an answer over a background and shrinks both to the width of the text. setAnswer needs the
 * items that onInit fetched.
 */
#include "orvel/sceneBehaviors/makeASentence/uiComponent/AnswerView.h"

#include "plumo/UIHelper.h"

namespace orvel::makeASentence {
namespace {

constexpr double FONT_SIZE = 30;
constexpr quint32 COLOR = 0x666666;
constexpr double MARGINS = 100;

}  // namespace

void AnswerView::onInit() {
    PageView::onInit();
    mBg = getItem("answer_bg");
    mTextField = makeText(plumo::UIHelper::screenWidth, mBg->height(), {}, FONT_SIZE);
    mTextField->setColor(COLOR);
    addChild(mTextField);
}

void AnswerView::setAnswer(const QString& text) {
    // The width of the last answer has to go first, or a longer text would be measured within it.
    mTextField->setWidth(plumo::UIHelper::screenWidth - MARGINS);
    mTextField->setText(text);
    mTextField->setWidth(mTextField->textBounds().width() + MARGINS);
    mBg->setWidth(mTextField->width());
}

}  // namespace orvel::makeASentence
