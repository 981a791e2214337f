#pragma once

#include <QString>
#include <QStringList>

/// One numbered change of the database's tables.
class Migration {
public:
    explicit Migration(int version) : _version(version) {}

    /// Throws rt::Error for an empty statement.
    void appendSqlStatement(QString statement);
    int versionIndex() const { return _version; }
    const QStringList& sqlStatements() const { return _statements; }

private:
    int _version;
    QStringList _statements;
};
