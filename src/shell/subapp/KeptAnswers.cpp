#include "shell/subapp/KeptAnswers.h"

#include "shell/core/Shortcuts.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/subapp/PlatformApiHandler.h"

namespace {

/// Answers that the school cannot take must not hold up all others for ever.
constexpr int MOST_FAULTS = 5;

bool isAwaited(const KeptAnswers::Answers& answers) {
    return !answers.run.expired();
}

}  // namespace

void KeptAnswers::add(const QString& passportId, Answers answers) {
    _queues[passportId].answers.push_back(std::move(answers));
}

void KeptAnswers::send(const QString& passportId) {
    Queue& queue = _queues[passportId];
    if (!queue.isUnderWay) sendFrom(queue.answers.begin(), passportId);
}

void KeptAnswers::sendFrom(Place place, const QString& passportId) {
    Queue& queue = _queues[passportId];
    queue.isUnderWay = place != queue.answers.end();
    if (!queue.isUnderWay) return;
    const auto service = facade().proxy<ServiceProxy>();
    // Another one may have signed in meanwhile.
    if (service->session().passportId != passportId)
        return stop(queue, std::make_shared<KidoraErrorEvent>("not signed in"));

    const auto isWaitedFor = [&queue] { return std::ranges::any_of(queue.answers, isAwaited); };
    const bool holdsUpOthers = isAwaited(*place) || place->faults < MOST_FAULTS;
    const bool isTold = holdsUpOthers && isWaitedFor();
    const auto takeOut = [=, this, &queue] {
        const Answers answers = *place;
        sendFrom(queue.answers.erase(place), passportId);
        return answers;
    };
    const auto arrived = [=](const rt::Value& result) {
        const Answers answers = takeOut();
        if (isAwaited(answers)) return answers.onSuccess(result);
        facade().proxy<LoginProxy>()->toUpdateAvatar({}, {});
    };
    const auto failed = [=, this, &queue](const KidoraErrorEvent::Ptr& failure) {
        if (failure->isDeclined) {
            const Answers answers = takeOut();
            if (isAwaited(answers)) answers.onFail(failure);
            return;
        }
        if (failure->forceBackLobby) ++place->faults;
        if (!holdsUpOthers) return sendFrom(std::next(place), passportId);
        // Who has come to wait for them has heard nothing of this failure.
        if (!isTold && isWaitedFor()) return sendFrom(place, passportId);
        stop(queue, failure);
    };
    // The place may be gone before the call returns.
    const Send send = place->send;
    service->sendAwaited(isTold, [&] {
        send(PlatformApiHandler::ofCommit(_life.bind(arrived)), _life.bind(failed));
    });
}

/// Whoever waits is told; the others stay.
void KeptAnswers::stop(Queue& queue, const KidoraErrorEvent::Ptr& failure) {
    queue.isUnderWay = false;
    const auto awaited = std::ranges::stable_partition(queue.answers, std::not_fn(isAwaited));
    const std::vector<Answers> told(awaited.begin(), awaited.end());
    queue.answers.erase(awaited.begin(), awaited.end());
    for (const Answers& answers : told)
        answers.onFail(failure);
}
