/*
 * Shows a word on one of three stone pictures, picked at random. The stone starts hidden, appears
 * through fadeIn() and hides again on each reset.
 */
#include "orvel/sceneBehaviors/phonicspop/uiComponents/StoneView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/phonicspop/uiComponents/MarkedWord.h"
#include "runtime/base/Random.h"

namespace orvel::phonicspop {

constexpr int STONE_LOOKS = 3;
constexpr quint32 GREY = 0x666666;
constexpr double FADE_SECONDS = 1;

void StoneView::onInit() {
    PageView::onInit();
    const auto image = copyOfItem(QString("stone_%1").arg(rt::randomInt(0, STONE_LOOKS - 1)));
    image->setVisible(true);
    addChild(image);
    // The empty header leaves just the word, with its marked letters in red on grey.
    addChild(markedWord({}, BracketedText(mComponentVo->text), {image->width(), image->height()},
                        mAppConfigPlugin->sceneDefaultFontName, GREY));
    setVisible(false);
    onEveryReset(_life, [this] { setVisible(false); });
}

void StoneView::fadeIn() {
    setVisible(true);
    // A finished fade leaves alpha at 1 and a reset only hides the stone, so each fade has to
    // start from 0 again.
    setAlpha(0);
    steps().tween(rt::shared(this), FADE_SECONDS, {{"alpha", 1}}).run();
}

}  // namespace orvel::phonicspop
