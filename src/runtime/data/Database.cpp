#include "runtime/data/Database.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <QFile>
#include <QSqlDatabase>
#include <QSqlError>
#include <QSqlQuery>
#include <QSqlRecord>

namespace rt {

namespace {

constexpr auto ownerOnly = QFile::ReadOwner | QFile::WriteOwner;

QString nextConnectionName() {
    static int count = 0;
    return "database " + QString::number(++count);
}

/// By the engine's numbers for its errors, of which the lowest byte tells the kind.
bool isForLackOfSpace(const Error& error) {
    constexpr int writeFailed = 10, full = 13;
    const int kind = error.id() & 0xff;
    return kind == writeFailed || kind == full;
}

Error errorOf(const QSqlError& error) {
    return Error(error.databaseText().isEmpty() ? error.driverText() : error.databaseText(),
                 error.nativeErrorCode().toInt());
}

std::vector<QVariantMap> readRows(QSqlQuery& query) {
    std::vector<QVariantMap> rows;
    const QSqlRecord columns = query.record();
    while (query.next()) {
        QVariantMap& row = rows.emplace_back();
        for (int i = 0; i < columns.count(); ++i)
            row[columns.fieldName(i)] = query.value(i);
    }
    return rows;
}

}  // namespace

Database::Database(const QString& path, int loggingLevel)
    : _path(path), _connection(nextConnectionName()), _loggingLevel(loggingLevel) {
    try {
        open();
        try {
            check();
        } catch (const Error& error) {
            if (!isForLackOfSpace(error)) throw;
            reopenAlone();
            check();
        }
        QFile::setPermissions(path, ownerOnly);
        // With these two a killed process or an empty battery costs at most the last changes, and a
        // save need not wait for the disk.
        execute("PRAGMA journal_mode = WAL");
        execute("PRAGMA synchronous = NORMAL");
        // Tells now, not at the first save, that another program holds the file.
        execute("BEGIN IMMEDIATE");
        execute("COMMIT");
    } catch (const Error& error) {
        dispose();
        throw Error("cannot open the database " + path + ": " + error.message(), error.id());
    }
}

Database::~Database() {
    dispose();
}

void Database::open() {
    // SQLite gives its companion files the permissions of the database.
    QFile file(_path);
    if (!file.exists()) file.open(QFile::WriteOnly | QFile::NewOnly, ownerOnly);
    file.close();

    QSqlDatabase connection = QSqlDatabase::addDatabase("QSQLITE", _connection);
    connection.setDatabaseName(_path);
    connection.setConnectOptions("QSQLITE_BUSY_TIMEOUT=200");
    if (!connection.open()) throw errorOf(connection.lastError());
}

/// Without the file through which programs share the database, for which a full disk has no room.
/// What is stored can still be read, and changed once there is space again.
void Database::reopenAlone() {
    QSqlDatabase connection = QSqlDatabase::database(_connection, false);
    connection.close();
    if (!connection.open()) throw errorOf(connection.lastError());
    execute("PRAGMA locking_mode = EXCLUSIVE");
}

void Database::check() {
    execute("PRAGMA page_size = 1024");
    const QString result = execute("PRAGMA quick_check(1)").front().first().toString();
    if (result != "ok") throw Error(result);
}

void Database::dispose() {
    if (_connection.isEmpty()) return;
    QSqlDatabase::removeDatabase(_connection);
    _connection.clear();
}

std::vector<QVariantMap> Database::execute(const QString& sql, const QVariantList& values) {
    static const Logger log("Database");
    if (_connection.isEmpty()) throw Error("the database is closed");
    if (_loggingLevel >= 2) log.debug("{0}", {sql});
    const qint64 start = clock().runTime();

    QSqlQuery query(QSqlDatabase::database(_connection, false));
    query.setForwardOnly(true);
    if (!query.prepare(sql)) throw errorOf(query.lastError());
    for (const QVariant& value : values)
        query.addBindValue(value);
    if (!query.exec()) throw errorOf(query.lastError());
    std::vector<QVariantMap> rows = readRows(query);
    if (query.lastError().isValid()) throw errorOf(query.lastError());

    _lastInsertId = query.lastInsertId();
    _affectedRows = query.numRowsAffected();
    if (_loggingLevel >= 1) log.debug("SQL Execute Time: {0} ms", {clock().runTime() - start});
    return rows;
}

void Database::transaction(const std::function<void()>& work) {
    const QString savepoint = "level" + QString::number(_depth);
    execute("SAVEPOINT " + savepoint);
    ++_depth;
    try {
        work();
        execute("RELEASE " + savepoint);
        --_depth;
    } catch (...) {
        --_depth;
        try {
            execute("ROLLBACK TO " + savepoint);
            execute("RELEASE " + savepoint);
        } catch (const Error&) {
            // The engine has already undone everything, as it does when the disk is full.
        }
        throw;
    }
}

QStringList Database::columns(const QString& table) {
    QStringList names;
    for (const QVariantMap& row : execute("SELECT name FROM pragma_table_info(?)", {table}))
        names += row["name"].toString();
    return names;
}

}  // namespace rt
