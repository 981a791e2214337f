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

void copyFirstTimeDatabase(DBConfigProxy& config) {
    const QString source =
        LocalStorageUtil::getFileByPath(config.firstTimeDbPath(), StorageDirectory::APPLICATION)
            .filePath();
    logger.info("first time db file url: {0} native path {1} exists? {2}",
                {QUrl::fromLocalFile(source).toString(), source, QFile::exists(source)});
    QFile file(source);
    if (!file.open(QFile::ReadOnly))
        throw rt::Error("cannot read " + source + ": " + file.errorString());
    // At once or not at all: half a database would never be replaced.
    if (!rt::writeFile(config.dbFile(), file.readAll()))
        throw rt::Error("cannot write " + config.dbFile());
}

std::shared_ptr<rt::Database> openDatabase(DBConfigProxy& config,
                                           const rt::XmlElement::Ptr& migrations) {
    if (!QFile::exists(config.dbFile())) copyFirstTimeDatabase(config);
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
