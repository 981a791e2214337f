/*
 * Signs a pupil in and opens a workbench on the tablet, in that order, so that tests can build
 * single views there and log their events in one list.
 */
#pragma once

#include "orvel/plugins/behavior/SceneBehavior.h"
#include "pupil/pages/Workbench.h"
#include "pupil/ways/Runs.h"
#include "testing/AppTest.h"

class ToolkitTest : public testing_support::AppTest {
protected:
    ToolkitTest() {
        ways::signInAtOnce(tablet);
        bench = ways::Workbench::open(tablet);
    }

    SoundObject::Ptr sound(size_t choice) const {
        return bench->soundOf(bench->choice(choice).soundPath);
    }
    static bool hears(const QString& effect) { return ways::pageSound(effect)->isPlaying(); }
    bool isLocked() const { return !pupil.canTouch("exit_bookmodule_btn"); }
    std::function<void()> note(const QString& what) {
        /* Copies the text but appends to this fixture's list, so the callback must not run after
           the test. */
        return [=, this] { heard << what; };
    }

    std::shared_ptr<ways::Workbench> bench;
    QStringList heard;
    rt::Lifetime life;
};
