/*
 * Asks the server whether there is a newer app, fetches the offered package and stores it in the
 * cache once its size and signature hold. The latest offer links the steps: take() keeps it,
 * download() reads its address, and isGenuine() its size and signature. Flags keep each of the two
 * loaders to one job at a time, and results reach the app as events.
 */
#include "ane/extension/UpdateExtension.h"

#include "clientlib/mobile/MobileNativeInfo.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Json.h"

#include <QUrl>
#include <sodium.h>

namespace ane {

namespace {

const QString statusEvent = "UPDATE_STATUS_EVENT";
const QString hasUpdate = "UPDATE_STATUS_HAS_UPDATE";
const QString noUpdate = "UPDATE_STATUS_NO_UPDATE";
const QString timeout = "UPDATE_STATUS_TIMEOUT";

QString packageFile() {
    return rt::directoryPath(rt::Directory::Cache) + "/update.apk";
}

}  // namespace

UpdateExtension::UpdateExtension() {
    provide("update", [this] { check(); });
    provide("is_downloaded", [this] { return _isDownloaded; });
    provide("start_download", [this] { download(); });

    _question.onComplete = [this](const QByteArray& answer) { take(answer); };
    // Only a timeout is told apart; every other failure reads as no update.
    _question.onFail = [this](const rt::HttpFailure& failure) {
        const bool isLate = failure.kind == rt::HttpFailure::Kind::Timeout;
        _isChecking = false;
        report(statusEvent, isLate ? timeout : noUpdate);
    };
    _package.onProgress = [this](qint64 loaded, qint64 total) { tellProgress(loaded, total); };
    _package.onComplete = [this](const QByteArray& package) {
        _isDownloading = false;
        // The file is written only after the check. The end event is the same for success and
        // failure, so the app has to ask "is_downloaded" for the result.
        _isDownloaded = isGenuine(package) && rt::writeFile(packageFile(), package);
        report("DOWNLOAD_END_EVENT", "");
    };
    _package.onFail = [this](const rt::HttpFailure&) {
        _isDownloading = false;
        report("DOWNLOAD_END_EVENT", "");
    };
}

void UpdateExtension::check() {
    // One answer serves everyone who waits for it.
    if (_isChecking) return;
    if (serverUrl.isEmpty()) return report(statusEvent, noUpdate);
    _isChecking = true;
    const QString version = MobileNativeInfo::appInfo().versionCode();
    _question.load(serverUrl + "?version=" + QUrl::toPercentEncoding(version), false);
}

void UpdateExtension::take(const QByteArray& answer) {
    _isChecking = false;
    const rt::Value offer = rt::jsonOrNull(answer);
    // An unreadable answer leaves the former offer and its download as they were.
    if (offer.isNone()) return report(statusEvent, noUpdate);
    const bool isNews = offer["status"].text() == hasUpdate;
    // The signature identifies the package. Once it changes, the stored file belongs to an older
    // offer and no longer counts.
    const bool isOther = offer["signature"].text() != _offer["signature"].text();
    if (isOther) _isDownloaded = false;
    _offer = offer;
    report(statusEvent, isNews ? hasUpdate : noUpdate);
}

void UpdateExtension::download() {
    if (_isDownloading) return;
    _isDownloading = true;
    // Equals no real percentage, so that 0 is reported as well.
    _percent = -1;
    _package.load(_offer["url"].text(), false);
}

void UpdateExtension::tellProgress(qint64 loaded, qint64 total) {
    // 5,000 of 20,000 bytes give 25. The fraction is cut off, so 100 appears only with the last
    // byte, and an unknown total stays at 0.
    const int percent = total > 0 ? int(loaded * 100 / total) : 0;
    if (percent != _percent) report("DOWNLOAD_UDPATE_EVENT", QString::number(percent));
    _percent = percent;
}

// Checks against the offer held when the package arrives, so one whose offer was replaced during
// the download fails.
bool UpdateExtension::isGenuine(const QByteArray& package) const {
    const QByteArray signature = QByteArray::fromBase64(_offer["signature"].text().toLatin1());
    const bool isWhole = package.size() == _offer["size"].toInt64();
    const bool isSigned = signature.size() == int(crypto_sign_BYTES);
    const bool hasKey = publicKey.size() == int(crypto_sign_PUBLICKEYBYTES);
    // The lengths must be settled first, since the verification gets bare pointers and reads fixed
    // sizes from them. sodium_init() answers 1 when it has run before, so only a negative result
    // is a failure.
    if (!isWhole || !isSigned || !hasKey || sodium_init() < 0) return false;
    const auto bytes = [](const QByteArray& data) {
        return reinterpret_cast<const unsigned char*>(data.constData());
    };
    return crypto_sign_verify_detached(bytes(signature), bytes(package), quint64(package.size()),
                                       bytes(publicKey)) == 0;
}

}  // namespace ane
