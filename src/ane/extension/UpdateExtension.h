#pragma once

#include "ane/extension/Extension.h"
#include "runtime/net/FileLoader.h"

namespace ane {

/// Asks a server for a newer app and downloads it. A package counts only when it is signed with the
/// maker's key, and even then nothing is installed.
class UpdateExtension : public Extension {
public:
    UpdateExtension();

    /// Without an address there is never an update.
    static inline QString serverUrl;
    /// The maker's Ed25519 key.
    static inline QByteArray publicKey;

private:
    void check();
    void take(const QByteArray& answer);
    void download();
    void tellProgress(qint64 loaded, qint64 total);
    bool isGenuine(const QByteArray& package) const;

    rt::Value _offer;
    bool _isChecking = false;
    int _percent = 0;
    bool _isDownloading = false;
    bool _isDownloaded = false;
    rt::FileLoader _question;
    rt::FileLoader _package;
};

}  // namespace ane
