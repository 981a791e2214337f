#pragma once

#include "clientlib/subapp/PlatformFailure.h"
#include "runtime/base/Value.h"

#include <QString>

#include <functional>
#include <memory>

/// Why something failed, as every failure callback of the shell gets it. A receiver shows a message
/// of its own only when no panel was shown yet.
class KidoraErrorEvent : public PlatformFailure {
public:
    using Ptr = std::shared_ptr<KidoraErrorEvent>;

    explicit KidoraErrorEvent(const QString& reason, const QString& text = "")
        : PlatformFailure(reason, text) {}
    QString toString() const override;
    /// After a central server error a guest gets a new account in place of a panel. That is no
    /// answer to somebody who wants to sign in or to register.
    bool isKeptFromGuest() const;

    bool hasCloseWaiting = false;
    rt::Value source = nullptr;  // the call or file
};

using OnSuccess = std::function<void(const rt::Value&)>;
using OnFail = std::function<void(const KidoraErrorEvent::Ptr&)>;

/// The server's central error codes, and the reasons and log types of failures.
struct ErrorCode {
    static inline const QString SERVER_ERROR = "001";
    static inline const QString SESSION_TIME_OUT = "002";
    static inline const QString KICK_AWAY_BY_SERVER = "003";
    static inline const QString ROUTE_ERROR = "004";
    static inline const QString CODE_SERVER_ERROR = "server_error";
    static inline const QString WEB_CONNECT_ERROR = "WEB_CONNECT_ERROR";
    static inline const QString HTTP_COMMON_ERROR = "HTTP_COMMON_ERROR";
    static inline const QString SERVER_CLOSING_DOWN = "SERVER_CLOSING_DOWN";
    static inline const QString PRAXO_ASSETS_ERROR = "praxo_assets_error";
    static inline const QString DELETE_FILE_ERROR = "delete_file_error";
};
