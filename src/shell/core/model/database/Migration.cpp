#include "shell/core/model/database/Migration.h"

#include "runtime/base/Error.h"

void Migration::appendSqlStatement(QString statement) {
    if (statement.isEmpty()) throw rt::Error("illegal sql statement: " + statement);
    if (!statement.endsWith(';')) statement += ';';
    _statements += statement;
}
