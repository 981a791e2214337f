#pragma once

#include "runtime/display/DisplayObject.h"

#include <functional>

/// The buttons of a page that has nothing to show yet, to a guest or to a pupil without a class.
/// They work for as long as this lives.
class NewcomerButtons {
public:
    struct Buttons {
        rt::DisplayObject::Ptr joinClass;
        rt::DisplayObject::Ptr login;
        rt::DisplayObject::Ptr registration;
    };

    NewcomerButtons(const Buttons& buttons, std::function<void()> onJoined);

    /// Enters the page on which a guest gets an account of her own.
    static void enterRegistration();

private:
    void joinClass();
    static void login();
    void registration();

    std::function<void()> _onJoined;
    rt::Lifetime _life;
};
