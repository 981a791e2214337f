/*
 * Owns the one connection to the speech extension and carries calls out and reports back.
 * callNativeFunc has the callback manager convert the arguments, logs them at debug level with
 * tokens masked, and calls the extension; reports go to the handler registered last. The mock flag
 * is read when the context is made and leaves it without an extension.
 */
#include "ane/AneVocetContext.h"

#include "ane/extension/VocetApis.h"

#include <QRegularExpression>

namespace {

const rt::Logger logger("AneVocetContext");

/// The converted arguments of a call as the log may show them.
QString describe(const rt::Value& arguments) {
    // Escaped characters are matched as pairs, so a quote inside a token does not end the match
    // early and leave the rest in the log.
    static const QRegularExpression secret(R"re("(access_token|token)":"(?:[^"\\]|\\.)*")re");
    QStringList texts;
    for (const rt::Value& argument : arguments.items())
        texts += argument.toText().replace(secret, R"("\1":"***")");
    return texts.isEmpty() ? QString() : "(" + texts.join(", ") + ")";
}

}  // namespace

void AneVocetConfig::setLogLevel(int level) {
    static const rt::Logger configLog("AneVocetConfig");
    static const QStringList names{"ERROR", "WARN", "INFO", "DEBUG"};
    if (level < LOG_LEVEL_ERROR || level > LOG_LEVEL_DEBUG)
        return configLog.warn("invalid log level");
    // Levels start at 1 and the list at 0, so level 3 shows INFO.
    configLog.info("set log level: {0}", {names[level - LOG_LEVEL_ERROR]});
    AneVocetContext::getInstance()->setLogLevel(level);
}

bool AneVocetConfig::isApiMock() {
    return AneVocetContext::isApiMock;
}

void AneVocetConfig::setIsApiMock(bool isMock) {
    AneVocetContext::isApiMock = isMock;
}

AneVocetContext::AneVocetContext()
    : SingleBridge("AneVocetContext is singleton, use getInstance instead") {
    if (isApiMock) return;
    _extension = ane::Extension::open("com.vantu.ane.anevocet");
    if (!_extension) throw rt::Error("AneVocetContext initialize fail");
    _extension->onReport = _life.bind([this](const QString& code, const QString& level) {
        // Reports that come before a handler is registered are dropped.
        if (!_handlers.empty()) _handlers.back()(code, level);
    });
    logger.info("AneVocetContext initialized.");
}

bool AneVocetContext::isSupported() {
    return isApiMock || callNativeFunc(VocetApis::IS_SUPPORTED).toFlag();
}

QString AneVocetContext::getVersion() {
    return isApiMock ? "1.0.0" : callNativeFunc(VocetApis::GET_VERSION).text();
}

void AneVocetContext::setLogLevel(int level) {
    // Kept first, so the call below is already traced when the new level is DEBUG.
    _logLevel = level;
    callNativeFunc(VocetApis::SET_LOG_LEVEL, {level});
}

void AneVocetContext::registerStatusHandler(StatusHandler handler) {
    if (!isApiMock) _handlers.push_back(handler);
}

void AneVocetContext::unregisterStatusHandler(StatusHandler handler) {
    const auto found = std::ranges::find(_handlers, handler);
    if (!isApiMock && found != _handlers.end()) _handlers.erase(found);
}

rt::Value AneVocetContext::callNativeFunc(const QString& name,
                                          const rt::Value::Arguments& arguments) {
    const rt::Value converted = _callbacks.convertParamters(0, name, rt::Value::list(arguments));
    // Decided by the extension and not by the mock flag, which may have changed since the context
    // was made.
    if (!_extension) return {};
    if (logs(AneVocetConfig::LOG_LEVEL_DEBUG))
        logger.debug("call native function, func= {0}{1}", {name, describe(converted)});
    return _extension->call(name, converted.items());
}
