#pragma once

#include "clientlib/mobile/AppUpdateVersionVo.h"
#include "runtime/facade/Facade.h"

/// Looks for a newer version of the app, or for an app that replaces it, and offers it. The body is
/// the record that all checks share. CHECK_VERSION_UPDATE only offers again what was found before.
/// The first check ends with CHECK_VERSION_FIRST_DONE, unless the pupil has to update first.
class CheckVersionCmd : public rt::Command {
public:
    void execute(const rt::Notification& notification) override;

protected:
    const AppUpdateVersionVo::Ptr& version() const { return _version; }

    // What the pupil chose in the alert, which is gone then.
    virtual void updateApp(bool isForced);
    virtual void moveToNewApp();

private:
    void fetch();
    void read(const QString& file);
    void checkFailed();
    void closeWaiting() const;

    void decide();
    /// Whether there is anything that the pupil is asked.
    bool offer();
    void offerForcedUpdate();
    void offerNewApp();
    void offerUpdate();
    /// For the buttons of alerts.
    std::function<void()> choice(std::function<void()> chosen);

    AppUpdateVersionVo::Ptr _version;
    bool _isFirstCheck = false;
};
