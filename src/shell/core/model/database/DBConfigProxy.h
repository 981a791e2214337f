#pragma once

#include "runtime/facade/Facade.h"

#include <QString>

/// Where the database lies and where it comes from: the "db" section of the environment.
class DBConfigProxy : public rt::Proxy {
public:
    static inline const QString NAME = "DBConfigProxy";

    explicit DBConfigProxy(const rt::Value& config) : Proxy(NAME, config) {}

    /// The path of the database file. Its folder exists. Throws rt::Error when the section does not
    /// name the file.
    const QString& dbFile();
    QString dbFileName() const { return data["dbFileName"].text(); }
    /// The shipped database that a new installation begins with, below the app's own files.
    const QString& firstTimeDbPath();
    int dbLoggingLevel() const { return data["dbLoggingLevel"].toInt(); }
    bool useSDCardForStorage() const { return false; }

private:
    QString _dbFile;
    QString _firstTimeDbPath;
};
