#pragma once

#include "pupil/ways/Lists.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Runs.h"
#include "runtime/display/MovieClip.h"
#include "schoolserver/server/Grades.h"
#include "testing/AppTest.h"

/// The app with a pupil in its lobby.
class ListTest : public testing_support::AppTest {
protected:
    using Fault = school::Fault;
    using Value = rt::Value;
    static inline const QString WANG = "20150001";

    void signIn(const QString& account = WANG) {
        ways::signInAtOnce(tablet, account);
        ways::waitForLobby(pupil);
    }

    school::Pupil& wang() { return *server.school().pupil(WANG); }
    /// The newest first.
    std::vector<school::Homework> homework() { return server.school().homeworkOf(wang()); }
    /// As if at a computer.
    void haveDone(const school::HomeworkUnit& unit, const school::Package& package) {
        for (const school::Exercise& exercise : package.exercises)
            school::grade(wang(), exercise, {100, 100}, {}, {unit.id, server.school().now()});
    }
    void haveDone(const school::HomeworkUnit& unit) {
        for (const school::Package& package : unit.unit->packages)
            haveDone(unit, package);
    }

    void answerWith(const QString& path, const QString& json) {
        server.setFault(path, Fault::content(json));
    }

    int frameOf(const Thing& clip) { return pupil.waitFor<rt::MovieClip>(clip)->currentFrame(); }
    double fillOf(const Thing& bar);
    /// Waits for the message panel, presses its button and answers what it said.
    QString dismissPanel(const QString& button = "confirmBtn") {
        pupil.waitToTouch("msgUI/" + button);
        const QString text = pupil.read("msgUI/text");
        ways::answerPanel(pupil, button);
        return text;
    }
    /// How often the analytics have heard of an event.
    int countOf(const QString& event);
};
