/*
 * Starts this program again as the app and agrees with it by the command line. runApp() puts a
 * mark, a folder and the school's authority before the caller's arguments. In the second process
 * appArguments() knows the mark and sitDown() adopts the other two.
 */
#include "pupil/tablet/Desk.h"

#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/net/HttpClient.h"

#include <QCoreApplication>
#include <QEventLoop>

namespace scripted {

namespace {

const QString AS_THE_APP = "--app";
// Positions on the command line, which must match the list that runApp() builds: Mark is 1 and
// Rest is 4.
enum Argument { Program, Mark, Folder, Authority, Rest };

}  // namespace

void Desk::runApp(QProcess& process, const QStringList& arguments) const {
    // What is killed leaves its temporary folders behind.
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("TMPDIR", _files.folder());
    process.setProcessEnvironment(environment);
    process.start(QCoreApplication::applicationFilePath(),
                  QStringList{AS_THE_APP, _files.folder(), _server.authority()} + arguments);
    if (!process.waitForStarted()) throw rt::Error(process.errorString());
    QEventLoop loop;
    QObject::connect(&process, &QProcess::finished, &loop, &QEventLoop::quit);
    loop.exec();
}

std::optional<QStringList> Desk::appArguments() {
    const QStringList arguments = QCoreApplication::arguments();
    // value() answers an empty string past the end, so a start without arguments is no error.
    if (arguments.value(Mark) != AS_THE_APP) return {};
    return arguments.mid(Rest);
}

void Desk::sitDown() {
    const QStringList arguments = QCoreApplication::arguments();
    rt::setDirectories(arguments.value(Folder) + "/app", arguments.value(Folder));
    rt::trustCertificates(arguments.value(Authority));
}

}  // namespace scripted
