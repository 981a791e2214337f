/*
 * Lays the shared pieces of the exercise pages on a workbench and takes pictures of them. One
 * bench serves the options, the recording views and the rewards in turn, and it is emptied before
 * the recording views and again before the rewards. The report page comes last because reaching it
 * means going to another scene.
 */
#include "orvel/sceneBehaviors/common/Reward.h"
#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"
#include "orvel/sceneBehaviors/common/uiComponents/PlaybackView.h"
#include "orvel/sceneBehaviors/common/uiComponents/QuestionView.h"
#include "orvel/sceneBehaviors/common/uiComponents/RecordView.h"
#include "orvel/views/LBReportPageView.h"
#include "pupil/pages/Workbench.h"
#include "pupil/ways/Runs.h"
#include "tour/Tour.h"

namespace {

using namespace orvel;
using ways::Workbench;

void showOptions(Workbench& bench) {
    // The stem is copied, so the borrowed picture below does not change the question that the
    // bench holds.
    const auto stem = std::make_shared<QuestionStemVO>(*bench.question->questionStem);
    stem->imagePath = bench.choice(0).imagePath;
    bench.addChild(bench.makeView<common::QuestionView>(stem));

    std::vector<OptionBlock::Ptr> options;
    for (size_t i = 0; i < 4; ++i) {
        // Blocks of 145 stand 180 apart, at 170, 350, 530 and 710, which leaves gaps of 35.
        options.push_back(
            bench.put(bench.makeView<OptionBlock>(QSizeF(145, 145)), 170 + 180.0 * double(i), 400));
        // The remainder keeps to the first three choices, so the fourth block repeats the picture
        // of choice 0.
        options[i]->setPicture(bench.choice(i % 3).imagePath);
    }
    const auto tick = bench.helper().createSceneCommonComponentItem_correct_img();
    tick->setPosition(85, 85);
    options[1]->showChosen();
    options[2]->setTick(tick);
    options[2]->showRight();
    options[3]->showWrong();
    bench.put(bench.makeView<OptionBlock>(QSizeF(340, 60)), 342, 590)->setText("a cow", 50, 20);
    for (const char* button : {"reset_btn", "show_answer_btn", "submit_btn"})
        bench.addChild(bench.helper().createSceneCommonComponentItemByName(button, false));
}

void showRecording(Workbench& bench) {
    SceneHelperPlugin& helper = bench.helper();
    const auto record = [&](double x, double y) {
        return bench.put(helper.createSceneCommonComponentRecordView<RecordView>(), x, y);
    };
    const auto listening = record(200, 200);
    listening->playRecording();
    listening->setVol(0.25);
    record(200, 400)->playAssessing();
    record(850, 300)->playGary();
    // No state is set on this one, so it shows the view as it is built.
    record(512, 615);
    bench.addChild(helper.createSceneCommonComponentPlaybackView<PlaybackView>());
    for (const char* button : {"skip_btn", "next_btn"})
        bench.addChild(helper.createSceneCommonComponentItemByName(button, false));
    bench.steps()
        .watch(bench.put(helper.createSceneCommonComponentItem_checkmark_big_movie(), 300, 120))
        .run();
    bench.steps()
        .watch(bench.put(helper.createSceneCommonComponentItem_checkmark_movie(), 800, 420))
        .run();
}

}  // namespace

/// The pieces that the families' pages are made of.
TOUR(PageToolkit, "toolkit-") {
    ways::signInAtOnce(tablet);
    const auto bench = Workbench::open(tablet);
    pupil.waitFor("CommonPageIndicatorUI")->setVisible(false);
    showOptions(*bench);
    pupil.wait(700);
    pupil.look("toolkit-options");

    bench->removeChildren(true);
    showRecording(*bench);
    pupil.wait(650);
    pupil.glance("toolkit-recording");

    bench->removeChildren(true);
    Reward reward;
    // The reward holds only the address of the helper. The bench is declared before it and
    // therefore outlives it.
    reward.helper = &bench->helper();
    for (const char* picture : {"toolkit-reward-1", "toolkit-reward-2", "toolkit-reward-3"}) {
        reward.show(*bench, Reward::Ends::WithMovie);
        // The same pause after each show puts the three pictures at the same moment of the reward.
        pupil.wait(1400);
        pupil.glance(picture);
    }
    reward.clear();

    // Asking for the index of the last scene leads to the report without playing the scenes before
    // it.
    bench->helper().requestGotoTargetScene(ways::pageOnShow()->getLastSceneData()->index);
    ways::waitForPage(pupil, "LB_REPORT_PAGE");
    const auto report = pupil.waitFor<LBReportPageView>();
    report->setMode(LBReportPageView::MODE_UPLOAD);
    report->setQrUrl(tablet.server.httpsUrl("/share/book/301"));
    pupil.look("toolkit-report-code");
}
