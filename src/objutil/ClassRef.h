#pragma once

#include <concepts>
#include <memory>

namespace objutil {

/// A class that derives from Base, as something that tables can hold: the behaviour of a module,
/// the class of its answers, a widget, a middleware, a transition.
///
///     const auto behavior = ClassRef<SceneBehavior>::of<RebusBehavior>();
///     const std::shared_ptr<SceneBehavior> made = behavior.create();
template <class Base, class... Arguments>
class ClassRef {
public:
    /// No class.
    constexpr ClassRef() = default;

    template <std::derived_from<Base> T>
    static constexpr ClassRef of() {
        return ClassRef(&make<T>);
    }

    /// Null without a class.
    std::shared_ptr<Base> create(Arguments... arguments) const {
        return _make ? _make(std::forward<Arguments>(arguments)...) : nullptr;
    }
    explicit constexpr operator bool() const { return _make != nullptr; }
    bool operator==(const ClassRef&) const = default;

private:
    using Maker = std::shared_ptr<Base> (*)(Arguments...);
    explicit constexpr ClassRef(Maker maker) : _make(maker) {}

    template <class T>
    static std::shared_ptr<Base> make(Arguments... arguments) {
        return std::make_shared<T>(std::forward<Arguments>(arguments)...);
    }

    Maker _make = nullptr;
};

}  // namespace objutil
