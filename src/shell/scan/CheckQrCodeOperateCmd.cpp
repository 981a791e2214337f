/*
 * Turns a scanned text into an action: it asks the server, then opens the library dialog or tells
 * why nothing opens. The spinner starts in execute(), and both the answer and the failure finish
 * the command.
 */
#include "shell/scan/CheckQrCodeOperateCmd.h"

#include "runtime/base/Clock.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/library/JumpToLibraryMdt.h"
#include "shell/lists/Panels.h"

namespace {

/// The scan screen closes meanwhile; ms.
constexpr qint64 delay = 100;

}  // namespace

void CheckQrCodeOperateCmd::execute(const rt::Notification& notification) {
    Panels::showWaiting();
    // The closure copies the notification, since the reference need not outlive this call.
    rt::clock().after(delay, _life,
                      [=, this] { ask(notification.body.toText(), notification.type); });
}

void CheckQrCodeOperateCmd::ask(const QString& code, const QString& type) {
    const auto answered = [this](const rt::Value& answer) {
        actOn(answer);
        commandComplete();
    };
    const auto failed = [this](const KidoraErrorEvent::Ptr& failure) {
        Panels::closeWaiting();
        Panels::tellFailure(failure, MSG_PARSE_QRCODE_ERROR);
        commandComplete();
    };
    facade().proxy<ServiceProxy>()->parseQrcode(code, type, _life.bind(answered),
                                                _life.bind(failed));
}

void CheckQrCodeOperateCmd::actOn(const rt::Value& answer) {
    const bool isOfBooks = answer["type"].text() == TYPE_LIBRARY_BOOK;
    const rt::Value ids = answer[KEY_BOOK_IDS];
    // Books without a filled list of ids open no dialog: "library_book" with an empty list gives
    // MSG_NO_BOOKS, another type MSG_PARSE_QRCODE_INVALID.
    if (isOfBooks && ids.isList() && ids.size() > 0) {
        // The dialog ends the spinner.
        return sendNotification(
            NotificationName::POPUP,
            MdtSwitchContext::buildInstance(MdtClass::of<JumpToLibraryMdt>(), true, ids));
    }
    Panels::closeWaiting();
    Panels::tell(isOfBooks ? MSG_NO_BOOKS : MSG_PARSE_QRCODE_INVALID);
}
