#pragma once

#include "runtime/base/Value.h"

#include <QString>

#include <map>
#include <utility>

/// Answers of the student API that are asked for again and again. They stay until something makes
/// them stale.
class ResponseCache {
public:
    static inline const QString REQ_TYPE_ALL = "reqAll";

    /// The fields of a request as the key of its answer: "name=value&…", nothing escaped.
    static QString getObjectStr(const rt::Value& fields);

    /// The kept answer itself, so that it can be changed in place; undefined without one.
    rt::Value getFromReqCache(const QString& api, const QString& key,
                              const QString& type = REQ_TYPE_ALL) const;

    /// A request for the answer leaves. The number says later which request the answer belongs to.
    int expect(const QString& api, const QString& key, const QString& type = REQ_TYPE_ALL);
    /// Keeps the answer, unless the entry was made stale since the request left.
    void addToReqCache(const QString& api, const QString& key, const rt::Value& data, int request,
                       const QString& type = REQ_TYPE_ALL);

    void dirtyReqCache(const QString& api, const QString& key, const QString& type = REQ_TYPE_ALL);
    /// Every entry whose address contains this one.
    void dirtyReqCacheByApi(const QString& api, const QString& type = REQ_TYPE_ALL);
    void dirtyAllReqCacheByType(const QString& type = REQ_TYPE_ALL);

private:
    using Key = std::pair<QString, QString>;
    struct Entry {
        int firstRequest;
        rt::Value data;
    };
    static Key keyOf(const QString& api, const QString& key, const QString& type) {
        return {type, api + "_" + key};
    }

    std::map<Key, Entry> _entries;
    int _lastRequest = 0;
};
