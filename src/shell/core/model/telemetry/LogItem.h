#pragma once

#include "runtime/base/Value.h"

#include <QByteArray>
#include <QString>
#include <QStringList>

#include <memory>

/// Whom and what the records of the log come from. The log collector gets the texts without spaces.
struct LogOrigin {
    QString uid;
    QString platform;
    QString os;
    QString version;
    QString deviceModel;
    QString deviceUID;
    QString manufacturer;
    QString resolution;
    QString appName;
    QString appId;
    int formatVersion = 0;
};

/// One record for the log collector.
class LogItem {
public:
    using Ptr = std::shared_ptr<LogItem>;

    explicit LogItem(const QString& category, const rt::Value& data = nullptr);
    virtual ~LogItem() = default;

    virtual QByteArray toJsonString() const;
    /// For the debug log, without the properties of the filter.
    virtual QString toBriefString() const;
    static inline QStringList briefPropertiesFilter;
    /// Names the run of the app.
    virtual void setClientSession(const QString& id);

    /// Makes a used record a new one.
    void renew(const QString& newCategory, const rt::Value& newData);
    void reset();

    LogOrigin origin;
    QString timestamp;
    QString category;
    rt::Value data;
    int retryTimes = 0;
    /// It goes back to the factory once it is sent.
    bool useObjectPool = false;
};

/// Records of an earlier time, as the text that was kept of them: objects with commas between them.
class MockLogItem : public LogItem {
public:
    MockLogItem(const QString& category, const QString& text) : LogItem(category, text) {}
    QByteArray toJsonString() const override { return data.text().toUtf8(); }
    QString toBriefString() const override { return "local logs from db!!"; }
    void setClientSession(const QString&) override {}
};
