#pragma once

#include "runtime/base/SharedObject.h"

#include <QString>
#include <QStringList>
#include <QVariantList>
#include <QVariantMap>

#include <functional>
#include <vector>

namespace rt {

/// One SQLite file. Every value reaches it bound, never as part of the statement.
class Database : public SharedObject {
public:
    /// Opens the file, or makes it. Throws Error when it is locked, damaged or no database; the
    /// file stays as it is. From level 1 on the log tells how long each statement took, from level
    /// 2 on also the statement, without its values.
    explicit Database(const QString& path, int loggingLevel = 0);
    ~Database() override;

    /// Throws Error with the engine's reason. Columns come under their names.
    std::vector<QVariantMap> execute(const QString& sql, const QVariantList& values = {});
    QVariant lastInsertId() const { return _lastInsertId; }
    int affectedRows() const { return _affectedRows; }

    /// All or nothing: when the function throws, what it did is undone and the error goes on. May
    /// be used inside another transaction.
    void transaction(const std::function<void()>& work);

    bool hasTable(const QString& table) { return !columns(table).isEmpty(); }
    /// Empty when there is no such table.
    QStringList columns(const QString& table);

    const QString& path() const { return _path; }
    void dispose() override;

private:
    void open();
    void reopenAlone();
    void check();

    QString _path;
    QString _connection;
    int _loggingLevel;
    QVariant _lastInsertId;
    int _affectedRows = 0;
    int _depth = 0;
};

}  // namespace rt
