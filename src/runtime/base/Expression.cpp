/*
 * Evaluates arithmetic with muParser, where malformed input and results that are no single finite
 * number alike give nothing.
 */
#include "runtime/base/Expression.h"

#include <muParser.h>

#include <cmath>
#include <vector>

namespace rt {

std::optional<double> evaluate(const QString& expression,
                               std::initializer_list<std::pair<const char*, double>> variables) {
    try {
        mu::Parser parser;
        // Removes the built-in functions such as sin, so that only operators, numbers and the
        // given names are left.
        parser.ClearFun();
        for (const auto& [name, value] : variables)
            parser.DefineConst(name, value);
        parser.SetExpr(expression.toStdString());
        int results = 0;
        // The pointer leads into the parser, so the number is copied out before the parser goes.
        // Infinity, as from a division by zero, counts as no result.
        const double* result = parser.Eval(results);
        // "1,2" has two.
        const bool isNumber = results == 1 && std::isfinite(*result);
        return isNumber ? std::optional(*result) : std::nullopt;
    } catch (const mu::Parser::exception_type&) {
        return std::nullopt;
    }
}

}  // namespace rt
