/*
 * Takes the exercise player through its toolbar, panels and reports in each course style that is
 * asked for. A PanelWalk keeps the place of one style in the curriculum and starts practices from
 * there, and each practice ends with a report that is closed before the next one starts. The guest
 * reports come before the pupil signs in, and the longer run and the other reports follow.
 */
#include "praxo/common/view/TimerOfTest.h"
#include "pupil/exercises/Exercises.h"
#include "tour/Tour.h"

namespace {

using ways::Attempt;

/// The toolbar and the panels of the exercise player in one course style.
class PanelWalk {
public:
    // The curriculum must have this module in the given style, since the runs use the package and
    // the exercise found here.
    PanelWalk(scripted::Tablet& tablet, const QString& style)
        : _tablet(tablet),
          _pupil(tablet.pupil),
          _place(tablet.server.school().curriculum.find("IM4_IA_VAIM", style)),
          _prefix("player-" + style + "-") {}

    bool isAskedFor() const { return _pupil.isAskedFor(_prefix); }

    // One continuous run: exercises one and two are answered and left, the third is answered but
    // kept open for the toolbar, explanation and exit pictures, and the next one is answered
    // wrong. The package therefore needs more than three exercises.
    void throughARun() {
        ways::startPractice(_tablet, _place.package->id);
        for (int i = 0; i < 2; ++i) {
            ways::answerExercise(_tablet, Attempt::Right);
            ways::goOn(_pupil);
        }
        ways::answerExercise(_tablet, Attempt::Right);
        look("toolbar");
        _pupil.tap("btnExplain");
        look("explanation");
        _pupil.tap("btnExplain");
        _pupil.tap("btnBack");
        look("exit");
        _pupil.tap("btnContinue");
        ways::goOn(_pupil);
        seeTryAgain();
        seeWhatFewRunsShow();
        _pupil.tap("btnExitForOvina");
        closeReport("report");
    }

    /// A run of one exercise, which is made to end with that kind of report.
    void toReport(const QString& picture,
                  const std::function<void(praxo::LearningBaseApp&)>& arrange = {}) {
        ways::startPractice(_tablet, _place.package->id, {_place.exercise->id});
        ways::answerExercise(_tablet, Attempt::Right);
        // The flags are set between the answer and goOn, while the player is still there and
        // before the report comes up.
        if (arrange) arrange(*ways::thePlayer(_pupil));
        ways::goOn(_pupil);
        closeReport(picture);
    }

private:
    void look(const QString& picture) { _pupil.look(_prefix + picture); }

    void seeTryAgain() {
        const auto controller = ways::waitForExercise(_pupil);
        ways::Answering::of(controller->curtModuleVo()->controllerClazz)
            .way({_pupil, *controller, controller->curtExe()->exerciseData, Attempt::Wrong, {}});
        // The try-again sign goes away by itself, so the picture is taken at a fixed pause after
        // it appears, and the run continues only once it is gone.
        _pupil.waitFor("tryAgain");
        _pupil.wait(900);
        _pupil.glance(_prefix + "try-again");
        _pupil.waitUntilGone("tryAgain");
    }

    /// The question of the essays, and the clock and exit panel of a timed test.
    void seeWhatFewRunsShow() {
        const auto player = ways::thePlayer(_pupil);
        // Asking the controller directly brings the panel up without sending an essay twice.
        player->controller()->showMsgPanel(
            "You have already sent your answers. Do you want to send again?", {});
        look("question");
        _pupil.tap("btnNo");

        const auto clock = player->uiFactory().createComponetByName<praxo::TimerOfTest>(
            praxo::LearningsConst::TEST_TIME_CLOCK);
        // 25 * 60 + 48 is 1548 seconds, a clock at 25:48.
        clock->setTimeInfo(true, 25 * 60 + 48);
        player->skin()->addChild(clock);
        // The mode has to change before btnBack is tapped, so that the exit panel is the one of a
        // timed test. throughARun then leaves by btnExitForOvina.
        player->LearningCfg().curtMode = LearningConfig::FOROVINA;
        _pupil.tap("btnBack");
        look("timed-test");
    }

    void closeReport(const QString& picture) {
        _pupil.waitFor("btnComplete");
        _pupil.wait(1600);
        _pupil.glance(_prefix + picture);
        ways::closeReport(_pupil);
    }

    scripted::Tablet& _tablet;
    scripted::Pupil& _pupil;
    school::Place _place;
    QString _prefix;
};

void readAloud(praxo::LearningBaseApp& player) {
    player.doRAExercise = true;
    player.failedWords = {"elephant", "i'm", "yellow", "giraffe", "three", "birthday", "umbrella"};
}

// Sets the same flag as readAloud but hands over no failed words, and chooses the score panel
// through the style setting.
void readAloudWithScore(praxo::LearningBaseApp& player) {
    player.doRAExercise = true;
    player.LearningCfg().score_style = rt::Value::object({{"panel", "score"}});
}

// Works on the package of the current exercise, so it must run before the player moves on.
void forTheTeacher(praxo::LearningBaseApp& player) {
    player.status().getCurtExe()->pkg->type = 5;
}

}  // namespace

TOUR(Player, "player-") {
    // The walks are gathered once because both loops below need them, first for the guest and then
    // for the pupil.
    std::vector<PanelWalk> walks;
    for (const QString& style : ways::courseStyles())
        if (const PanelWalk walk(tablet, style); walk.isAskedFor()) walks.push_back(walk);

    ways::signInAtOnce(tablet, "");
    for (PanelWalk& walk : walks) {
        walk.toReport("report-guest");
        walk.toReport("report-guest-read-aloud", readAloud);
    }
    ways::signInAtOnce(tablet);
    // The runs start from an empty set of results, whatever the school's data held for this pupil.
    tablet.server.school().pupil("20150001")->results.clear();
    for (PanelWalk& walk : walks) {
        walk.throughARun();
        walk.toReport("report-read-aloud", readAloud);
        walk.toReport("report-score", readAloudWithScore);
        walk.toReport("report-subjective", forTheTeacher);
    }
}
