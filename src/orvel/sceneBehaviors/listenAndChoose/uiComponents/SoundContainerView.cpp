/*
 * Makes the speaker of a question, centres it by its own height and gives it the sound of the
 * question's stem.
 */
#include "orvel/sceneBehaviors/listenAndChoose/uiComponents/SoundContainerView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndChoose {

void SoundContainerView::onInit() {
    PageView::onInit();
    const SoundView::Ptr view = makeSoundView();
    view->setY(plumo::UIHelper::half(mAppConfigPlugin->sceneContentHeight - view->height()));
    addChild(view);
    _speaker.attach(view, {soundOf(mQuestionVO->questionStem->soundPath)}, &oneSound());
}

}  // namespace orvel::listenAndChoose
