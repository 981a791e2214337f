#include "shell/subapp/KeptAnswers.h"

#include "shell/core/Shortcuts.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/subapp/PlatformApiHandler.h"

namespace {

/// Answers that the school cannot take must not hold up all others for ever.
constexpr int MOST_FAULTS = 5;

using Answers = KeptAnswers::Answers;
using Place = std::list<Answers>::iterator;

bool isAwaited(const Answers& answers) {
    return !answers.run.expired();
}

/// A text for the teacher is sent as a record of its own.
std::vector<rt::Value> recordsOf(const Answers& answers) {
    const rt::Value results = answers.body["results"];
    return results.isList() ? results.items() : std::vector{results};
}

/// Whether the school would take one of the newer answers in place of the older record. It keeps a
/// work until another one comes.
auto isReplacedBy(const Answers& newer) {
    return [records = recordsOf(newer)](const rt::Value& older) {
        return std::ranges::any_of(records, [&](const rt::Value& each) {
            const bool isWorkKept = older.has("ugc_urls") && !each.has("ugc_urls");
            return each["eid"] == older["eid"] && !isWorkKept;
        });
    };
}

/// Older answers must not come after the newer ones that have overtaken them. Only the same
/// homework takes the place of homework.
void forgetReplaced(std::list<Answers>& all, Place newer) {
    const auto isHomework = [](const Answers& answers) { return answers.body.has("package_id"); };
    for (Place older = all.begin(); older != newer;) {
        std::vector<rt::Value> rest = recordsOf(*older);
        const bool mayReplace = !isHomework(*older) || older->body["id"] == newer->body["id"];
        if (mayReplace && std::erase_if(rest, isReplacedBy(*newer)) > 0)
            older->body.set("results", rt::Value::list(rest));
        older = rest.empty() ? all.erase(older) : std::next(older);
    }
}

bool holdsUpOthers(std::list<Answers>& all, Place place) {
    const auto replacesIt = [=](const Answers& newer) {
        return std::ranges::any_of(recordsOf(*place), isReplacedBy(newer));
    };
    return isAwaited(*place) ||
           (place->faults < MOST_FAULTS && std::any_of(std::next(place), all.end(), replacesIt));
}

}  // namespace

void KeptAnswers::add(const QString& passportId, const QString& subject, Answers answers) {
    auto queue = std::ranges::find_if(_queues, [&](const Queue& each) {
        return each.passportId == passportId && each.subject == subject;
    });
    if (queue == _queues.end()) queue = _queues.insert(queue, {passportId, subject});
    queue->answers.push_back(std::move(answers));
    _queues.splice(_queues.begin(), _queues, queue);
}

void KeptAnswers::send(const QString& passportId) {
    for (Queue& queue : _queues)
        if (queue.passportId == passportId && !queue.isUnderWay)
            sendFrom(queue.answers.begin(), queue);
}

void KeptAnswers::sendFrom(Place place, Queue& queue) {
    queue.isUnderWay = place != queue.answers.end();
    if (!queue.isUnderWay) return;
    const auto service = facade().proxy<ServiceProxy>();
    // Another one may have signed in meanwhile.
    if (service->session().passportId != queue.passportId)
        return stop(queue, std::make_shared<KidoraErrorEvent>("not signed in"));

    const auto isWaitedFor = [&queue] { return std::ranges::any_of(queue.answers, isAwaited); };
    const bool isTold = isWaitedFor() && holdsUpOthers(queue.answers, place);
    const auto takeOut = [=, this, &queue] {
        const Answers answers = *place;
        sendFrom(queue.answers.erase(place), queue);
        return answers;
    };
    const auto arrived = [=, &queue](const rt::Value& result) {
        forgetReplaced(queue.answers, place);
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
        const bool isInTheWay = holdsUpOthers(queue.answers, place);
        ++place->faults;
        if (!isInTheWay) return sendFrom(std::next(place), queue);
        // Who has come to wait for them has heard nothing of this failure.
        if (!isTold && isWaitedFor()) return sendFrom(place, queue);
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
