// How fast ten course packages of 5 MB reach the tablet's storage, beside curl with the same files
// from the same server.

#include "Figures.h"
#include "runtime/base/Directories.h"
#include "shell/core/KidoraFacade.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBConfigProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "testing/AppFiles.h"
#include "testing/Testing.h"

#include <QElapsedTimer>
#include <QFile>
#include <QProcess>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <benchmark/benchmark.h>

namespace {

constexpr int packageNum = 10;
// A multiple of 4, so that the random 32-bit numbers fill the content to its last byte.
constexpr int packageSize = 5'000'000;
const QString host = "http://127.0.0.1:18480";

QString nameOf(int id) {
    return "/resources/package-output/" + QString::number(id) + "_1x.zip";
}

/// The school server in a process of its own, so that it takes no time from its clients.
class School {
public:
    School() {
        QByteArray content(packageSize, 0);
        // The fixed seed gives the same packages in every run. Random bytes hardly shrink in a
        // zip, so each stays near its 5 MB.
        QRandomGenerator random(1);
        for (int id = 1; id <= packageNum; ++id) {
            random.fillRange(reinterpret_cast<quint32*>(content.data()), content.size() / 4);
            const QString member = QString::number(id) + "/sounds.mp3";
            // The path below "files" is the one that the clients ask for, as both come from
            // nameOf().
            rt::writeFile(_folder.filePath("files" + nameOf(id)),
                          testing_support::zipOf({{member, content}}));
        }
        _process.start(SCHOOL_SERVER,
                       {"--http-port", "18480", "--https-port", "18443", "--data", _folder.path()});
        // Waits for the server's first output, so that no client calls before it has started.
        _process.waitForReadyRead();
    }
    ~School() {
        _process.kill();
        // The process has to be gone before the members are destroyed, as its folder is deleted
        // with them.
        _process.waitForFinished();
    }

private:
    QTemporaryDir _folder;
    QProcess _process;
};

QByteArray shippedFile(const QString& path) {
    QFile file(rt::localFile(path));
    file.open(QFile::ReadOnly);
    return file.readAll();
}

class Tablet {
public:
    Tablet() {
        rt::Logger::setLevel(rt::LogLevel::None);
        const auto env =
            std::make_shared<EnvProxy>(rt::Value::fromJson(shippedFile("configs/env-config.json")));
        const auto migrations =
            rt::XmlElement::parse(shippedFile("configs/migrations/migrations.xml"));
        _facade.registerProxy(std::make_shared<LoadProxy>());
        _facade.registerProxy(env);
        _facade.registerProxy(std::make_shared<DBConfigProxy>(env->dbConfig()));
        _facade.registerProxy(std::make_shared<DBProxy>(migrations));
        _facade.registerProxy(std::make_shared<LocalStorageProxy>());
    }
    // The facade is a single instance for the whole process, so it is reset for the next
    // benchmark's tablet.
    ~Tablet() { KidoraFacade::reset(); }

    /// Answers the bytes that were stored.
    qint64 download(const std::vector<int>& ids) {
        // Still -1 when the 60 seconds run out, and 0 after an error. Either way the sum in
        // downloadPackages() falls short and the benchmark fails.
        qint64 stored = -1;
        _facade.proxy<LocalStorageProxy>()->updatePackDlc(
            ids, {}, [&](qint64 bytes) { stored = bytes; },
            [&](const KidoraErrorEvent::Ptr&) { stored = 0; }, 0);
        testing_support::waitUntil([&] { return stored >= 0; }, 60000);
        return stored;
    }

private:
    // Declared before _facade, so the files with the school's address are there before the facade
    // is fetched and its proxies are registered.
    AppFiles _files{
        rt::Value::object({{"dlcBaseUrl", host + "/resources/package-output/"}, {"logLevel", ""}})};
    KidoraFacade& _facade = KidoraFacade::getInstance();
};

void fetchWithCurl() {
    const QTemporaryDir folder;
    QStringList arguments{"--silent", "--fail"};
    for (int id = 1; id <= packageNum; ++id)
        arguments << "--output" << folder.filePath(QString::number(id)) << host + nameOf(id);
    // One call for all ten files, so curl starts only once and fetches them one after the other.
    QProcess::execute("curl", arguments);
}

double secondsOf(const std::function<void()>& work) {
    QElapsedTimer timer;
    timer.start();
    work();
    return double(timer.nsecsElapsed()) / 1e9;
}

/// All in one download, or one after the other as for a whole course.
void downloadPackages(benchmark::State& state, bool isTogether) {
    std::vector<std::vector<int>> downloads(1);
    for (int id = 1; id <= packageNum; ++id) {
        // The first id goes into the list that is already there. Together this gives one list of
        // ten ids, one by one ten lists of one.
        if (!isTogether && id > 1) downloads.emplace_back();
        downloads.back().push_back(id);
    }
    // Made before the tablet and so destroyed after it, which keeps the server running for as long
    // as the tablet exists.
    const School school;
    Tablet tablet;
    // Not timed, so that what only a first fetch costs does not fall on the first round.
    fetchWithCurl();
    double curlTime = 0, ownTime = 0;
    for (auto _ : state) {
        // Curl and the tablet take turns in every round, so that a change in the machine's load
        // meets both.
        curlTime += secondsOf(fetchWithCurl);
        qint64 stored = 0;
        const double time = secondsOf([&] {
            for (const std::vector<int>& ids : downloads)
                stored += tablet.download(ids);
        });
        ownTime += time;
        // Only the tablet's share is the benchmark's time; curl's is kept for the comparison.
        state.SetIterationTime(time);
        if (stored < packageNum * packageSize) return state.SkipWithError("not all were stored");
    }
    // 50 MB a round, 500 over the ten rounds.
    const double megabytes = packageNum * packageSize / 1e6 * double(state.iterations());
    state.counters["MB/s"] = megabytes / ownTime;
    state.counters["curl"] = megabytes / curlTime;
    // Both fetched the same amount, so the ratio of speeds is the inverse ratio of times: 4 s for
    // curl and 5 s for the tablet give 80 %.
    figures::tell(QString("share of curl's speed, ") + (isTogether ? "together" : "one by one"),
                  100 * curlTime / ownTime, "%", figures::atLeast(50));
}
BENCHMARK_CAPTURE(downloadPackages, together, true)
    ->Unit(benchmark::kMillisecond)
    ->UseManualTime()
    ->Iterations(10);
BENCHMARK_CAPTURE(downloadPackages, oneByOne, false)
    ->Unit(benchmark::kMillisecond)
    ->UseManualTime()
    ->Iterations(10);

}  // namespace
