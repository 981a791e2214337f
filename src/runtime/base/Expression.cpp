#include "runtime/base/Expression.h"

#include <muParser.h>

#include <cmath>
#include <vector>

namespace rt {

std::optional<double> evaluate(const QString& expression,
                               std::initializer_list<std::pair<const char*, double>> variables) {
    try {
        mu::Parser parser;
        parser.ClearFun();
        for (const auto& [name, value] : variables) parser.DefineConst(name, value);
        parser.SetExpr(expression.toStdString());
        const double result = parser.Eval();
        return std::isfinite(result) ? std::optional(result) : std::nullopt;
    } catch (const mu::Parser::exception_type&) {
        return std::nullopt;
    }
}

}  // namespace rt
