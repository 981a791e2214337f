#pragma once

#include <QString>

#include <initializer_list>
#include <optional>
#include <utility>

namespace rt {

/// The value of an arithmetic expression over the given variables, as "(W-w)/2"; nothing when it is
/// malformed. Only arithmetic: an expression can call and change nothing.
std::optional<double> evaluate(
    const QString& expression,
    std::initializer_list<std::pair<const char*, double>> variables = {});

}  // namespace rt
