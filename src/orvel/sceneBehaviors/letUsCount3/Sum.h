#pragma once

#include <QStringList>

namespace orvel::letUsCount3 {

/// What a stem such as "3 + 2, red, blue" asks.
struct Sum {
    static Sum of(const QString& stemText);

    /// Without them only the sign and the colours count.
    bool hasNumbers() const { return numbers.size() == 2; }
    int first() const { return numbers.value(0).toInt(); }
    int second() const { return numbers.value(1).toInt(); }
    int result() const { return isDifference ? first() - second() : first() + second(); }
    QString sign() const { return isDifference ? "-" : "+"; }

    bool isDifference = false;
    QStringList numbers;
    QStringList colorNames;
};

}  // namespace orvel::letUsCount3
