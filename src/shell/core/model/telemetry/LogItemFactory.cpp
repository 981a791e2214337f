/*
 * Lends out records, the longest returned first, and makes one when none is free. Its flag tells
 * LogStash to return it.
 */
#include "shell/core/model/telemetry/LogItemFactory.h"

LogItemFactory& LogItemFactory::INSTANCE() {
    static LogItemFactory factory;
    return factory;
}

LogItem::Ptr LogItemFactory::objectBorrow(const QString& category, const rt::Value& data) {
    if (_free.empty()) {
        const auto item = std::make_shared<LogItem>(category, data);
        item->useObjectPool = true;
        return item;
    }
    const LogItem::Ptr item = _free.front();
    _free.pop_front();
    item->renew(category, data);
    return item;
}

void LogItemFactory::objectReturn(const LogItem::Ptr& item) {
    // Needed here because renew() does not set retryTimes back to zero.
    item->reset();
    _free.push_back(item);
}
