/*
 * Stores and finds the rows of courses, packages, files and the keychain. onRegister opens the
 * tables, which the row methods need, and then brings the keychain up to the running version.
 * Secrets are ordinary keychain rows whose value is sealed on the way in and opened on the way
 * out. Records can also be collected in a batch, which stays in memory until doBatchSave writes
 * it.
 */
#include "shell/core/model/database/DBProxy.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/core/model/database/DBConfigProxy.h"
#include "shell/core/model/database/DBTables.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <algorithm>

// The database and its rows. What concerns the current user is in DBProxyUsers.cpp.

using rt::Query;

DBProxy::DBProxy(const rt::XmlElement::Ptr& migrations) : Proxy(NAME, migrations) {}

DBProxy::~DBProxy() = default;

void DBProxy::onRegister() {
    const auto config = facade().proxy<DBConfigProxy>();
    if (!config) throw rt::Error("nothing tells where the database lies");
    _tables = std::make_unique<DBTables>(*config, data.as<rt::XmlElement>());
    // Comes after the tables are made, because it reads and writes the keychain.
    recordVersion();
}

void DBProxy::onRemove() {
    resetSavingList();
}

void DBProxy::recordVersion() {
    if (getKeychainValue(KEY_COURSE_ASSETS_VERSION) == ServiceProxy::VERSION_CODE) return;
    // The version is written last: if the app ends midway, the next start goes through the rows
    // again and passes over those already sealed.
    sealOldTokens();
    saveAndUpdateKeychainVo(KEY_COURSE_ASSETS_VERSION, ServiceProxy::VERSION_CODE);
}

/// Earlier versions kept login tokens as they were, under the account's number.
void DBProxy::sealOldTokens() {
    for (const KeychainVo::Ptr& vo : _tables->keychain.findAll()) {
        bool isAccount = false;
        // Only a key that is a whole number counts as an account: "1024" does,
        // "COURSE_ASSETS_VERSION" does not.
        vo->key.toLongLong(&isAccount);
        const bool isOpen = !vo->value.isEmpty() && !rt::SecretBox::isSealed(vo->value);
        if (isAccount && isOpen) saveAndUpdateSecret(vo->key, vo->value);
    }
}

KeychainVo::Ptr DBProxy::getKeychain(const QString& key) {
    return _tables->keychain.find(Query().equal("key", key));
}

bool DBProxy::saveAndUpdateKeychainVo(const QString& key, const QString& value) {
    // Starts from the stored row, so that a known key is changed in place and does not get a
    // second row.
    KeychainVo::Ptr vo = getKeychain(key);
    if (!vo) vo = std::make_shared<KeychainVo>();
    vo->key = key;
    vo->value = value;
    return _tables->keychain.save(*vo);
}

QString DBProxy::getKeychainValue(const QString& key) {
    const KeychainVo::Ptr vo = getKeychain(key);
    return vo ? vo->value : QString();
}

bool DBProxy::saveAndUpdateSecret(const QString& key, const QString& value) {
    return saveAndUpdateKeychainVo(key, _tables->secrets.seal(value));
}

QString DBProxy::getSecret(const QString& key) {
    return _tables->secrets.open(getKeychainValue(key));
}

std::vector<CourseVo::Ptr> DBProxy::getCourseList() {
    return _tables->courses.findAll();
}

bool DBProxy::saveAndUpdateCourseVo(const CourseVo::Ptr& course) {
    return _tables->courses.save(*course);
}

std::vector<DLC::Ptr> DBProxy::getDlcList() {
    return _tables->packages.findAll();
}

std::vector<DLC::Ptr> DBProxy::getDlcListByCourseId(int courseId) {
    return _tables->packages.findAll(Query().equal("courseId", courseId));
}

bool DBProxy::saveAndUpdateDlcVo(const DLC::Ptr& dlc) {
    return _tables->packages.save(*dlc);
}

std::vector<LocalStoreVo::Ptr> DBProxy::getLocalStoreByType(const QString& type) {
    return _tables->files.findAll(Query().equal("type", type));
}

bool DBProxy::saveAndUpdateLocalStore(const LocalStoreVo::Ptr& vo) {
    static const rt::Logger logger(NAME);
    if (vo) return _tables->files.save(*vo);
    logger.error("localStore vo is null");
    return false;
}

bool DBProxy::saveAndUpdateVoList(const Records& records) {
    bool areSaved = true;
    // &= has no short circuit, so a record that fails does not keep the later ones from being
    // saved.
    for (const auto& record : records)
        areSaved &= _tables->save(*record);
    return areSaved;
}

void DBProxy::addToBatchSave(const Records& records) {
    for (const auto& record : records) {
        // Compares pointers, not contents: the same object waits once, but two objects for one row
        // both wait. Changes made to a waiting object are saved with it.
        const bool isWaiting = std::ranges::find(_batch, record) != _batch.end();
        if (!isWaiting) _batch.push_back(record);
    }
}

bool DBProxy::doBatchSave() {
    // The batch is emptied before the saving starts, so records that fail are not kept for another
    // try.
    return saveAndUpdateVoList(std::exchange(_batch, {}));
}

void DBProxy::resetSavingList() {
    _batch.clear();
}
