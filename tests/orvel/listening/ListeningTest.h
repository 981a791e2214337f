#pragma once

#include "orvel/plugins/behavior/SceneBehavior.h"
#include "pupil/pages/Options.h"
#include "pupil/ways/Books.h"
#include "pupil/ways/Runs.h"
#include "testing/AppTest.h"

class ListeningTest : public testing_support::AppTest {
protected:
    ListeningTest() { ways::signInAtOnce(tablet); }

    /// As the engine does with a page that is left: also while it is locked.
    static void reset() { ways::pageBehavior().reset(); }

    /// How often a sound begins within so many ms.
    int timesHeard(const ways::Reading& page, const QString& sound, qint64 ms) {
        int times = 0;
        bool wasHeard = false;
        pupil.comesTrue(
            [&] {
                const bool isHeard = page.hears(sound);
                times += isHeard && !wasHeard;
                wasHeard = isHeard;
                return false;
            },
            ms);
        return times;
    }
};
