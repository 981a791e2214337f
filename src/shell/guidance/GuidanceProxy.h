#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/account/IGuidance.h"

/// Knows how far each pupil was guided through the first steps on this tablet, and starts the step
/// that is due: joining a class. Only pupils who registered or chose their character here are
/// guided; for all others it is complete.
class GuidanceProxy : public rt::Proxy, public IGuidance {
public:
    GuidanceProxy() : Proxy(NAME) {}

    /// Begins with the next step, if there is one and none is under way: sends the notification
    /// named by the step.
    void checkStartGuidance();
    /// False while the current pupil has steps to take. Once true, it stays so for this pupil.
    bool isComplete();
    void clean() override;

    /// The pupil is to be guided, now or when signed in.
    void setNewGuidanceUserStatus(const QString& passportId);
    // Told by whoever shows the step.
    void stepStart(const QString& step);
    void stepEnd(const QString& step);
    /// The run that checkStartGuidance() began is over.
    void completeGuidance() { _isRunning = false; }
    bool isRunning() const { return _isRunning; }

private:
    QString storageKey();
    QString status();
    void setStatus(const QString& status);

    // Of the current pupil; null until they are needed.
    QString _key;
    QString _status;
    bool _isComplete = false;
    bool _isRunning = false;
};
