#pragma once

#include "runtime/base/Value.h"

namespace rt {

/// For those who need not know why a text is no JSON; `Value::fromJson` tells that.
Value jsonOrNull(const QByteArray& json);

}  // namespace rt
