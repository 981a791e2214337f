#include "shell/core/model/database/DBTables.h"

#include "clientlib/storage/LocalStorageUtil.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/core/model/database/DBConfigProxy.h"
#include "shell/core/model/database/MigrationManager.h"

#include <QFile>
#include <QUrl>

namespace {

const rt::Logger logger("DBProxy");

/// What a full disk made of the first copy: nothing, or only its beginning.
bool isUnfinishedCopy(const QString& path, QFile& shipped) {
    QFile file(path);
    if (!file.exists()) return true;
    return file.size() < shipped.size() && file.open(QFile::ReadOnly) &&
           file.readAll() == shipped.peek(file.size());
}

void copyFirstTimeDatabaseIfNeeded(DBConfigProxy& config) {
    const QString source =
        LocalStorageUtil::getFileByPath(config.firstTimeDbPath(), StorageDirectory::APPLICATION)
            .filePath();
    QFile file(source);
    const bool isReadable = file.open(QFile::ReadOnly);
    if (!isUnfinishedCopy(config.dbFile(), file)) return;
    logger.info("first time db file url: {0} native path {1} exists? {2}",
                {QUrl::fromLocalFile(source).toString(), source, QFile::exists(source)});
    if (!isReadable) throw rt::Error("cannot read " + source + ": " + file.errorString());
    if (!rt::writeFile(config.dbFile(), file.readAll(), rt::Readers::Owner))
        throw rt::Error("cannot write " + config.dbFile());
}

std::shared_ptr<rt::Database> openDatabase(DBConfigProxy& config,
                                           const rt::XmlElement::Ptr& migrations) {
    copyFirstTimeDatabaseIfNeeded(config);
    const auto database = std::make_shared<rt::Database>(config.dbFile(), config.dbLoggingLevel());
    MigrationManager manager(database);
    for (const auto& element : migrations->childrenNamed("migration")) {
        Migration& migration = manager.migrations.emplace_back(element->integer("id"));
        for (const auto& sql : element->childrenNamed("sql"))
            migration.appendSqlStatement(sql->attribute("content"));
    }
    manager.migrate();
    return database;
}

template <class Record>
bool isSaved(rt::RecordMapper<Record>& table, rt::SharedObject& object) {
    auto* record = dynamic_cast<Record*>(&object);
    return record && table.save(*record);
}

}  // namespace

DBTables::DBTables(DBConfigProxy& config, const rt::XmlElement::Ptr& migrations)
    : database(openDatabase(config, migrations)), secrets(config.dbFile() + ".key") {}

bool DBTables::save(rt::SharedObject& record) {
    return isSaved(users, record) || isSaved(keychain, record) || isSaved(appData, record) ||
           isSaved(courses, record) || isSaved(packages, record) || isSaved(files, record);
}
