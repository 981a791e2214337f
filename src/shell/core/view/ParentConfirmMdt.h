#pragma once

#include "runtime/gestures/Gesture.h"
#include "shell/core/view/UIBaseMdt.h"

#include <memory>

/// A gate for what only parents should do: it asks in words for a swipe in one direction. The
/// payload is called with true after that swipe, and with false after any other.
class ParentConfirmMdt : public UIBaseMdt {
public:
    static inline const QString NAME = "parent_confirm_mdt";

    ParentConfirmMdt();
    void onRegister() override { showComponent(); }

protected:
    void parsePayload() override { _callback = _payload; }
    void initViewComponent() override;
    void disposeViewsAndData() override;

private:
    void begin();
    void follow();
    void answer(bool isParent);
    bool isRightWay() const;

    rt::Value _callback;
    std::shared_ptr<rt::PanGesture> _pan;
    int _direction = 0;
    // Of the present swipe, in pixels.
    QPointF _way;
    QPoint _wayBefore;
    int _turns = 0;
    bool _isFailed = false;
};
