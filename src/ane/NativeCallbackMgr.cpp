/*
 * Keeps script functions under text keys so that a native extension can refer to them.
 * convertParamters() prepares outgoing values and registers each function it meets; the key then
 * goes out in its place. applyFunction() looks a key up and runs the function, which stays
 * registered until it is released. All of them work on the one hash _functions.
 */
#include "ane/NativeCallbackMgr.h"

#include "ane/AneVocetContext.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <QRandomGenerator>

namespace {

const rt::Logger logger("NativeCallbackMgr");

void trace(const char* step, const QString& key) {
    if (AneVocetContext::logs(AneVocetConfig::LOG_LEVEL_DEBUG)) logger.debug("{0}{1}", {step, key});
}

}  // namespace

QString NativeCallbackMgr::registerFunction(const QString& functionName,
                                            const rt::Value& function) {
    const double random = QRandomGenerator::global()->generateDouble();
    // A random number from 0 up to 1 tells apart keys of the same name: for "f" and 0.5 the key is
    // f_callback{0.50000000000000000}.
    const QString key = functionName + "_callback{" + QString::number(random, 'f', 17) + "}";
    trace("register cb:", key);
    _functions[key] = function;
    return key;
}

rt::Value NativeCallbackMgr::applyFunction(const QString& key,
                                           const rt::Value::Arguments& arguments) {
    trace("apply cb:", key);
    // A copy: the function may release itself.
    const rt::Value function = _functions.value(key);
    if (function.isUndefined()) logger.error("callback not found: {0}", {key});
    return function.call(arguments);
}

bool NativeCallbackMgr::releaseFunction(const QString& key) {
    trace("release cb:", key);
    // False when nothing was stored under the key, so a second release answers false.
    return !_functions.take(key).isUndefined();
}

void NativeCallbackMgr::releaseAllFunctions() {
    // keys() gives a separate list, so entries can leave the hash during the loop.
    for (const QString& key : _functions.keys())
        releaseFunction(key);
}

rt::Value NativeCallbackMgr::convertParamters(int depth, const QString& functionName,
                                              rt::Value value) {
    if (value.isFunction()) return registerFunction(functionName, value);
    if (value.isList()) {
        // Works on a copy of the items, so the caller's list keeps its own first item.
        std::vector<rt::Value> items = value.items();
        if (!items.empty()) items[0] = convertParamters(depth + 1, functionName, items[0]);
        return rt::Value::list(std::move(items));
    }
    if (!value.isObject()) return value;

    for (const QString& name : value.names()) {
        if (value[name].kind() == rt::Value::Kind::Shared)
            throw rt::Error("Error: convert paramters for native");
        // A nested record comes back as text, so it is encoded twice: in {a: {b: 1}} the outer
        // JSON holds a as a string that itself contains JSON.
        value.set(name, convertParamters(depth + 1, functionName, value[name]));
    }
    return QString::fromUtf8(value.toJson());
}
