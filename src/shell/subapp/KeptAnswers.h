#pragma once

#include "runtime/base/Lifetime.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <vector>

/// Answers that a run has left behind. They stay until they have arrived, for as long as the app
/// runs.
class KeptAnswers {
public:
    /// Calls the server with them, each time that it is called.
    using Send = std::function<void(const OnSuccess&, const OnFail&)>;

    void keep(const QString& passportId, Send send);
    /// Those of the pupil who is signed in. What fails stays without a word to her, unless the
    /// school declines it.
    void send(const QString& passportId);

private:
    struct Answers {
        QString passportId;
        Send send;
    };

    std::vector<Answers> _all;
    rt::Lifetime _life;
};
