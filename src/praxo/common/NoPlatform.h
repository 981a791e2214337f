/*
 * Answers the calls a player makes to its host when there is none. Most answers are empty: no
 * session, no user data, no server address. Calls that another step waits for do run their
 * callback, so the player can go on. Nothing is stored, and logs are dropped.
 */
#pragma once

#include "clientlib/subapp/IPlatformProxy.h"
#include "clientlib/subapp/SubAppMessageConstant.h"
#include "runtime/base/Clock.h"

namespace praxo {

/// In place of the host, for a player that runs alone: messages are confirmed and commits are
/// accepted, so that a run comes to its end.
class NoPlatform : public IPlatformProxy {
public:
    void quit() override {}
    rt::Value getSessionIdentifier(const QString&) override { return nullptr; }
    void showLoading() override {}
    void updateLoading(double) override {}
    // Runs the callback at once, as no loading view has to close first.
    void closeLoading(std::function<void()> callback) override {
        if (callback) callback();
    }
    void showWaiting() override {}
    void closeWaiting() override {}
    void message2platform(const QString& key, const rt::Value&, Callback callback,
                          Callback) override {
        // The messages that get an answer here; for others neither callback runs.
        const bool isAwaited = key == LearningMessageConst::A2P_LEARN_SHOW_MSG_PANEL ||
                               key == LearningMessageConst::A2P_LEARN_FINISH_EXERCISE ||
                               key == LearningMessageConst::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE;
        // Deferred, so the sender's own call returns first. The lambda keeps a copy of the
        // callback, as the parameter is gone by then.
        if (isAwaited && callback) rt::later([callback] { callback(nullptr); });
    }
    rt::Value message2platformSync(const QString&, const rt::Value&) override { return nullptr; }
    const SubAppContext& context() const override { return _context; }
    QString httpServerUrlBase() const override { return {}; }
    QStringList dlcDomainPrefixList() const override { return {}; }
    QString toNativePath(const QString& path, int) const override { return path; }
    std::optional<UserData> userData() const override { return {}; }
    void logstash(const QString&, const rt::Value&) override {}

private:
    SubAppContext _context;
};

}  // namespace praxo
