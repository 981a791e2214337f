#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace rt {

/// How long callbacks of an object may run. Whatever comes back later (an answer, a timer, the end
/// of a tween or a sound) is registered with the Lifetime of the object that it touches:
///
///     http.onComplete = _life.bind([this](const HttpResponse& answer) { show(answer); });
///     clock().after(300, _life, [this] { hide(); });
///
/// Declare it as the last member, so that it ends before the members that callbacks use.
class Lifetime {
public:
    /// Tells whether the lifetime it was taken from still lasts.
    using Token = std::weak_ptr<const void>;

    Lifetime() : _token(std::make_shared<char>()) {}
    Lifetime(const Lifetime&) = delete;
    Lifetime& operator=(const Lifetime&) = delete;

    /// Every callback bound so far does nothing from now on; new ones may be bound.
    void restart() { _token = std::make_shared<char>(); }

    /// Nothing bound to this object runs any more, now or later.
    void end() { _token.reset(); }

    Token token() const { return _token; }

    /// The same function, which does nothing (and answers a default value) after the end.
    template <class F>
    auto bind(F function) const {
        return [token = token(), function = std::move(function)](
                   auto&&... args) -> std::invoke_result_t<const F&, decltype(args)...> {
            using Result = std::invoke_result_t<const F&, decltype(args)...>;
            if (token.expired()) {
                if constexpr (std::is_void_v<Result>)
                    return;
                else
                    return Result{};
            }
            return function(std::forward<decltype(args)>(args)...);
        };
    }

private:
    std::shared_ptr<const void> _token;
};

}  // namespace rt
