#pragma once

#include "runtime/controls/Press.h"

#include <memory>
#include <vector>

/// Lets any view be pressed like a button: it shrinks under the finger and sends "triggered"
/// (bubbling) when the finger is lifted on it or close by.
class ButtonBehaviorDelegate {
public:
    ~ButtonBehaviorDelegate() { destroy(); }

    /// Null is ignored. A target that has the behaviour already keeps it as it is.
    void addBtnBehavior(const rt::DisplayObject::Ptr& target, bool useEffect = true);
    void removeBtnBehavior(const rt::DisplayObject::Ptr& target);
    void destroy();

private:
    class Behavior;
    std::vector<std::shared_ptr<Behavior>> _behaviors;
};
