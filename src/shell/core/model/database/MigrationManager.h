#pragma once

#include "runtime/data/Database.h"
#include "shell/core/model/database/Migration.h"

#include <memory>
#include <vector>

/// Brings a database up to date. It remembers in a table of the database what it has done.
class MigrationManager {
public:
    static inline const QString tableName = "migration";

    explicit MigrationManager(std::shared_ptr<rt::Database> connection)
        : sqlConnection(std::move(connection)) {}

    /// Applies the migrations that follow the last applied one. Throws rt::Error when one fails: it
    /// then has changed nothing, those before it stay, and none after it is tried.
    void migrate();

    std::shared_ptr<rt::Database> sqlConnection;
    /// In the order in which they are applied.
    std::vector<Migration> migrations;

private:
    int lastVersion();
    void apply(const Migration& migration);
};
