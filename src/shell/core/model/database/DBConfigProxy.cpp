/*
 * Works out the database paths from the configuration when they are first asked for, and keeps
 * them for later calls.
 */
#include "shell/core/model/database/DBConfigProxy.h"

#include "clientlib/storage/LocalStorageUtil.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <QDir>

const QString& DBConfigProxy::dbFile() {
    static const rt::Logger logger("DBConfigProxy");
    if (!_dbFile.isEmpty()) return _dbFile;
    if (dbFileName().isEmpty()) throw rt::Error("the environment names no database file");
    const QString folder = LocalStorageUtil::getFileByPath(data["relativeDBFileDir"].text(),
                                                           StorageDirectory::APPLICATION_STORAGE)
                               .filePath();
    // Creates missing parent folders as well; a database file cannot be created in a folder that
    // does not exist.
    QDir().mkpath(folder);
    _dbFile = QDir(folder).filePath(dbFileName());
    logger.info("use sd card for storage: {0}, dbFile: {1}", {useSDCardForStorage(), _dbFile});
    return _dbFile;
}

const QString& DBConfigProxy::firstTimeDbPath() {
    if (_firstTimeDbPath.isEmpty()) _firstTimeDbPath = data["firstTimeDb"].text();
    // The configured path wins; this one serves when the section names none.
    if (_firstTimeDbPath.isEmpty()) _firstTimeDbPath = "migrations/firstTimeDb.db";
    return _firstTimeDbPath;
}
