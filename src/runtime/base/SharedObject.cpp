/*
 * Provides the default for objects without numeric properties: an empty property, which tests
 * false.
 */
#include "runtime/base/SharedObject.h"

#include <QString>

namespace rt {

NumberProperty SharedObject::numberProperty(const QString&) {
    return {};
}

}  // namespace rt
