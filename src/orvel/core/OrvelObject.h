#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/base/SharedObject.h"

#include <QString>

#include <functional>
#include <memory>

namespace orvel {

/// Whatever lives in the engine: init, then active and deactive in turn, then destory. A step that
/// does not fit the state is ignored, and the state changes only when the step's hook has returned.
class OrvelObject : public rt::SharedObject {
public:
    /// Throws Error once it is destroyed.
    void init();
    void active();
    void deactive();
    /// Does nothing before init(). The memory stays until the next turn of the timers, so an object
    /// may be destroyed from inside its own callbacks.
    void destory();
    void dispose() final { destory(); }

    bool isInited() const { return _state == State::Inited || _state == State::Active; }
    bool isActived() const { return _state == State::Active; }
    /// Ends with destory(), just before onDestroy().
    const rt::Lifetime& life() const { return _life; }

    /// A scene entity's is that of its scene.
    const QString& rid() const { return _rid; }
    void setRid(const QString& rid) { _rid = rid; }
    /// A plugin's key in its entity.
    const QString& name() const { return _name; }
    void setName(const QString& name) { _name = name; }
    /// It is not held.
    OrvelObject* owner() const { return _owner.lock().get(); }
    void setOwner(OrvelObject* owner) { _owner = owner ? rt::shared(owner) : nullptr; }
    /// The last of the owners; itself without one.
    OrvelObject& rootOwner();

    /// After the step of that name. Being destroyed does not count as being deactivated.
    std::function<void()> mOnInitedCallback, mOnActivedCallback, mOnDeactivedCallback,
        mOnDestroyedCallback;

protected:
    // Call the base first in onInit and onActive, and last in onDestroy.
    virtual void onInit() {}
    virtual void onActive() {}
    virtual void onDeactive() {}
    virtual void onDestroy() {}

    bool isDestroyed() const { return _state == State::Destroyed; }

    rt::Lifetime _life;

private:
    enum class State { Created, Inited, Active, Destroyed };
    void step(State from, void (OrvelObject::*hook)(), State to,
              const std::function<void()>& after);

    State _state = State::Created;
    bool _isEnding = false;
    QString _rid;
    QString _name;
    std::weak_ptr<OrvelObject> _owner;
};

}  // namespace orvel
