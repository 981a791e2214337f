/*
 * Lets one request per address travel at a time and queues later ones in order of arrival. Landing
 * frees the address but starts no waiting request: that one has to be taken and passed to start.
 */
#include "shell/core/model/service/RequestFlights.h"

RequestVo* RequestFlights::start(RequestVo::Ptr vo) {
    const QString url = vo->url;
    if (underWay(url)) {
        _waiting[url].push_back(std::move(vo));
        return nullptr;
    }
    return (_underWay[url] = std::move(vo)).get();
}

RequestVo* RequestFlights::underWay(const QString& url) const {
    const auto found = _underWay.find(url);
    return found == _underWay.end() ? nullptr : found->second.get();
}

RequestVo::Ptr RequestFlights::land(const QString& url) {
    auto node = _underWay.extract(url);
    return node ? std::move(node.mapped()) : nullptr;
}

RequestVo::Ptr RequestFlights::takeWaiting(const QString& url) {
    const auto found = _waiting.find(url);
    if (found == _waiting.end()) return nullptr;
    RequestVo::Ptr first = std::move(found->second.front());
    found->second.pop_front();
    // An empty queue must go, since hasWaiting looks only for the address and front() needs an
    // element.
    if (found->second.empty()) _waiting.erase(found);
    return first;
}
