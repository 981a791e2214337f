#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/base/SharedObject.h"
#include "runtime/base/Value.h"

#include <QString>
#include <QStringList>

#include <functional>
#include <map>
#include <memory>
#include <vector>

namespace rt {

/// A message to whoever is interested: a name, a body and a type.
struct Notification {
    QString name;
    Value body;
    QString type;
};

class Facade;

/// The base of all that can reach the facade it is registered with, also after its removal.
class Notifier : public SharedObject {
public:
    /// Does nothing once the facade has ended.
    void sendNotification(const QString& name, const Value& body = {},
                          const QString& type = {}) const;

protected:
    /// Throws Error before the registration and after the end of the facade.
    Facade& facade() const;

private:
    friend class Facade;
    friend class AsyncCommand;
    Facade* _facade = nullptr;
    Lifetime::Token _facadeLife;
};

/// Holds data, and the calls that fetch and store it.
class Proxy : public Notifier {
public:
    explicit Proxy(QString name, Value data = {}) : data(std::move(data)), _name(std::move(name)) {}
    const QString& proxyName() const { return _name; }
    virtual void onRegister() {}
    virtual void onRemove() {}

    Value data;

protected:
    Lifetime _life;

private:
    QString _name;
};

/// Stands between a view and the rest of the app.
class Mediator : public Notifier {
public:
    explicit Mediator(QString name, std::shared_ptr<SharedObject> view = nullptr)
        : viewComponent(std::move(view)), _name(std::move(name)) {}
    const QString& mediatorName() const { return _name; }
    /// Asked once, at registration.
    virtual QStringList listNotificationInterests() const { return {}; }
    virtual void handleNotification(const Notification&) {}
    virtual void onRegister() {}
    virtual void onRemove() {}

    std::shared_ptr<SharedObject> viewComponent;

protected:
    Lifetime _life;

private:
    QString _name;
};

/// Handles one notification. It is made anew for each, and holds nothing in between.
class Command : public Notifier {
public:
    virtual void execute(const Notification& notification) = 0;
};

/// Runs other commands one after the other.
class MacroCommand : public Command {
public:
    using Maker = std::function<std::shared_ptr<Command>()>;
    void execute(const Notification& notification) override;

protected:
    /// Names the commands with addSubCommand().
    virtual void initializeMacroCommand() = 0;
    template <class T>
    void addSubCommand() {
        _makers.push_back([] { return std::make_shared<T>(); });
    }

private:
    std::vector<Maker> _makers;
};

/// A command that is not done when execute() returns. It lives until it calls commandComplete().
class AsyncCommand : public Command {
public:
    void setOnComplete(std::function<void()> onComplete) { _onComplete = std::move(onComplete); }

protected:
    void commandComplete();

private:
    std::function<void()> _onComplete;
};

/// Runs other commands one after the other, waiting for the asynchronous ones.
class AsyncMacroCommand : public AsyncCommand {
public:
    void execute(const Notification& notification) override;

protected:
    virtual void initializeAsyncMacroCommand() = 0;
    template <class T>
    void addSubCommand() {
        _makers.push_back([] { return std::make_shared<T>(); });
    }

private:
    void next();

    std::vector<MacroCommand::Maker> _makers;
    size_t _next = 0;
    Notification _notification;
};

/// The registry through which proxies, mediators and commands find and tell each other. What is
/// removed lives until the handlers that run now have returned.
class Facade {
public:
    Facade() = default;
    virtual ~Facade();

    /// Removes an earlier proxy of that name.
    void registerProxy(const std::shared_ptr<Proxy>& proxy);
    std::shared_ptr<Proxy> retrieveProxy(const QString& name) const;
    /// The proxy registered under T::NAME, or null.
    template <class T>
    std::shared_ptr<T> proxy() const {
        return std::dynamic_pointer_cast<T>(retrieveProxy(T::NAME));
    }
    bool hasProxy(const QString& name) const { return _proxies.contains(name); }
    std::shared_ptr<Proxy> removeProxy(const QString& name);

    /// A name that is taken is left as it is.
    void registerMediator(const std::shared_ptr<Mediator>& mediator);
    std::shared_ptr<Mediator> retrieveMediator(const QString& name) const;
    template <class T>
    std::shared_ptr<T> mediator() const {
        return std::dynamic_pointer_cast<T>(retrieveMediator(T::NAME));
    }
    /// All that are a T.
    template <class T>
    std::vector<std::shared_ptr<T>> mediators() const {
        std::vector<std::shared_ptr<T>> found;
        for (const auto& [name, mediator] : _mediators)
            if (auto one = std::dynamic_pointer_cast<T>(mediator)) found.push_back(std::move(one));
        return found;
    }
    bool hasMediator(const QString& name) const { return _mediators.contains(name); }
    std::shared_ptr<Mediator> removeMediator(const QString& name);

    template <class T>
    void registerCommand(const QString& notification) {
        registerCommand(notification, [] { return std::make_shared<T>(); });
    }
    /// Replaces an earlier command of the notification.
    void registerCommand(const QString& notification, MacroCommand::Maker make);
    bool hasCommand(const QString& notification) const { return _commands.contains(notification); }
    void removeCommand(const QString& notification);

    /// The command runs first, then the mediators in the order of their registration. A mediator
    /// that is removed meanwhile is left out, one that is registered meanwhile waits for the next.
    void sendNotification(const QString& name, const Value& body = {}, const QString& type = {});

private:
    friend class MacroCommand;
    friend class AsyncCommand;
    friend class AsyncMacroCommand;
    void attach(Notifier& notifier);
    void run(const std::shared_ptr<Command>& command, const Notification& notification);
    void release(const AsyncCommand& command);

    std::map<QString, std::shared_ptr<Proxy>> _proxies;
    std::map<QString, std::shared_ptr<Mediator>> _mediators;
    std::map<QString, MacroCommand::Maker> _commands;
    std::map<QString, std::vector<std::weak_ptr<Mediator>>> _interests;
    std::vector<std::shared_ptr<AsyncCommand>> _running;
    Lifetime _life;
};

}  // namespace rt
