/*
 * Runs the same checks on each module that builtModules() returns: it is played to its end, broken
 * off during feedback and double-tapped thing by thing. Breaking off relies on an exception that
 * leaves the module's way of playing at the moment of feedback; the page is then reset and must
 * stay quiet for AFTERMATH_MS. Two further tests play a few modules with doubled taps and look for
 * the greeting of a debug scene.
 */
#include "orvel/plugins/behavior/SceneBehavior.h"
#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "pupil/pages/Pages.h"
#include "pupil/ways/Runs.h"
#include "runtime/media/Sound.h"
#include "testing/AppTest.h"

namespace {

using ways::Playing;
using ways::Reading;

/// Longer than any step that a page may have left behind.
constexpr int AFTERMATH_MS = 4000;
const QStringList VERDICTS{"correct", "wrong", "try_again", "show_correct", "finished"};

/// For each row of the module table.
class PagesTest : public testing_support::AppTest, public testing::WithParamInterface<QString> {
protected:
    PagesTest() { ways::signInAtOnce(tablet); }

    const Playing& playing() const { return Playing::of(GetParam()); }

    void playUntilFeedback(Reading page, bool isRight) {
        struct BrokenOff {};
        // The page was passed by value, so these settings end with this call and the caller can
        // use its own Reading again for the next round.
        page.isRight = isRight;
        // Throwing from the callback unwinds the way in the middle of its steps, so nothing after
        // the feedback is played. The type is local, so other exceptions still reach the test.
        page.onFeedback = [] { throw BrokenOff(); };
        if (!playing().traits.hasFeedback) return;
        try {
            playing().way(page);
            ADD_FAILURE() << "the way never calls feedback()";
        } catch (const BrokenOff&) {
        }
    }

    /// By its button, as a finger would that was down before the lock; else as the engine does when
    /// the page is left and entered again.
    void reset() {
        if (const auto button = pupil.find("reset_btn")) {
            button->dispatchEventWith(rt::events::TRIGGERED, true);
            return;
        }
        orvel::SceneBehavior& page = ways::pageBehavior();
        // The reset comes between a complete exit and a new entry, so the page is not on show
        // while its state is put back.
        page.exit();
        page.exitTransitionDidFinish();
        page.reset();
        page.enter();
        page.enterTransitionDidFinish();
    }

    void expectNoAftermath(const Reading& page) {
        QStringList heard;
        const auto hearsVerdict = [&] {
            // The verdicts are collected so that a failure can name the ones that were heard.
            for (const QString& verdict : VERDICTS)
                if (page.hears(verdict)) heard << verdict;
            return !heard.isEmpty();
        };
        EXPECT_FALSE(pupil.comesTrue(hearsVerdict, AFTERMATH_MS)) << heard.join(' ');
        EXPECT_EQ(ways::pageOnShow(), &page.scene);
        page.waitUntilFree();
    }

    void quitAtOnce() {
        ways::openedBook()->getPlugin(orvel::INSIDE_MESSAGE_PIPELINE_PLG)->call(orvel::QUIT_APP);
        pupil.waitUntil("the book has gone", [] { return !ways::isInRun(); });
        pupil.wait(AFTERMATH_MS);
    }
};

TEST_P(PagesTest, ShePlaysItToItsEndAndLeaves) {
    pupil.dragsByTheEdge = true;
    ways::playModule(tablet, GetParam(), true);
    if (playing().traits.canBeWrong) ways::playModule(tablet, GetParam(), false);
}

TEST_P(PagesTest, AResetOrTheEndOfTheBookInTheMiddleOfFeedbackLeavesNothingBehind) {
    const bool canBeWrong = playing().traits.canBeWrong;
    const Reading page = ways::openModule(tablet, GetParam());
    if (canBeWrong) {
        playUntilFeedback(page, false);
        reset();
        expectNoAftermath(page);
    }
    playUntilFeedback(page, true);
    reset();
    expectNoAftermath(page);
    if (!canBeWrong) reset();  // what it plays by itself is over by now
    // The book ends during the feedback to a wrong answer if the module has one, else during that
    // to a right answer.
    playUntilFeedback(page, !canBeWrong);
    quitAtOnce();
}

TEST_P(PagesTest, ADoubleTapSilencesNothingThatItHasStarted) {
    const Reading page = ways::openModule(tablet, GetParam());
    tablet.tell(NotificationName::STOP_SND_BG);
    const QStringList waysOut{"exit_bookmodule_btn", "home_btn"};
    for (size_t next = 0; ways::pageOnShow() == &page.scene; ++next) {
        // The result is ignored on purpose: a page that does not fall silent in time is tapped all
        // the same.
        pupil.comesTrue([] { return rt::Sound::timeLeft() == 0; });
        const auto things = pupil.all(Thing::answering());
        if (next == things.size()) break;
        // The ways out are passed over because tapping them would leave the page and end the loop
        // early.
        if (waysOut.contains(things[next]->name()) || !pupil.canTouch(things[next])) continue;
        pupil.doubleTap(things[next]);
        reset();
    }
}

using DoubleTapTest = testing_support::AppTest;

TEST_F(DoubleTapTest, WhoeverTapsEverythingTwicePutsNothingBackDown) {
    ways::signInAtOnce(tablet);
    pupil.tapsTwice = true;
    for (const char* module :
         {"KJ_QAP_FM_v2", "KJ_QA_CC_v2", "KJT_AP_DRAW_v2", "KJT_AP_COUNT3_v2"}) {
        SCOPED_TRACE(module);
        ways::playModule(tablet, module, true);
    }
}

using DebugSceneTest = testing_support::AppTest;

TEST_F(DebugSceneTest, ItGreetsWithItsId) {
    ways::signInAtOnce(tablet);
    ways::openModule(tablet, "LB_QAP_MC_v2",
                     [](rt::Value page) { page["params"].set("module", "KJ_NEW_PT"); });
    EXPECT_TRUE(pupil.sees(Thing::textWith("Hello Orvel KJ_NEW_PT")));
}

std::string nameOf(const testing::TestParamInfo<QString>& row) {
    const Playing* playing = Playing::find(row.param);
    // GoogleTest accepts only letters, digits and underscores here, and the names must differ. A
    // row without a Playing, say "LB_QAP_MC_v2", becomes "Unplayed_LB_QAP_MC_v2".
    return ((playing ? playing->family : "Unplayed") + "_" + row.param).toStdString();
}

INSTANTIATE_TEST_SUITE_P(Of, PagesTest, testing::ValuesIn(ways::builtModules()), nameOf);

}  // namespace
