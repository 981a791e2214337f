#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "runtime/base/EventDispatcher.h"

#include <utility>
#include <vector>

namespace orvel {

/// A bus: the app's, and the recorder's own. It takes listeners before it is initialised, and does
/// nothing once it is destroyed.
class EventEmitterPlugin : public OrvelPlugin {
public:
    /// Answers whether the event is delivered.
    using Filter = std::function<bool(const QString& type, const rt::Value& data)>;

    explicit EventEmitterPlugin(
        const std::vector<std::pair<QString, rt::Listener>>& listeners = {});

    bool eventEnable = true;
    Filter eventFilter;

    /// The usual form: on(APP_SCENE_CHANGE_READY, _life, [this](rt::Event& event) { … });
    template <class F>
    void on(const QString& type, const rt::Lifetime& life, F function) {
        addEventListener(type, rt::Listener(life, std::move(function)));
    }
    void addEventListener(const QString& type, const rt::Listener& listener);
    void removeEventListener(const QString& type, const rt::Listener& listener);
    /// Those of the type, or all.
    void removeEventListeners(const QString& type = {});
    bool hasEventListener(const QString& type) const;

    /// The listeners have run when it returns.
    void emitEvent(const QString& type, const rt::Value& data = nullptr);

protected:
    void onDestroy() override;

private:
    const std::shared_ptr<rt::EventDispatcher> _dispatcher;
};

using IEventEmitterPlugin = EventEmitterPlugin;

}  // namespace orvel
