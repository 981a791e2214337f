#pragma once

#include "ane/extension/Extension.h"
#include "runtime/base/Error.h"
#include "runtime/base/EventDispatcher.h"
#include "runtime/base/Logger.h"

#include <QString>

#include <memory>

/// The one instance of a bridge, made at its first use.
template <class T>
class SingleBridge {
public:
    static const std::shared_ptr<T>& getInstance() {
        if (!instance()) instance() = std::make_shared<T>();
        return instance();
    }
    /// The next use makes another, for tests that pose as another device.
    static void reset() { instance().reset(); }

protected:
    explicit SingleBridge(
        const QString& refusal =
            "This is a singleton, use getInstance, do not call the constructor directly !!") {
        if (instance()) throw rt::Error(refusal);
    }

private:
    static std::shared_ptr<T>& instance() {
        static std::shared_ptr<T> shared;
        return shared;
    }
};

/// What a bridge tells its listeners.
class BridgeEvent : public rt::Event {
public:
    explicit BridgeEvent(const QString& type, const rt::Value& data = {})
        : rt::Event(type, false, data) {}
    /// For debug output.
    QString toString() const;
};

/// A bridge to a native extension, which only some platforms have. Without it every call does
/// nothing, and no event ever comes.
class Bridge : public rt::EventDispatcher {
public:
    bool hasContext() const { return bool(_extension); }
    /// Whether reports are written to the log.
    bool isDebug = false;

protected:
    Bridge(const QString& name, const QString& extensionId, bool isServedPlatform,
           const QString& purpose);

    rt::Value call(const QString& function, const ane::Extension::Arguments& arguments = {});
    /// Handles a report of the extension.
    virtual void receive(const QString& code, const QString& level) = 0;
    /// One line, when isDebug is set.
    void trace(const QString& line) const;
    const rt::Logger& log() const { return _log; }

private:
    ane::Extension::Ptr _extension;
    rt::Logger _log;
    rt::Lifetime _life;
};
