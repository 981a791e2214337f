#pragma once

#include <functional>
#include <memory>

class QString;

namespace rt {

/// A numeric property that a tween can move. Empty when the object has none of that name.
struct NumberProperty {
    std::function<double()> get;
    std::function<void(double)> set;
    explicit operator bool() const { return bool(set); }
};

/// The base of everything that several owners hold through std::shared_ptr: display objects,
/// textures, sounds, loaded files.
class SharedObject : public std::enable_shared_from_this<SharedObject> {
public:
    SharedObject() = default;
    SharedObject(const SharedObject&) = delete;
    SharedObject& operator=(const SharedObject&) = delete;
    virtual ~SharedObject() = default;

    /// Ends the object's use: it lets go of what it holds. May be called twice; whatever is called
    /// later does nothing.
    virtual void dispose() {}

    virtual NumberProperty numberProperty(const QString& name);
};

/// The pointer that the owners of an object hold; null when it has none.
template <class Object>
std::shared_ptr<Object> shared(Object* object) {
    return std::static_pointer_cast<Object>(object->weak_from_this().lock());
}

}  // namespace rt
