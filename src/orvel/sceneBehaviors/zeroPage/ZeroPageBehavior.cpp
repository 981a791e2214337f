/*
 * Builds a page from the stem of its first question: centred text in front of a picture with a
 * sound. The content is set up in onReady(), starts when the enter transition has finished and is
 * stopped on reset and on destruction.
 */
#include "orvel/sceneBehaviors/zeroPage/ZeroPageBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::zeroPage {
namespace {

constexpr double TEXT_SHARE = 0.8, FONT_SIZE = 48;

}  // namespace

void ZeroPageBehavior::onReady() {
    PageBehavior::onReady();
    // Without questions the page stays empty.
    if (exercise().questions.empty()) return;
    const QuestionStemVO& stem = *exercise().questions.front()->questionStem;
    if (!stem.text.isEmpty()) addText(stem.text);
    const plumo::SUSkeletonMovie::Ptr movie = movieOf(stem.imagePath);
    // Attached before the check for a picture, so the sound is handed over even if there is none.
    _picture.attach(movie, {soundOf(stem.soundPath)});
    if (!movie) return;
    movie->setTouchable(false);
    // Index 0 puts the picture behind the text, which was added earlier.
    mSceneContentView->addChildAt(movie, 0);
}

void ZeroPageBehavior::addText(const QString& html) {
    const AppConfigPlugin& config = *mAppConfigPlugin;
    const auto field = makeText(config.sceneContentWidth * TEXT_SHARE, 0, html, FONT_SIZE);
    field->setHtml(true);
    field->setAutoScale(false);
    field->setAutoSize("vertical");
    field->setBorder(config.isDebugMode);
    // Centring comes last, as the height follows from the text and its settings.
    field->setPosition(plumo::UIHelper::half(config.sceneContentWidth - field->width()),
                       plumo::UIHelper::half(config.sceneContentHeight - field->height()));
    mSceneContentView->addChild(field);
}

void ZeroPageBehavior::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    _picture.play();
}

void ZeroPageBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _picture.stop();
}

void ZeroPageBehavior::onDestroy() {
    _picture.stop();
    PageBehavior::onDestroy();
}

}  // namespace orvel::zeroPage
