#pragma once

#include "runtime/base/Lifetime.h"

#include <functional>
#include <memory>

namespace rt {

/// Does work that would hold up a frame in another thread, and then calls `done` in this one. The
/// work must not throw, and may touch nothing but its own copies.
void workAside(std::function<void()> work, const Lifetime& life, std::function<void()> done);

/// The same for work with a result, which `done` gets.
template <class Work, class Done>
void askAside(Work work, const Lifetime& life, Done done) {
    const auto result = std::make_shared<std::invoke_result_t<Work>>();
    workAside([result, work = std::move(work)] { *result = work(); }, life,
              [result, done = std::move(done)] { done(*result); });
}

}  // namespace rt
