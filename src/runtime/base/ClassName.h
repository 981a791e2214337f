#pragma once

#include <QString>

#include <typeinfo>

namespace rt {

/// As it is written in the code, with its namespaces; for logs.
QString classNameOf(const std::type_info& type);

}  // namespace rt
