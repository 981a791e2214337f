/*
 * Asks up to two questions before a download, first about low space and then about the network.
 * run() goes straight to the network question when there is enough space; otherwise askForSpace()
 * leads there only if the pupil goes on. The answers end in _toContinue or _toCancel, either of
 * which may be empty.
 */
#include "shell/core/model/packages/DownloadCheck.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/storage/LocalStorageUtil.h"
#include "shell/constant/Messages.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/Alert.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

DownloadCheck::DownloadCheck(const LocalStorageProxy& storage, Call toContinue, Call toCancel,
                             QString wifiWarnMsg)
    : _storage(storage),
      _toContinue(std::move(toContinue)),
      _toCancel(std::move(toCancel)),
      _wifiWarnMsg(std::move(wifiWarnMsg)) {
    if (_wifiWarnMsg.isEmpty()) _wifiWarnMsg = Messages::MSG_DOWNLOAD_NO_WIFI;
}

void DownloadCheck::run() const {
    const qint64 space =
        LocalStorageUtil::getSpaceAvailable("", StorageDirectory::APPLICATION_STORAGE);
    // Exactly MIN_SPACE left already counts as too little.
    if (space <= LocalStorageProxy::MIN_SPACE)
        askForSpace();
    else
        askForNetwork();
}

void DownloadCheck::askForSpace() const {
    // The answer may come after this object is gone, so the lambda holds a copy of the whole
    // check. The copy still refers to the same storage, which has to outlive the question.
    const auto goOn = [check = *this](const rt::Value& = {}) { check.askForNetwork(); };
    const auto cancel = [call = _toCancel](const rt::Value& = {}) {
        if (call) call();
    };
    const QString& text = LocalStorageProxy::MSG_NO_ENOGH_SPACE;
    const Alert alert{
        .title = "警告", .content = text, .buttons = {{"继续", goOn}, {"取消", cancel}}};
    if (EnvUtil::isDevice())
        _storage.sendNotification(NotificationName::SHOW_ALERT, alert.body());
    else
        _storage.sendNotification(
            NotificationName::SHOW_MSG_PANEL,
            std::make_shared<MessageVo>(MessageVo::MSG_TYPE_YES_NO, text, "", false, goOn, cancel));
}

void DownloadCheck::askForNetwork() const {
    // This holds copies of the callbacks instead of this, for the same reason.
    const auto answered = [toContinue = _toContinue, toCancel = _toCancel](bool mayLoad) {
        const Call& call = mayLoad ? toContinue : toCancel;
        if (call) call();
    };
    if (const auto service = _storage.facade().proxy<ServiceProxy>())
        service->checkUseWifiConnected(answered, _wifiWarnMsg);
}
