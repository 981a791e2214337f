#pragma once

#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/core/model/service/ServiceLog.h"

class DBProxy;

inline const QString WEB_FAIL_MSG = "访问出错啦, 过两分钟再试下~";

/// Tells the pupil that a call failed. The panel's log names the call.
void showErrorPanel(rt::Facade& facade, const QString& message, const QString& apiName,
                    const MessageVo::Callback& onConfirm = {});

/// Reads the answers of the student API. Some of its errors concern the whole app and not one call
/// only: they take the pupil back to the lobby; a guest gets a new account instead.
class AnswerReader {
public:
    struct Outcome {
        rt::Value content;
        KidoraErrorEvent::Ptr failure;  // null after a success
    };
    explicit AnswerReader(rt::Facade& facade) : _facade(facade), _log(facade) {}

    Outcome read(const rt::Value& body, const ServiceCall& call);

private:
    KidoraErrorEvent::Ptr refused(const rt::Value& body, const ServiceCall& call);
    void handleError(const QString& errorCode, KidoraErrorEvent& failure, const ServiceCall& call);
    void endSession(const QString& errorCode, const ServiceCall& call);
    void forceBackToLobbyMsg(const QString& message, const ServiceCall& call);
    void renewGuest(DBProxy& db, const QString& api);

    rt::Facade& _facade;
    ServiceLog _log;
    qint64 _guestRenewedAt = -1;  // run time
};
