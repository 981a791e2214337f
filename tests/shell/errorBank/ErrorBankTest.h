#pragma once

#include "pupil/exercises/Exercises.h"
#include "pupil/ways/ErrorBank.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Lobby.h"
#include "schoolserver/server/Grades.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "testing/AppTest.h"

/// A pupil whose only mistakes are those that a test gives her.
class ErrorBankTest : public testing_support::AppTest {
protected:
    ErrorBankTest() { ways::forgetAnswers(tablet, ways::OFTEN_WRONG); }

    const school::Unit& unit(int place, int courseId = 11) {
        return server.school().curriculum.course(courseId)->units.at(place);
    }
    /// In the first exercises of the unit.
    void haveMistakes(const school::Unit& unit, int stillWrong, int fixed = 0) {
        school::makeMistakes(*server.school().pupil(ways::OFTEN_WRONG), unit, stillWrong, fixed);
    }
    void haveOneMistakeIn(int units) {
        for (int place = 0; place < units; ++place)
            haveMistakes(unit(place), 1);
    }

    void enter() {
        ways::signInAtOnce(tablet, ways::OFTEN_WRONG);
        ways::openErrorBank(pupil);
    }
    /// A whole run.
    void play(const std::vector<ways::Attempt>& attempts) {
        for (const ways::Attempt attempt : attempts) {
            ways::answerExercise(pupil, attempt);
            ways::goOn(pupil);
        }
        ways::closeReport(pupil);
    }
    /// The page, and what runs on it.
    QString whereSheIs() { return facade().proxy<MdtSwitchProxy>()->getCurtMdtInfo(); }
};
