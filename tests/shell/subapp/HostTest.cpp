/*
 * Signs a pupil in, puts idle apps in the place of two sub-apps, and gives tests short ways to
 * start a run and to question the platform. `SetUp` declares a factory that fills `app`, and
 * `platform` reaches the platform through it, so a run has to be started before anything is asked.
 */
#include "HostTest.h"

#include "pupil/ways/Runs.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "shell/core/view/ProgressBar.h"

using rt::Value;

void HostTest::SetUp() {
    ways::signInAtOnce(tablet);
    for (const QString& name : {SubAppName::LEARNINGS, SubAppName::LIBRARY})
        SubAppMdt::declare(host().getSubAppVo(name)->mainclass, [this] {
            // `onStart` is copied when the app is made, so a test has to set it before it starts
            // the run.
            app = std::make_shared<IdleApp>();
            app->onStart = onStart;
            return app;
        });
}

void HostTest::run(const QByteArray& recoverData, const QByteArray& startData,
                   const QString& name) {
    const auto context = std::make_shared<SubAppContext>();
    context->recoverData = Value::fromJson(recoverData);
    context->startData = Value::fromJson(startData);
    context->description = "a test run";
    tablet.tell(Names::COMMAND_RUN_SUBAPP, Value::list({name, context}));
}

Value HostTest::ask(const QString& key, const Value& data) {
    std::optional<Value> answer;
    const rt::Lifetime life;
    // Success and failure share this callback, so the answer may be a PlatformFailure. `life` is
    // declared after `answer` and ends before it, which keeps a late call from writing to a
    // variable that is gone.
    const auto take = life.bind([&](const Value& value) { answer = value; });
    platform().message2platform(key, data, take, take);
    pupil.waitUntil("the answer to " + key, [&] { return answer.has_value(); });
    return *answer;
}

Value HostTest::sentTo(const QString& path) {
    const auto requests = server.requests(path);
    return requests.empty() ? Value() : requests.back().fields;
}

QString HostTest::page() {
    return facade().proxy<MdtSwitchProxy>()->getCurtMdtName();
}

bool HostTest::showsLoadingBar() {
    return pupil.sees(Thing::of<ProgressBar>());
}
