#pragma once

#include "runtime/display/DisplayObject.h"

namespace rt {

/// Keeps touches from an object for as long as the lock exists, whatever setTouchable() says.
/// Locks add up: the object takes touches again when the last one has gone.
///
///     _lock = TouchLock(board);
///     _lock.release();
class TouchLock {
public:
    TouchLock() = default;
    /// Null locks nothing.
    explicit TouchLock(const DisplayObject::Ptr& object) : _object(object) {
        if (object) ++object->_touchLocks;
    }
    TouchLock(TouchLock&& other) noexcept : _object(std::exchange(other._object, {})) {}
    TouchLock& operator=(TouchLock other) noexcept {
        std::swap(_object, other._object);
        return *this;
    }
    ~TouchLock() { release(); }

    void release() {
        if (const auto object = std::exchange(_object, {}).lock()) --object->_touchLocks;
    }
    bool isHeld() const { return !_object.expired(); }

private:
    std::weak_ptr<DisplayObject> _object;
};

}  // namespace rt
