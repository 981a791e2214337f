#pragma once

#include "runtime/facade/Facade.h"

/// Keeps what screens want to find again when they come back, until the app ends.
class BackupDataProxy : public rt::Proxy {
public:
    static inline const QString NAME = "backup_data_proxy";

    BackupDataProxy() : Proxy(NAME) {}
    void onRegister() override { data = rt::Value::object(); }

    void saveBackupData(const QString& key, const rt::Value& object) { data.set(key, object); }
    /// Undefined when there is none.
    rt::Value getBackupData(const QString& key) const { return data[key]; }
    void removeBackupData(const QString& key) { data.remove(key); }
};
