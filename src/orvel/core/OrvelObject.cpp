/*
 * Runs the life of an engine object as a state machine. The steps init, active and deactive share
 * step(), which checks the state, runs the hook, changes the state and then calls back. destory()
 * goes its own way from either initialised state, shielding its hooks so that the remaining
 * clean-up still runs.
 */
#include "orvel/core/OrvelObject.h"

#include "objutil/NextTurn.h"
#include "runtime/base/Error.h"

namespace orvel {

void OrvelObject::init() {
    if (isDestroyed()) throw rt::Error("OrvelApp init : the object is destroyed!");
    step(State::Created, &OrvelObject::onInit, State::Inited, mOnInitedCallback);
}

void OrvelObject::active() {
    step(State::Inited, &OrvelObject::onActive, State::Active, mOnActivedCallback);
}

void OrvelObject::deactive() {
    step(State::Active, &OrvelObject::onDeactive, State::Inited, mOnDeactivedCallback);
}

void OrvelObject::step(State from, void (OrvelObject::*hook)(), State to,
                       const std::function<void()>& after) {
    // While destory() runs, _isEnding blocks any step that its hooks might call.
    if (_state != from || _isEnding) return;
    (this->*hook)();
    // The hook may have destroyed the object, and the new state must not revive it.
    if (isDestroyed()) return;
    _state = to;
    // A copy, since the callback may end the object, which lets go of it.
    if (const auto callback = after) callback();
}

void OrvelObject::destory() {
    if (!isInited() || std::exchange(_isEnding, true)) return;
    objutil::onNextTurn([held = weak_from_this().lock()] {});

    // A hook that fails must not keep the rest alive.
    if (isActived()) rt::deliver([this] { onDeactive(); });
    // onDestroy() thus sees isActived() false but isInited() still true.
    _state = State::Inited;
    _life.end();
    rt::deliver([this] { onDestroy(); });

    _state = State::Destroyed;
    _name.clear();
    _owner.reset();
    mOnInitedCallback = mOnActivedCallback = mOnDeactivedCallback = nullptr;
    if (const auto callback = std::exchange(mOnDestroyedCallback, nullptr)) callback();
}

OrvelObject& OrvelObject::rootOwner() {
    return owner() ? owner()->rootOwner() : *this;
}

}  // namespace orvel
