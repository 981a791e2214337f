/*
 * Records the subscriptions made through it and takes them off their targets again. removeIf()
 * does this for both forms of removeEventListener() and for clear(), which the destructor calls.
 * Targets are held weakly, so a record may outlive its target; it is then dropped without a call.
 */
#include "clientlib/utils/ListenerManager.h"

#include "runtime/base/Error.h"

#include <algorithm>

ListenerManager::~ListenerManager() {
    // Runs while _records and _life still exist, as members are destroyed after this body.
    clear();
}

void ListenerManager::addEventListener(const Target& target, const QString& type,
                                       const rt::Listener& listener) {
    if (!target) return;
    // Keeps records of dead targets from piling up in a manager that lives long.
    std::erase_if(_records, [](const Record& record) { return record.target.expired(); });
    if (!hasEventListener(target, type, listener)) _records.push_back({target, type, listener});
    // Called for a recorded listener too, so that one taken off the target directly can be added
    // again.
    target->addEventListener(type, listener);
}

template <class Test>
void ListenerManager::removeIf(const Test& test) {
    std::erase_if(_records, [&](const Record& record) {
        const Target target = record.target.lock();
        if (target && !test(target, record)) return false;
        // Must not lead back into this manager, since erase_if is still rearranging _records.
        if (target) target->removeEventListener(record.type, record.listener);
        return true;
    });
}

void ListenerManager::removeEventListener(const Target& target, const QString& type) {
    if (!target) throw rt::ArgumentError("传入的object不能为null！");
    removeIf([&](const Target& recorded, const Record& record) {
        return recorded == target && (type.isEmpty() || record.type == type);
    });
}

void ListenerManager::removeEventListener(const Target& target, const QString& type,
                                          const rt::Listener& listener) {
    if (!target) throw rt::ArgumentError("传入的object不能为null！");
    // Also reaches a listener that was added without this manager and so has no record.
    target->removeEventListener(type, listener);
    removeIf([&](const Target& recorded, const Record& record) {
        return recorded == target && record.type == type && record.listener == listener;
    });
}

bool ListenerManager::hasEventListener(const Target& target, const QString& type,
                                       const rt::Listener& listener) const {
    return std::any_of(_records.begin(), _records.end(), [&](const Record& record) {
        return record.target.lock() == target && record.type == type && record.listener == listener;
    });
}

void ListenerManager::clear() {
    removeIf([](const Target&, const Record&) { return true; });
}
