/*
 * Holds the chosen speed and shows it as a frame of "bg". The two buttons are handed out for
 * others to listen to, since nothing here reacts to a touch. The items must exist before the
 * setters run, so the first state, normal and disabled, is set in onCreateComplete.
 */
#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/MovieClip.h"

namespace praxo::speech {

/// A switch between a slow and a normal sample. No exercise shows it yet.
class SpeedController : public shellui::SUContainer {
public:
    static inline const QString NAME = "SpeedController";
    static inline const QString SLOW = "slow";
    static inline const QString NORMAL = "normal";

    void onCreateComplete() override {
        setEnable(false);
        setSpeedStatus(NORMAL);
    }
    void setEnable(bool isEnabled) {
        btnSlow()->setTouchable(isEnabled);
        btnNormal()->setTouchable(isEnabled);
    }
    const QString& speedStatus() const { return _speedStatus; }
    void setSpeedStatus(const QString& status) {
        _speedStatus = status;
        // Any status but NORMAL shows frame 1.
        getItem<rt::MovieClip>("bg")->setCurrentFrame(status == NORMAL ? 0 : 1);
    }
    rt::DisplayObject::Ptr btnSlow() const { return getItem("btnS"); }
    rt::DisplayObject::Ptr btnNormal() const { return getItem("btnQ"); }

private:
    QString _speedStatus;
};

}  // namespace praxo::speech
