#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <functional>

class LobbyBusinessProxy;

/// Offers the pupil the classes that teachers have invited to, one after the other.
class ClassInvitations {
public:
    /// `onDone` runs whenever a check finds nothing more to offer.
    ClassInvitations(LobbyBusinessProxy& lobby, std::function<void()> onDone)
        : _lobby(lobby), _onDone(std::move(onDone)) {}

    /// Asks the server when that has not been done for this pupil, or when more were waiting.
    void check();
    /// There is news: the next check asks again. True when it would not have asked.
    bool dirty() { return std::exchange(_fetchedInviteMsg, false); }
    /// Another pupil comes: nothing that was asked for or offered counts any more.
    void forget();

private:
    void answered(const rt::Value& answer);
    void offer();
    void join();
    void reloadCourses();
    void joined();
    void joinFailed(const KidoraErrorEvent::Ptr& failure);
    void goOn();
    /// The waiting indicator goes in any case, the rest is for the same pupil only.
    template <class F>
    auto afterWaiting(F function);

    LobbyBusinessProxy& _lobby;
    std::function<void()> _onDone;
    bool _fetchedInviteMsg = false;
    bool _hasMoreInviteMsg = false;
    rt::Value _curtJoinClassInviteData = nullptr;
    rt::Lifetime _pupil;
    rt::Lifetime _life;
};
