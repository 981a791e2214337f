#pragma once

#include "runtime/base/Clock.h"
#include "runtime/facade/Facade.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <functional>

/// The heartbeat of a signed-in pupil: a call to the server after a minute without any other. Its
/// answer tells what is out of date.
class HoldLink {
public:
    using Send = std::function<void(const QString& url, const OnSuccess&, const OnFail&)>;

    HoldLink(rt::Facade& facade, std::function<QString()> url, Send send)
        : _facade(facade), _url(std::move(url)), _send(std::move(send)) {}

    void start();
    /// Another request left, so the heartbeat can wait.
    void reset();
    void stop();

private:
    void wait();
    void linkHoldOn();
    void answered(const rt::Value& answer);
    void failed(const KidoraErrorEvent::Ptr& failure);
    void markStale(const rt::Value& outtimeList) const;

    rt::Facade& _facade;
    std::function<QString()> _url;
    Send _send;
    bool _isOn = false;
    int _failTimes = 0;
    rt::Clock::TimerId _timer = 0;
    rt::Lifetime _life;
};
