#pragma once

#include "runtime/base/ClassName.h"
#include "runtime/base/Value.h"

#include <QString>

#include <typeinfo>

namespace objutil {

struct TypeUtility {
    /// A plain record.
    static bool isJsonObjectType(const rt::Value& value) { return value.isObject(); }
    /// A text, a flag or a number.
    static bool isBaiscType(const rt::Value& value) {
        return value.isText() || value.isNumber() || value.kind() == rt::Value::Kind::Flag;
    }
    /// It takes members of any name.
    static bool isDynamicType(const rt::Value& value) { return value.isObject(); }

    /// Without its namespaces.
    template <class T>
    static QString getSimpleClassName(const T& object) {
        return rt::classNameOf(typeid(object)).section("::", -1);
    }
};

}  // namespace objutil
