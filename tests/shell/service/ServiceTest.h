#pragma once

#include "runtime/base/Device.h"
#include "shell/account/AccountTest.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "testing/LocalServer.h"

/// Calls of a tablet to the school, and what its pupil is told of them.
class ServiceTest : public AccountTest {
protected:
    ServiceTest() {
        ServiceProxy::UPLOAD_BASE_URL = server.httpsUrl();
        facade.registerMediator(panels);
    }
    ~ServiceTest() override { rt::device() = rt::describeThisMachine(); }

    /// Notes how the call ended: "done", with its answer in `answer`, or the reason of the failure,
    /// in brackets when the pupil was told.
    OnSuccess done(const QString& call = "done") {
        return [this, call](const rt::Value& value) {
            outcomes += call;
            answer = value;
        };
    }
    OnFail failed() {
        return [this](const KidoraErrorEvent::Ptr& failure) {
            const QString reason = failure->reason.isNull() ? "null" : failure->reason;
            outcomes += failure->hasShowMsgPanel ? "(" + reason + ")" : reason;
            last = failure;
        };
    }
    bool hasOutcomes(int count) {
        return testing_support::waitUntil([&] { return outcomes.size() == count; });
    }
    /// Makes a call and waits for its answer; undefined when it fails.
    rt::Value ask(const std::function<void(const OnSuccess&, const OnFail&)>& call) {
        answer = {};
        const int before = int(outcomes.size());
        call(done(), failed());
        EXPECT_TRUE(hasOutcomes(before + 1));
        return answer;
    }
    bool wasAsked(const QString& path, int times) {
        return testing_support::waitUntil(
            [&] { return int(server.requests(path).size()) >= times; });
    }
    int timesAsked(const QString& path) { return int(server.requests(path).size()); }
    /// Gives requests that should not leave the chance to do so.
    static void idle() {
        testing_support::waitUntil([] { return false; }, 50);
    }

    /// The texts of panels and alerts, and the pages that are entered.
    class Panels : public rt::Mediator {
    public:
        Panels() : Mediator("panels") {}
        QStringList listNotificationInterests() const override {
            return {NotificationName::SHOW_ERROR_MSG_PANEL, NotificationName::SHOW_WARN_MSG_PANEL,
                    NotificationName::SHOW_ALERT, NotificationName::PAGE_ENTER};
        }
        void handleNotification(const rt::Notification& note) override {
            if (note.name == NotificationName::SHOW_ALERT) {
                texts += note.body["content"].text();
            } else if (const auto page = note.body.as<MdtSwitchContext>()) {
                texts += page->destMdt.name;
            } else {
                message = note.body.as<MessageVo>();
                texts += message->infoBody;
            }
        }
        QStringList texts;
        MessageVo::Ptr message;
    };

    QStringList outcomes;
    rt::Value answer;
    KidoraErrorEvent::Ptr last;
    std::shared_ptr<Panels> panels = std::make_shared<Panels>();
};

/// The same with answers that a test writes down, as JSON by path.
class ScriptedTest : public ServiceTest {
protected:
    ScriptedTest() { ServiceProxy::API_URL_BASE = ServiceProxy::UPLOAD_BASE_URL = script.url(""); }
    void answerWith(const QString& path, const QByteArray& json, qint64 delayMs = 0) {
        script.on(
            path,
            {.body = json, .headers = {{"Content-Type", "application/json"}}, .delayMs = delayMs});
    }
    int timesAsked(const QString& path) {
        return int(std::ranges::count(script.requests, path, &testing_support::LocalRequest::path));
    }

    testing_support::LocalServer script;
};
