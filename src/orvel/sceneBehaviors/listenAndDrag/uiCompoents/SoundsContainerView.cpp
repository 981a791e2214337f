/*
 * Places the speakers for the answer slots. One shared speaker gets the sounds of all questions in
 * a single list; otherwise each question has its own speaker with its own list, at the same pitch
 * as the slots.
 */
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/SoundsContainerView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/LADQuestionView.h"
#include "plumo/UIHelper.h"

namespace orvel::listenAndDrag {
namespace {

using plumo::UIHelper;

constexpr double SINGL_Y = 127.5;
constexpr double SOUND_BASE_WIDTH = 85;

constexpr double MULTI_Y = 168;
constexpr double MULTI_WIDTH = 65;
// 65 / 80 = 0.8125.
constexpr double MULTI_SCALE = MULTI_WIDTH / 80;
constexpr double MULTI_NUDGE = 5;

}  // namespace

void SoundsContainerView::onInit() {
    PageView::onInit();
    getSoundNum(mQuestions) == 1 ? addOneForAll() : addOneForEach();
}

void SoundsContainerView::addOneForAll() {
    QStringList paths;
    // The order of the questions is the order in which they are heard.
    for (const QuestionVO::Ptr& question : mQuestions)
        paths << question->questionStem->soundPath;
    createSoundView(paths, UIHelper::half(mAppConfigPlugin->sceneContentWidth - SOUND_BASE_WIDTH));
    setY(SINGL_Y);
}

void SoundsContainerView::addOneForEach() {
    const double pitch = LADQuestionView::pitchFor(mQuestions);
    // Measured from the first speaker's left edge to the last one's right: 3 * 240 + 65 = 785 for
    // four, 4 * 195 + 65 = 845 for five. With the pitch of the slots, each speaker keeps the same
    // offset to its own slot.
    const double span = (getSoundNum(mQuestions) - 1) * pitch + MULTI_WIDTH;
    double x = UIHelper::half(mAppConfigPlugin->sceneContentWidth - span) + MULTI_NUDGE;
    for (const QuestionVO::Ptr& question : mQuestions) {
        // A question without resources still gets a speaker, so the others stay above their slots.
        const ResourcesVO resources = question->questionStem->resources.value_or(ResourcesVO());
        createSoundView(resources.soundPaths, x)->setScale(MULTI_SCALE);
        x += pitch;
    }
    setY(MULTI_Y);
}

std::shared_ptr<SoundContainer> SoundsContainerView::createSoundView(const QStringList& paths,
                                                                     double x) {
    const auto button = makeView<SoundContainer>(paths);
    button->setX(x);
    button->onTap = mTouchCallback;
    addChild(button);
    return button;
}

}  // namespace orvel::listenAndDrag
