#pragma once

#include "runtime/base/Logger.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/config/ConfigFileVo.h"

#include <functional>
#include <optional>

/// Brings one configuration file up to date, unless that runs already or the file came a short time
/// ago. The pupil hears nothing of failures: what was there before is used on.
class UpdateCfgBaseCmd : public rt::AsyncCommand {
public:
    explicit UpdateCfgBaseCmd(const QString& key) : _key(key) {}
    void execute(const rt::Notification& notification) override;

protected:
    /// Fetches the file. Every way through it ends in closeUpdate().
    virtual void update() = 0;
    void closeUpdate();

    /// Never null between update() and closeUpdate().
    const ConfigFileVo::Ptr& record() const { return _record; }
    /// Whether the file was fetched too long ago, or never.
    bool checkTimeOut() const;
    static bool checkVersionOutOfDate(const ConfigFileVo& vo);

    // Without an answer the update ends.
    void fetchText(const QString& url, std::function<void(const QString&)> use);
    void fetchBytes(const QString& url, std::function<void(const QByteArray&)> use);
    /// Nothing, and the complaint in the log, when the text is no JSON object.
    static std::optional<rt::Value> decode(const QByteArray& json, const QString& complaint);

    static const rt::Logger& log();

private:
    void fetch(const QString& url, bool isText, std::function<void(const rt::Value&)> use);

    QString _key;
    ConfigFileVo::Ptr _record;
};
