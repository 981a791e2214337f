#pragma once

#include "pupil/exercises/Exercises.h"
#include "pupil/exercises/Rehearsal.h"
#include "testing/Testing.h"

namespace testing_support {

/// The exercise player without shell and school: `run.start({exerciseOf(…)}, "teens")`. Shuffles
/// keep their order.
class PlayerTest : public ScreenTest {
protected:
    using Attempt = ways::Attempt;
    using Key = LearningMessageConst;
    using Thing = scripted::Thing;

    ~PlayerTest() override {
        run.player->destroy();
        pupil.wait(3000);  // until the player has let go of its files
    }

    void answerAndGoOn(Attempt attempt = Attempt::Right) {
        ways::answerExercise(pupil, attempt);
        ways::goOn(pupil);
    }
    void leave() {
        pupil.tap("btnBack");
        pupil.tap("btnExit");
    }
    /// What the host has been asked to tell her.
    QStringList messages() const {
        QStringList texts;
        for (const auto& message : host.sent(Key::A2P_LEARN_SHOW_MSG_PANEL))
            texts += message.data.at(0).text();
        return texts;
    }

    AppFiles files{rt::Value()};
    rt::FixedRandom chance{[] { return 0.0; }};
    scripted::Pupil pupil{clock};
    scripted::Rehearsal run;
    scripted::NotingHost& host = *run.host;
};

}  // namespace testing_support
