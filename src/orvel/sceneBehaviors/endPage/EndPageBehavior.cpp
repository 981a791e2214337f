/*
 * Shows the first question's text over its animation and plays that with its sound once the page
 * has come in. onReady attaches movie and sound, and onEnterTransitionDidFinish plays them with
 * the view locked until play reports that it is done. Further questions are ignored; a reset or
 * the end of the page stops the playback.
 */
#include "orvel/sceneBehaviors/endPage/EndPageBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/utils/TextFieldUtil.h"

namespace orvel::endPage {

void EndPageBehavior::onReady() {
    PageBehavior::onReady();
    showModuleView();
    if (exercise().questions.empty()) return;

    const QuestionStemVO& stem = *exercise().questions.front()->questionStem;
    _farewell.attach(movieOf(stem.imagePath), {soundOf(stem.soundPath)});
    if (_farewell.movie()) addAnimation(_farewell.movie());
    showText(stem.text);
}

void EndPageBehavior::addAnimation(const plumo::SUSkeletonMovie::Ptr& animation) {
    stretchInto(*animation, QRect(0, 0, mAppConfigPlugin->sceneContentWidth,
                                  mAppConfigPlugin->sceneContentHeight));
    animation->setTouchable(false);
    // At index 0 the animation lies beneath the text and the rest of the view.
    mModuleView->addChildAt(animation, 0);
}

void EndPageBehavior::showText(const QString& text) {
    const auto field = mModuleView->getItem<rt::TextField>("textField");
    field->setFontName(mAppConfigPlugin->sceneDefaultFontName);
    field->setText(text);
    TextFieldUtil::autoScaleTextField(*field);
}

void EndPageBehavior::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    steps().lock(mModuleView).await([this](rt::Steps::Done done) { _farewell.play(done); }).run();
}

void EndPageBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    _farewell.stop();
}

void EndPageBehavior::onDestroy() {
    _farewell.stop();
    PageBehavior::onDestroy();
}

}  // namespace orvel::endPage
