// How long a tablet waits for the school when many pupils learn there.

#include "Figures.h"
#include "Times.h"
#include "runtime/base/Directories.h"
#include "runtime/net/HttpClient.h"
#include "schoolserver/server/SchoolServer.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QEventLoop>

using namespace school;

namespace {

constexpr int pupils = 889;
constexpr int answers = 50;
const QString apiPath = "/apis/dorvihub_student";

/// Each has done as much as the most diligent one.
void fill(School& school) {
    // A copy, since the loop below enrols pupils and overwrites whole records.
    const Pupil diligent = *school.pupil("20150001");
    // Counts the pupils already there too, so it adds only those missing from 889.
    while (school.pupils([](const Pupil&) { return true; }).size() < pupils) {
        Pupil& pupil = school.enrol();
        const QString id = pupil.passportId;
        pupil = diligent;
        // The assignment above replaces the whole record, the id included, so the new pupil's own
        // id is put back; otherwise all would share one.
        pupil.passportId = id;
        school.sessions.signIn(id, "tablet");
    }
    school.save();
}

rt::Value workOf(const Package& package, const QString& requestToken) {
    rt::Value results = rt::Value::list();
    for (const Exercise& exercise : package.exercises)
        results.append(rt::Value::object({{"eid", exercise.id}, {"correct", 100}}));
    return rt::Value::object({{"request_token", requestToken}, {"results", results}});
}

/// Answers the HTTP status, 0 without any.
int post(const QString& url, const rt::Value& fields) {
    QEventLoop loop;
    rt::HttpClient client;
    // exec() below returns the code given to exit(), so the status reaches the caller through the
    // loop.
    client.onComplete = [&](const rt::HttpResponse& answer) { loop.exit(answer.status); };
    client.onFail = [&](const rt::HttpFailure&) { loop.exit(0); };
    client.send({url, "POST", fields.toJson(), {{"Content-Type", "application/json"}}});
    return loop.exec();
}

}  // namespace

int main(int argc, char** argv) {
    const QCoreApplication application(argc, argv);
    const QTemporaryDir folder;
    // Both directories lie in the temporary folder, which is declared before the server and so
    // removed only after it is gone.
    rt::setDirectories(folder.path(), folder.path());
    SchoolServer server({.folder = folder.path()});
    School& school = server.school();
    fill(school);

    const Package& package = school.curriculum.courses.front().units.front().packages.front();
    const QString name = QString("an answer, with %1 pupils").arg(pupils);
    std::vector<double> times;
    for (int i = 0; i < answers; ++i) {
        // A different pupil for each answer, 20150100 to 20150149, so none commits the package
        // twice here.
        const QString pupil = QString::number(20150100 + i);
        const rt::Value work =
            workOf(package, school.sessions.signIn(pupil, "tablet").requestToken);
        // The sign-in and the making of the results are done by now; the time covers the request
        // up to its response.
        QElapsedTimer timer;
        timer.start();
        if (post(server.httpUrl(apiPath + "/commit_exercise_results"), work) != 200)
            figures::fail(name, "did not come");
        times.push_back(double(timer.nsecsElapsed()) / 1e6);
    }
    tellTimes(name, times, figures::under(50));
    return figures::exitCode;
}
