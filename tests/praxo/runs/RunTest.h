#pragma once

#include "pupil/exercises/Exercises.h"
#include "pupil/ways/Lobby.h"
#include "testing/AppTest.h"

/// A pupil who has done nothing yet, and a run of three exercises of multiple choice.
class RunTest : public testing_support::AppTest {
protected:
    using Attempt = ways::Attempt;
    using Fault = school::Fault;
    static inline const QString ACCOUNT = "20150001";
    static inline const QString COMMIT = "/commit_exercise_results";

    void SetUp() override {
        ways::signInAtOnce(tablet, ACCOUNT);
        server.school().pupil(ACCOUNT)->results.clear();
    }

    void startRun() {
        ways::startPractice(tablet, package.id, {exercise(0).id, exercise(1).id, exercise(2).id});
    }
    void play(std::initializer_list<Attempt> attempts) {
        for (const Attempt attempt : attempts) {
            ways::answerExercise(tablet, attempt);
            ways::goOn(pupil);
        }
    }
    void leave() {
        ways::waitForExercise(pupil);
        pupil.tap("btnBack");
        pupil.tap("btnExit");
    }
    void confirm(const QString& message) {
        pupil.waitFor(Thing::textWith(message));
        pupil.tap("confirmBtn");
        pupil.waitUntilGone(Thing::textWith(message));
    }
    void endInLobby() {
        pupil.tap("btnComplete");
        ways::waitForLobby(pupil);
    }

    const school::Exercise& exercise(size_t index) const { return package.exercises.at(index); }
    /// The score of each exercise as the school holds it, once for every time that it counted; "-"
    /// for one that it has not heard of.
    std::string held(const QString& account = ACCOUNT) {
        auto& results = server.school().pupil(account)->results;
        QStringList scores;
        for (size_t i = 0; i < 3; ++i) {
            const school::Result& result = results[exercise(i).id];
            const QStringList counted(result.times, QString::number(result.bestScore));
            scores += counted.isEmpty() ? "-" : counted.join('+');
        }
        return scores.join(' ').toStdString();
    }

    const school::Package& package =
        *server.school().curriculum.find("IM4_IA_VAIM", "kids").package;
};
