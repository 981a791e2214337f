/*
 * Shows how the activity just done went, judged by the scene before this page. onReady builds the
 * view only if there is such a scene, and the later hooks do nothing without the view. Each entry
 * picks the mode anew, either a score or a link to the uploaded work. The animation runs from the
 * end of the enter transition until exit or reset.
 */
#include "orvel/sceneBehaviors/libraryReport/LBReportPageBehavior.h"

#include "orvel/data/SceneModuleNamesConst.h"

namespace orvel::libraryReport {
namespace {

using Modules = SceneModuleNamesConst;

// A scene without an answer counts as not right, so three right answers among four scenes give 75.
double percentRight(const SceneGroupData& group) {
    const auto right = std::ranges::count_if(group.sceneDatas, [](const SceneData* scene) {
        return scene->answer && scene->answer->isAnswerRight;
    });
    return 100.0 * double(right) / double(group.sceneDatas.size());
}

}  // namespace

ComponentBuilderMap LBReportPageBehavior::getComponentBuilderMap() {
    return {{"ReportPageUI", plumo::Factory::builderOf<LBReportPageView>()}};
}

void LBReportPageBehavior::onReady() {
    PageBehavior::onReady();
    // Without a scene before it the page stays without a report view. That the view exists
    // therefore tells onEnter that there was a scene to read.
    if (!sceneData->preSceneData) return;
    initBackground();
    mReportPageView = makeComponent<LBReportPageView>("ReportPageUI");
    mSceneContentView->addChild(mReportPageView);
}

void LBReportPageBehavior::initBackground() {
    const ExerciseVO::Ptr& page = sceneData->preSceneData->exercise;
    // With no unit to ask, the background is left as it was.
    if (!page || !page->unit()) return;
    const auto picture =
        mViewAssetsBundlePlugin->getDynamicAssetData<rt::Texture>(page->unit()->commonBgImgPath);
    mSceneView->setBackgroundTexture(picture);
    // A picture that was not found hides the background.
    mSceneView->setBackgroundVisible(picture != nullptr);
}

void LBReportPageBehavior::onEnter() {
    PageBehavior::onEnter();
    // Not once for all: the page may come from the cache after the activity was done again.
    if (mReportPageView) switchMode(*sceneData->preSceneData);
}

void LBReportPageBehavior::switchMode(const SceneData& last) {
    // Without a group or an answer there is nothing to report, and the view keeps the mode it had.
    if (!last.sceneGroup || !last.answer) return;
    if (last.tid == Modules::MULTIPLE_CHOICE || last.tid == Modules::WORD_LIST) {
        mReportPageView->setMode(LBReportPageView::MODE_SCORE);
        // A word list brings its own score, while multiple choice is counted over all scenes of
        // the group.
        mReportPageView->setScore(last.tid == Modules::WORD_LIST ? last.answer->score
                                                                 : percentRight(*last.sceneGroup));
    } else if (last.tid == Modules::STORY_TIME_RECORD || last.tid == Modules::REBUS ||
               last.tid == Modules::PHOTO_PAGE) {
        // The link is read from the first scene of the group, not from the last one, and is empty
        // if that scene has no library answer.
        const LibraryAnswerVO* first = last.sceneGroup->firstSceneData()->libraryAnswer();
        mReportPageView->setMode(LBReportPageView::MODE_UPLOAD);
        mReportPageView->setQrUrl(first ? first->shareUrl : QString());
    }
}

void LBReportPageBehavior::onEnterTransitionDidFinish() {
    PageBehavior::onEnterTransitionDidFinish();
    if (mReportPageView) mReportPageView->playAnimation();
}

void LBReportPageBehavior::onExit() {
    if (mReportPageView) mReportPageView->stopAnimation();
    PageBehavior::onExit();
}

void LBReportPageBehavior::onReset(const rt::Value& restoreData) {
    PageBehavior::onReset(restoreData);
    if (mReportPageView) mReportPageView->stopAnimation();
}

}  // namespace orvel::libraryReport
