#pragma once

#include <QHash>
#include <QString>

namespace praxo {

/// The English instructions for exercises that neither they nor the server have one for.
class StaticTemplate {
public:
    static const StaticTemplate& getInstance();
    /// Null for a code without one.
    QString getInstructionName(const QString& module) const { return _instructions.value(module); }

private:
    StaticTemplate();

    QHash<QString, QString> _instructions;
};

}  // namespace praxo
