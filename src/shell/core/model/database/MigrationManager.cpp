#include "shell/core/model/database/MigrationManager.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"

#include <algorithm>

void MigrationManager::migrate() {
    if (!sqlConnection) throw rt::Error("No SQLConnection provided");
    sqlConnection->execute("CREATE TABLE IF NOT EXISTS " + tableName +
                           " (version INTEGER(32) NOT NULL PRIMARY KEY,"
                           " applied_on TIMESTAMP NOT NULL)");
    auto due = migrations.cbegin();
    if (const int last = lastVersion(); last != -1) {
        due = std::ranges::find(migrations, last, &Migration::versionIndex);
        if (due != migrations.cend()) ++due;
    }
    std::for_each(due, migrations.cend(), [this](const Migration& next) { apply(next); });
}

/// -1 before the first. The dates don't tell: the tablet's clock may have been set back.
int MigrationManager::lastVersion() {
    return sqlConnection->execute("SELECT coalesce(max(version), -1) AS last FROM " + tableName)
        .front()["last"]
        .toInt();
}

void MigrationManager::apply(const Migration& migration) {
    sqlConnection->transaction([&] {
        for (const QString& statement : migration.sqlStatements())
            sqlConnection->execute(statement);
        sqlConnection->execute("INSERT INTO " + tableName + " (version, applied_on) VALUES (?, ?)",
                               {migration.versionIndex(), rt::clock().wallTime()});
    });
}
