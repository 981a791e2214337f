#pragma once

#include "shell/core/controller/start/CheckVersionCmd.h"

/// On Android the app fetches its new version itself. Where that does not work, the browser shows a
/// page for it.
class CheckAndroidVersionCmd : public CheckVersionCmd {
protected:
    void updateApp(bool isForced) override;
    void moveToNewApp() override;

private:
    void answered(const QString& status);
    void download();
    void downloaded();

    bool _isForced = false;
    /// Of the listeners to the present step.
    rt::Lifetime _step;
};
