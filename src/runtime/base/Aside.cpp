#include "runtime/base/Aside.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Errand.h"

#include <QThreadPool>

namespace rt {

void workAside(std::function<void()> work, const Lifetime& life, std::function<void()> done) {
    const auto errand = std::make_shared<Errand>(QStringLiteral("work in another thread"));
    const auto call = std::make_shared<std::function<void()>>(life.bind(std::move(done)));
    QThreadPool::globalInstance()->start([errand, call, work = std::move(work)] {
        work();
        // What the call holds must be let go of in its own thread.
        later([call] { std::exchange(*call, nullptr)(); });
    });
}

}  // namespace rt
