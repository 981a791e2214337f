#pragma once

#include "runtime/base/Errand.h"
#include "runtime/base/Lifetime.h"
#include "runtime/base/Value.h"

#include <functional>
#include <optional>

class QProcess;

namespace rt {

/// The program "kidora-browser", which runs for as long as this lives. browser/Browser.h lists what
/// the two say to each other.
class BrowserProcess {
public:
    /// The handlers are called from the event loop, and may destroy this object.
    BrowserProcess(std::function<void(const Value& message)> onMessage,
                   std::function<void()> onDeath);
    ~BrowserProcess();

    /// Answers the order's number.
    int order(const QString& what, Value fields = {});
    /// The browser stands still after a question until it gets this.
    void answer(bool yes);

private:
    void write(const Value& message);
    void read();

    std::function<void(const Value&)> _onMessage;
    QProcess* _process;
    int _lastOrder = 0;
    std::optional<Errand> _orders;  // until all are done
    Lifetime _life;
};

}  // namespace rt
