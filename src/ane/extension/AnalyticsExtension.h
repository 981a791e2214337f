#pragma once

#include "ane/extension/Extension.h"
#include "runtime/base/Clock.h"
#include "runtime/net/HttpClient.h"

namespace ane {

/// Sends what the app tells about its use in batches. It starts before the app knows any server,
/// and keeps everything until then.
class AnalyticsExtension : public Extension {
public:
    AnalyticsExtension();

    /// Set once the app has read its environment.
    static inline QString serverUrl;

private:
    void take(const Arguments& call);
    void sendSoon();
    void send();
    void keep() const;
    void readKept();

    std::vector<rt::Value> _calls;
    size_t _underWay = 0;
    rt::Clock::TimerId _timer = 0;
    rt::HttpClient _http;
};

}  // namespace ane
