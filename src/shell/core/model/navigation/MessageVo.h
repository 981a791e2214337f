#pragma once

#include "runtime/base/SharedObject.h"
#include "runtime/base/Value.h"

#include <QString>

#include <functional>
#include <map>
#include <memory>

/// A request to tell the pupil something in the message panel.
struct MessageVo : rt::SharedObject {
    using Ptr = std::shared_ptr<MessageVo>;
    using Callback = std::function<void(const rt::Value&)>;

    static inline const QString MSG_TYPE_CONFIRM = "MSG_TYPE_CONFIRM";
    static inline const QString MSG_TYPE_BIG_COMFORM = "MSG_TYPE_BIG_COMFORM";
    static inline const QString MSG_TYPE_YES_NO = "MSG_TYPE_YES_NO";
    static inline const QString MSG_TYPE_NO_USE_WIFI = "MSG_TYPE_NO_USE_WIFI";
    static inline const QString MSG_TYPE_GUEST_MSG_NOLOGIN = "MSG_TYPE_GUEST_MSG_NOLOGIN";
    static inline const QString MSG_TYPE_JOIN_CLASS_INVITE = "MSG_TYPE_JOIN_CLASS_INVITE";

    // Keys of the callbacks for the further buttons.
    static inline const QString FUN_KEY_BTN_LOGIN_BLUE = "FUN_KEY_BTN_LOGIN_BLUE";
    static inline const QString FUN_KEY_BTN_REGISTER = "FUN_KEY_BTN_REGISTER";
    static inline const QString FUN_KEY_BTN_CLOSE = "FUN_KEY_BTN_CLOSE";
    static inline const QString FUN_KEY_NOT_JOIN = "FUN_KEY_NOT_JOIN";
    static inline const QString FUN_KEY_CHECKBOX_CHANGED = "FUN_KEY_CHECKBOX_CHANGED";
    static inline const QString FUN_KEY_PANEL_CLOSE = "FUN_KEY_PANEL_CLOSE";
    /// No button will be pressed, because all panels were closed, also those still to be shown.
    static inline const QString FUN_KEY_UNANSWERED = "FUN_KEY_UNANSWERED";

    explicit MessageVo(QString messageType = MSG_TYPE_CONFIRM, QString infoBody = "",
                       QString infoTitle = "", bool showCloseBtn = false,
                       Callback conformCallback = {}, Callback cancelCallBack = {})
        : messageType(std::move(messageType)),
          infoBody(std::move(infoBody)),
          infoTitle(std::move(infoTitle)),
          showCloseBtn(showCloseBtn),
          conformCallback(std::move(conformCallback)),
          cancelCallBack(std::move(cancelCallBack)) {}

    void setOtherFun(const QString& key, Callback callback) { _others[key] = std::move(callback); }
    /// Empty when none was stored.
    Callback getOtherFun(const QString& key) const {
        const auto found = _others.find(key);
        return found == _others.end() ? Callback() : found->second;
    }

    QString messageType;
    QString infoBody;
    QString infoTitle;
    bool showCloseBtn;
    Callback conformCallback;
    Callback cancelCallBack;
    rt::Value callBackArg = nullptr;
    bool needTween = true;

    // Written by the panel.
    bool isErrorMsg = false;
    bool isWarnMsg = false;
    QString otherInfo = "";

private:
    std::map<QString, Callback> _others;
};

/// Whether an error panel is on the screen; written by the message panel, read by the request
/// layer.
struct ErrorMsgStatus {
    static inline bool error_msg_is_popup = false;
};
