/*
 * Points the shared app and storage directories at the shipped files and a fresh temporary folder
 * while a test runs, and supplies the migrations and database settings from which a test can build
 * its own database proxies.
 */
#pragma once

#include "runtime/base/Directories.h"
#include "runtime/base/Xml.h"
#include "shell/core/model/database/DBConfigProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "testing/Testing.h"

#include <QFile>
#include <QTemporaryDir>

/// A tablet with the app's shipped files and an empty storage.
class StorageTest : public testing::Test {
protected:
    StorageTest() { rt::setDirectories(APP_FILES, folder.path()); }
    ~StorageTest() override { rt::setDirectories({}, {}); }

    static rt::XmlElement::Ptr shippedMigrations() {
        QFile file(APP_FILES "/configs/migrations/migrations.xml");
        file.open(QFile::ReadOnly);
        return rt::XmlElement::parse(file.readAll());
    }
    static std::shared_ptr<DBConfigProxy> config() {
        return std::make_shared<DBConfigProxy>(
            rt::Value::object({{"dbFileName", "dorvi.db"},
                               {"firstTimeDb", "configs/migrations/firstTimeDbWithGoodData.db"}}));
    }

    rt::ManualClock clock;
    QTemporaryDir folder;
    // Declared after folder because its initialiser asks folder for the path; members are set up
    // in order of declaration.
    const QString dbFile = folder.filePath("storage/dorvi.db");
};
