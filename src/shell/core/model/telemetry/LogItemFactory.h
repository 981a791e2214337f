#pragma once

#include "shell/core/model/telemetry/LogItem.h"

#include <deque>

/// Keeps records that were sent for the next ones.
class LogItemFactory {
public:
    static LogItemFactory& INSTANCE();

    LogItem::Ptr objectBorrow(const QString& category, const rt::Value& data);
    void objectReturn(const LogItem::Ptr& item);

private:
    LogItemFactory() = default;

    std::deque<LogItem::Ptr> _free;
};
