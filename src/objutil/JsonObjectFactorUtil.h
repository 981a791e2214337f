#pragma once

#include "runtime/base/Value.h"

#include <QString>

namespace objutil {

/// Turns a configuration into objects, in place and from the inside out. A record with "clsType"
/// (a ClassDescriptor, or a function that answers one) describes an object by "ctorParams",
/// "props", "clsProps" and "callback". Texts that begin with a marker become what it says.
struct JsonObjectFactorUtil {
    static inline const QString CLS_TYPE = "clsType";

    // The whole text.
    static inline const QString CHARS_NULL_FLAG = "(null)";
    static inline const QString CHARS_UNDEFINED_FLAG = "(undefined)";
    static inline const QString CHARS_STAGE_FLAG = "(stage)";
    // Its beginning.
    static inline const QString CHARS_CLASS_FLAG = "(class)";
    static inline const QString CHARS_BOOLEAN_FLAG = "(boolean)";
    static inline const QString CHARS_NUMBER_FLAG = "(number)";
    static inline const QString CHARS_INT_FLAG = "(int)";
    static inline const QString CHARS_GLOBAL_FLAG = "(globalProp)";

    static rt::Value createFromAny(const rt::Value& config);
    /// The object that the record describes, or else the record.
    static rt::Value createFromObject(rt::Value config);
    static rt::Value createFromArray(rt::Value config);
    static rt::Value createFromString(const QString& config);

    static bool isJsonConfigFormat(const rt::Value& config);
    /// Throws Error for anything but a description.
    static rt::Value createFromJsonConfig(const rt::Value& config);
};

}  // namespace objutil
