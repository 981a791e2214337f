#pragma once

#include "clientlib/net/ErrorEvent.h"

/// The server answered, but not with what was asked for. The layers above the HTTP service make it.
class BusinessLogicErrorEvent : public ErrorEvent {
public:
    static inline const QString ERROR = "business_logic_error";

    explicit BusinessLogicErrorEvent(QString reason, const QString& text = "", int errorID = 0)
        : ErrorEvent(ERROR, text, errorID), reason(std::move(reason)) {}

    const QString reason;
};
