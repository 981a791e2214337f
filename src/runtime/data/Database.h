#pragma once

#include "runtime/base/SharedObject.h"

#include <QString>
#include <QVariant>
#include <QVariantList>
#include <QVariantMap>

#include <functional>
#include <vector>

namespace rt {

/// One SQLite file. Every value reaches it bound, never as part of the statement.
class Database : public SharedObject {
public:
    /// Opens the file, or makes it. Throws Error when it is locked, damaged or no database; the file
    /// stays as it is.
    explicit Database(const QString& path);
    ~Database() override;

    /// Throws Error with the engine's reason. Columns come under their names.
    std::vector<QVariantMap> execute(const QString& sql, const QVariantList& values = {});
    QVariant lastInsertId() const { return _lastInsertId; }
    int affectedRows() const { return _affectedRows; }

    /// All or nothing: when the function throws, what it did is undone and the error goes on.
    void transaction(const std::function<void()>& work);

    bool hasTable(const QString& table);
    QStringList columns(const QString& table);

    const QString& path() const { return _path; }
    void dispose() override;

private:
    QString _path;
    QString _connection;
    QVariant _lastInsertId;
    int _affectedRows = 0;
    int _depth = 0;
};

}  // namespace rt
