/*
 * Builds a block from its letter, in the scene's default font, and a square background whose
 * frames show the block's state.
 */
#include "orvel/sceneBehaviors/unscrambleTheWord/uiComponents/CharBlockView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"

namespace orvel::unscrambleTheWord {

void CharBlockView::build(QChar letter, int size) {
    _text = getItem<rt::TextField>("text");
    _text->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    _text->setColor(0x000000);
    _text->setText(letter);

    _bg = std::make_shared<rt::MovieClip>(
        mSceneHelperPlugin->createCommonBlockTextures(size, size, true));
    _bg->setPosition(-1, -1);
    // Index 0 puts the background behind the letter.
    addChildAt(_bg, 0);
}

}  // namespace orvel::unscrambleTheWord
