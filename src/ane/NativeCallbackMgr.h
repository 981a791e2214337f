#pragma once

#include "runtime/base/Value.h"

#include <QHash>

/// Functions cannot travel to the speech extension. They wait here under keys, which it sends back
/// with its answers, as often as it likes.
class NativeCallbackMgr {
public:
    /// Answers the new key.
    QString registerFunction(const QString& functionName, const rt::Value& function);
    rt::Value applyFunction(const QString& key, const rt::Value::Arguments& arguments);
    template <class... Arguments>
    rt::Value callFunction(const QString& key, const Arguments&... arguments) {
        return applyFunction(key, {rt::Value(arguments)...});
    }
    bool releaseFunction(const QString& key);
    void releaseAllFunctions();

    /// A function becomes its key, a record (changed in place) its JSON text; of a list only the
    /// first item is converted. Throws rt::Error for a record that JSON cannot hold.
    rt::Value convertParamters(int depth, const QString& functionName, rt::Value value);

private:
    QHash<QString, rt::Value> _functions;
};
