#pragma once

#include "ane/Bridge.h"
#include "ane/NativeCallbackMgr.h"

/// The switches of the speech bridge.
struct AneVocetConfig {
    static constexpr int LOG_LEVEL_ERROR = 1;
    static constexpr int LOG_LEVEL_WARN = 2;
    static constexpr int LOG_LEVEL_INFO = 3;
    static constexpr int LOG_LEVEL_DEBUG = 4;

    /// Makes the context, so the mock flag comes first.
    static void setLogLevel(int level);
    static bool isApiMock();
    static void setIsApiMock(bool isMock);
};

/// The way from AneVocet to the speech extension. The first use throws rt::Error where the
/// extension is missing.
class AneVocetContext : public SingleBridge<AneVocetContext> {
public:
    using StatusHandler = void (*)(const QString& code, const QString& level);

    AneVocetContext();

    /// A context that is made with this flag has no extension: calls do nothing.
    static inline bool isApiMock = false;
    static bool logs(int level) { return _logLevel >= level; }

    bool isSupported();
    QString getVersion();
    int logLevel() const { return _logLevel; }
    void setLogLevel(int level);

    /// However often the handler is registered, it hears each report once, until it has been
    /// unregistered as often.
    void registerStatusHandler(StatusHandler handler);
    void unregisterStatusHandler(StatusHandler handler);

    NativeCallbackMgr& nativeCallbackMgr() { return _callbacks; }
    rt::Value callNativeFunc(const QString& name, const rt::Value::Arguments& arguments = {});

private:
    static inline int _logLevel = 0;
    ane::Extension::Ptr _extension;
    NativeCallbackMgr _callbacks;
    std::vector<StatusHandler> _handlers;
    rt::Lifetime _life;
};
