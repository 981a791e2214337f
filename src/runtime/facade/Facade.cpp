/*
 * Joins proxies, mediators and commands that know each other only by name. A notification first
 * runs the command registered for it and then reaches the mediators that listed it among their
 * interests. Any of these may register, remove or even destroy things while it runs, so the code
 * works on copies and lets go of removed objects late. Asynchronous commands are held in _running
 * from run() until commandComplete() releases them.
 */
#include "runtime/facade/Facade.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"

namespace rt {

namespace {

// Returns a copy, which later changes to the map don't touch; an unknown name gives a null
// pointer, an empty list or an empty function.
template <class Map>
typename Map::mapped_type find(const Map& map, const QString& name) {
    const auto found = map.find(name);
    return found == map.end() ? typename Map::mapped_type() : found->second;
}

/// Its own code may be what runs now.
template <class T>
void letGoLater(const std::shared_ptr<T>& object) {
    // The function does nothing; what matters is that it holds the object until it has been run.
    later([object] {});
}

}  // namespace

Facade& Notifier::facade() const {
    // _facade is a bare pointer and may outlive what it points to, so the token is asked first.
    if (_facadeLife.expired()) throw Error("not registered with a facade");
    return *_facade;
}

void Notifier::sendNotification(const QString& name, const Value& body, const QString& type) const {
    // Once the facade has ended, the notification is dropped quietly. Where _facade is null, the
    // check in facade() applies.
    const bool isOver = _facade && _facadeLife.expired();
    if (!isOver) facade().sendNotification(name, body, type);
}

void MacroCommand::execute(const Notification& notification) {
    initializeMacroCommand();
    // Taking the list away leaves it empty for the next execute(), which fills it again.
    for (const Maker& make : std::exchange(_makers, {}))
        facade().run(make(), notification);
}

void AsyncCommand::commandComplete() {
    if (!_facadeLife.expired()) facade().release(*this);
    // Emptied before the call, so completing twice doesn't report twice. release() has put off the
    // end of this command, which therefore survives the callback.
    if (const auto onComplete = std::exchange(_onComplete, nullptr)) onComplete();
}

void AsyncMacroCommand::execute(const Notification& notification) {
    // Kept because later commands may start long after execute() has returned.
    _notification = notification;
    initializeAsyncMacroCommand();
    next();
}

void AsyncMacroCommand::next() {
    while (_next < _makers.size()) {
        // Counted on before the command runs: an asynchronous one may complete inside run() and
        // enter next() again, which then does the rest while this call returns.
        const std::shared_ptr<Command> command = _makers[_next++]();
        const auto async = std::dynamic_pointer_cast<AsyncCommand>(command);
        // Set before run() for the same reason. The captured pointer keeps the macro alive while
        // it waits.
        if (async) async->setOnComplete([self = shared_from_this(), this] { next(); });
        facade().run(command, _notification);
        if (async) return;
    }
    commandComplete();
}

Facade::~Facade() {
    // Ends the lifetime while the members still exist, so that notifiers destroyed with them find
    // the facade gone.
    _life.end();
}

void Facade::attach(Notifier& notifier) {
    notifier._facade = this;
    notifier._facadeLife = _life.token();
}

void Facade::registerProxy(const std::shared_ptr<Proxy>& proxy) {
    // A proxy of the same name gives way and gets its onRemove() before the new one is stored.
    removeProxy(proxy->proxyName());
    attach(*proxy);
    _proxies[proxy->proxyName()] = proxy;
    proxy->onRegister();
}

std::shared_ptr<Proxy> Facade::retrieveProxy(const QString& name) const {
    return find(_proxies, name);
}

std::shared_ptr<Proxy> Facade::removeProxy(const QString& name) {
    const std::shared_ptr<Proxy> proxy = retrieveProxy(name);
    if (!proxy) return nullptr;
    _proxies.erase(name);
    letGoLater(proxy);
    proxy->onRemove();
    return proxy;
}

void Facade::registerMediator(const std::shared_ptr<Mediator>& mediator) {
    const QString& name = mediator->mediatorName();
    // Unlike with proxies, the first one stays: a second mediator of that name is neither attached
    // nor told.
    if (hasMediator(name)) return;
    attach(*mediator);
    _mediators[name] = mediator;
    QStringList interests = mediator->listNotificationInterests();
    // An interest listed twice would bring each notification twice.
    interests.removeDuplicates();
    for (const QString& interest : interests)
        _interests[interest].push_back(mediator);
    mediator->onRegister();
}

std::shared_ptr<Mediator> Facade::retrieveMediator(const QString& name) const {
    return find(_mediators, name);
}

std::shared_ptr<Mediator> Facade::removeMediator(const QString& name) {
    const std::shared_ptr<Mediator> mediator = retrieveMediator(name);
    if (!mediator) return nullptr;
    _mediators.erase(name);
    for (auto& [notification, interested] : _interests)
        std::erase_if(interested, [&](const auto& other) { return other.lock() == mediator; });
    letGoLater(mediator);
    mediator->onRemove();
    return mediator;
}

void Facade::registerCommand(const QString& notification, MacroCommand::Maker make) {
    _commands[notification] = std::move(make);
}

void Facade::removeCommand(const QString& notification) {
    _commands.erase(notification);
}

void Facade::sendNotification(const QString& name, const Value& body, const QString& type) {
    const Notification notification{name, body, type};
    const Lifetime::Token life = _life.token();
    // Copied before the command runs, so a mediator that the command registers doesn't hear this
    // notification.
    const std::vector<std::weak_ptr<Mediator>> interested = find(_interests, name);
    if (const MacroCommand::Maker make = find(_commands, name)) run(make(), notification);

    for (const auto& entry : interested) {
        // A handler may have destroyed the facade; from then on no member may be touched.
        if (life.expired()) return;
        const std::shared_ptr<Mediator> mediator = entry.lock();
        // Skips mediators that were removed, or replaced under their name, earlier in this round.
        const bool isRegistered =
            mediator && retrieveMediator(mediator->mediatorName()) == mediator;
        if (isRegistered) mediator->handleNotification(notification);
    }
}

void Facade::run(const std::shared_ptr<Command>& command, const Notification& notification) {
    attach(*command);
    // Stored before execute(), which may already complete the command, so that release() finds it.
    // Other commands last only as long as the caller's pointer.
    if (const auto async = std::dynamic_pointer_cast<AsyncCommand>(command))
        _running.push_back(async);
    command->execute(notification);
}

void Facade::release(const AsyncCommand& command) {
    const auto found = std::find_if(_running.begin(), _running.end(),
                                    [&](const auto& other) { return other.get() == &command; });
    // A command that completes a second time is no longer listed, and nothing happens.
    if (found == _running.end()) return;
    letGoLater(*found);
    _running.erase(found);
}

}  // namespace rt
