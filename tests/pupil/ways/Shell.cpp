/*
 * Turns a call that answers through callbacks into one that waits and returns the value, or gives
 * up on failure.
 */
#include "pupil/ways/Shell.h"

using rt::Value;

namespace ways {

Value ask(scripted::Tablet& tablet, const QString& what,
          const std::function<void(const OnSuccess&, const OnFail&)>& call) {
    std::optional<Value> answer;
    KidoraErrorEvent::Ptr failure;
    // The callbacks write to locals of this call, so they are bound to a lifetime that ends with
    // it.
    const rt::Lifetime life;
    call(life.bind([&](const Value& value) { answer = value; }),
         life.bind([&](const KidoraErrorEvent::Ptr& event) { failure = event; }));
    tablet.pupil.waitUntil(what, [&] { return answer || failure; });
    if (failure) tablet.pupil.giveUp(what + " failed: " + failure->toString());
    return *answer;
}

}  // namespace ways
