#pragma once

#include "objutil/Promise.h"

namespace orvel {

/// For a plugin under "httpService". No schema has one: books reach servers through their host.
class IHttpService {
public:
    virtual ~IHttpService() = default;

    virtual objutil::Promise post(const QString& url, const rt::Value& data = nullptr,
                                  int timeout = -1) = 0;
    virtual objutil::Promise put(const QString& url, const rt::Value& data = nullptr,
                                 int timeout = -1) = 0;
    virtual objutil::Promise del(const QString& url, const rt::Value& data = nullptr,
                                 int timeout = -1) = 0;
    virtual objutil::Promise get(const QString& url, const rt::Value& data = nullptr,
                                 int timeout = -1) = 0;
};

}  // namespace orvel
