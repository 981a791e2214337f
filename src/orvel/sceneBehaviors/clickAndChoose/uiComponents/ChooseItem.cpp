/*
 * Dresses one option with its html text and a clip whose frames are its looks. setAnswerData()
 * comes first, since the text width and the key are read from what it stores; setOptionWidth()
 * comes before any look, since it makes the clip that they switch.
 */
#include "orvel/sceneBehaviors/clickAndChoose/uiComponents/ChooseItem.h"

#include "orvel/plugins/app/AppConfigPlugin.h"

namespace orvel::clickAndChoose {

constexpr double SHADOW = 5;

void ChooseItem::setAnswerData(const QuestionComponentVO::Ptr& option) {
    _answerData = option;
    _text = getItem<rt::TextField>("optionTF");
    _text->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    _text->setHtml(true);
    _text->setTouchable(false);
    _text->setText(option->text);
}

void ChooseItem::setOptionWidth(double width) {
    const rt::DisplayObject::Ptr normal = getItem("bg_normal"), right = getItem("bg_right");
    for (const auto& image : {normal, right}) {
        image->setWidth(width);
        // Hidden but still needed: bg_right gives the height of the textures, and bg_normal the
        // bounds of the option.
        image->setVisible(false);
    }
    _stateMovie = std::make_shared<rt::MovieClip>(mSceneHelperPlugin->createCommonBlockTextures(
        width - SHADOW, right->height() - SHADOW, true));
    // At the bottom, so that the text stays readable above it.
    addChildAt(_stateMovie, 0);
}

void ChooseItem::showWrong() {
    _stateMovie->setCurrentFrame(CommonBlock::WRONG);
    setTouchable(false);
}

QRectF ChooseItem::transformedBounds(const rt::Matrix& matrix) const {
    const rt::DisplayObject::Ptr ground = getItem("bg_normal");
    return ground ? matrix.map(ground->getBounds(this)) : PageView::transformedBounds(matrix);
}

}  // namespace orvel::clickAndChoose
