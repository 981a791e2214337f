/*
 * Keeps answers by type, address and fields, and numbers the requests so that late answers can be
 * told apart. expect has to run before a request leaves: it makes the empty entry that
 * addToReqCache fills, and a dirty call in between removes it.
 */
#include "shell/core/model/service/ResponseCache.h"

#include <QStringList>

QString ResponseCache::getObjectStr(const rt::Value& fields) {
    QStringList pairs;
    for (const auto& [name, value] : fields.members())
        pairs += name + "=" + value.toText();
    return pairs.join('&');
}

rt::Value ResponseCache::getFromReqCache(const QString& api, const QString& key,
                                         const QString& type) const {
    const auto found = _entries.find(keyOf(api, key, type));
    return found == _entries.end() ? rt::Value() : found->second.data;
}

int ResponseCache::expect(const QString& api, const QString& key, const QString& type) {
    const int request = ++_lastRequest;
    // An existing entry keeps its number. After requests 1 and 2 both answers are taken; if the
    // entry is erased and request 3 makes it anew, the answers to 1 and 2 are dropped.
    _entries.try_emplace(keyOf(api, key, type), Entry{request, {}});
    return request;
}

void ResponseCache::addToReqCache(const QString& api, const QString& key, const rt::Value& data,
                                  int request, const QString& type) {
    const auto found = _entries.find(keyOf(api, key, type));
    const bool isStale = found == _entries.end() || request < found->second.firstRequest;
    if (!isStale) found->second.data = data;
}

void ResponseCache::dirtyReqCache(const QString& api, const QString& key, const QString& type) {
    _entries.erase(keyOf(api, key, type));
}

void ResponseCache::dirtyReqCacheByApi(const QString& api, const QString& type) {
    std::erase_if(_entries, [&](const auto& entry) {
        // The search covers address and fields together, so "/unit" also drops the entries of
        // "/unit_list".
        return entry.first.first == type && entry.first.second.contains(api);
    });
}

void ResponseCache::dirtyAllReqCacheByType(const QString& type) {
    std::erase_if(_entries, [&](const auto& entry) { return entry.first.first == type; });
}
