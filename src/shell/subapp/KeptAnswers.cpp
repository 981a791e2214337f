#include "shell/subapp/KeptAnswers.h"

#include "shell/core/Shortcuts.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/subapp/PlatformApiHandler.h"

void KeptAnswers::keep(const QString& passportId, Send send) {
    _all.push_back({passportId, std::move(send)});
}

void KeptAnswers::send(const QString& passportId) {
    const auto isHers = [&](const Answers& answers) { return answers.passportId == passportId; };
    const auto hers = std::ranges::stable_partition(_all, std::not_fn(isHers));
    const std::vector<Answers> due(hers.begin(), hers.end());
    _all.erase(hers.begin(), hers.end());

    const auto showGold = [](const rt::Value&) {
        facade().proxy<LoginProxy>()->toUpdateAvatar({}, {});
    };
    for (const Answers& answers : due) {
        const OnFail failed = _life.bind([this, answers](const KidoraErrorEvent::Ptr& failure) {
            if (!failure->isDeclined) _all.push_back(answers);
        });
        facade().proxy<ServiceProxy>()->sendAwaited(
            false, [&] { answers.send(PlatformApiHandler::ofCommit(showGold), failed); });
    }
}
